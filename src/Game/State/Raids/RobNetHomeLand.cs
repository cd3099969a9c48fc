using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>Somebody else's home while the player raids it, with a record of what he takes.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public sealed partial class RobNetHomeLand : NetHomeLand
{
    public override bool IsMyHome => false;

    public override void ResetBuildings(List<ProtoHomeBuilding> records) => RemoveAll();

    public override bool AddBuilding(ProtoHomeBuilding record) => false;

    public override void DelBuilding(long serial) => Remove(serial);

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
