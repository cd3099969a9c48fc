namespace SDK;

/// <summary>Shows advertisements that bring something.</summary>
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
}
