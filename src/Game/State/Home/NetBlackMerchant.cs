namespace Zell.GameData;

/// <summary>The merchant who visits a home.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public sealed partial class NetBlackMerchant
{
    public void OnItemAdd(NetItem added)
    {
    }

    public void OnItemRemove(NetItem removed)
    {
    }

    public void OnItemUpdated(NetItem updated)
    {
    }
}
