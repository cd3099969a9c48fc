/*
 * Keeps the goods of a person who swaps as a map box that follows him while his unit is known. The
 * constructor sizes it by whether the server calls the swap done, and Unlocked later widens and
 * refills it, then tells the person's own property and the listeners.
 */
using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>The goods of somebody who swaps: a few slots until he has what he wants, then his whole bag.</summary>
public sealed class NpcExchangeProperty : NetFarmInMapBox
{
    const int LockedSlots = 3;
    const int UnlockedSlots = 10;
    const float UsualRange = 2;

    public NpcExchangeProperty(MapResourceConfig data, ProtoMapResource proto)
        : base(data.WorldPos, UsualRange, proto.resId, proto.isDone ? UnlockedSlots : LockedSlots)
    {
        ResData = data;
        IsUnlocked = proto.isDone;
        CollectData = LocalData.Instance.MapCollectPoint.GetValueOrDefault(data.iDataId);
        // The base constructor runs before the table row is known, so it gets the usual range,
        // which the row's own replaces here.
        Radius = CollectData?.fItemActiveRange ?? UsualRange;
        InitItems(proto.items);
    }

    /// <summary>He may have stepped aside.</summary>
    public override Vector3 Center => SceneUnitContainer.GetUnit(mNpcUnitSrl)?.Position ?? base.Center;

    public bool IsUnlocked { get; private set; }

    public CSVMapCollectPoint? CollectData { get; }

    public MapResourceConfig ResData { get; }

    /// <summary>The person who stands there; 0 for nobody.</summary>
    public int mNpcUnitSrl { get; private set; }

    public override bool IsReady => true;

    public void SetNpcUnit(int srl) => mNpcUnitSrl = srl;

    public void Unlocked(List<ProtoInventoryItem> items)
    {
        IsUnlocked = true;
        // The slots are widened from 3 to 10 before the items go in, so that the longer list finds
        // room.
        ResetMaxCount(UnlockedSlots);
        InitItems(items);
        // The box is unlocked even when nobody stands there; only the person's state and the
        // message are left out.
        if (SceneUnitContainer.GetUnit<ICharacterUnit>(mNpcUnitSrl)?.CProperty is not MapExchangeNpcProperty person)
            return;

        person.SetUnlocked();
        Post(UIMsg.MsgCode.MapNpcEventUpdated);
    }
}
