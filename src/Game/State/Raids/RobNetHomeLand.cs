namespace Zell.GameData;

/// <summary>Somebody else's home while the player raids it, with a record of what he takes.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public sealed partial class RobNetHomeLand : NetHomeLand
{
    public void OnItemAdded(long itemSrl)
    {
    }

    public void OnItemRemoved(NetItem removed)
    {
    }

    public void OnItemConsume(long itemSrl, int itemId)
    {
    }
}
