namespace Zell.GameData;

/// <summary>The merchant who visits a home.</summary>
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
