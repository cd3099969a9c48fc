namespace SDK;

/// <summary>Shows advertisements that bring something.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public sealed partial class ToBidSdkMgr : Singleton<ToBidSdkMgr>
{
    public void Init(bool open)
    {
    }

    public void Dispose()
    {
    }

    /// <summary>Whether there is anybody who shows some.</summary>
    public bool IsEnableSDK() => false;

    /// <summary>How many of a kind are left today.</summary>
    public int GetRewardVideoAdCount(int type) => 0;

    /// <summary>Shows one that brings stamina.</summary>
    public void LoadRecoverStamina()
    {
    }
}
