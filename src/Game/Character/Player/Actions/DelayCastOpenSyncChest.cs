using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Kneels at a chest of a shared map. A player who turns back on the way leaves it to others.</summary>
public sealed class DelayCastOpenSyncChest(MainPlayerComponent owner, long chestSrl, Vector3 move2Pos) : ArrivalAction(owner)
{
    readonly BattleChestUnit? mChest = SceneUnitContainer.GetUnit<BattleChestUnit>(UdpUnitWrapper.GetUnitSrl_New(chestSrl));

    public override void OnStop()
    {
        if (!Done)
            mChest.OrNull()?.AbortOpen();
    }

    protected override void Act()
    {
        if (mChest.OrNull() is not { CollectData: { } row } chest)
            return;

        Post(UIMsg.MsgCode.OpenChest, new OpenChestData(move2Pos, row.fCollectTime, chestSrl, OpenChestData.OpenType.SyncMap));
        mOwner.FaceAtOnce(chest.Position);
        mOwner.SetOpenChestMotionState();
    }
}
