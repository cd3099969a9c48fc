using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Somebody on the map whom monsters have surrounded. A player who kills them all may draw a present.</summary>
public sealed class NetMapFarmEvent : IGroundFocus
{
    public const int ItemState_NoOpen = 0;
    public const int ItemState_Open = 1;
    public const int ItemState_TookAward = 2;

    const int EndsWithLastMonster = 1;

    readonly HashSet<long> mAliveMonsters = [];

    public NetMapFarmEvent(ProtoMapFarmEvent proto)
    {
        EvtId = proto.evtId;
        ItemState = proto.state;
        AwardItems = proto.items;
        AwardIndex = proto.awardIndex;
        EvtData = LocalData.Instance.MapEvent.GetValueOrDefault(EvtId);
        foreach (var entry in proto.res)
        {
            if (entry is { resType: MapResourceType.Monster, resHp: > 0 })
                mAliveMonsters.Add(entry.resId);
            else if (entry.resType == MapResourceType.FriendNpc)
                TakeNpc(entry);
        }

        // After a lost link he knows that he has been helped.
        if (IsCompleted)
            NpcProperty!.SetDone(true);
    }

    public int EvtId { get; }

    public int ItemState { get; private set; }

    public CSVMapEvt? EvtData { get; }

    public FarmFriendNpcProperty? NpcProperty { get; private set; }

    /// <summary>What can be drawn.</summary>
    public List<ProtoBaseItem> AwardItems { get; private set; }

    /// <summary>Which of them was drawn.</summary>
    public int AwardIndex { get; private set; }

    public Vector3 Center => NpcUnit?.Position ?? Vector3.Zero;

    public float Radius => NpcProperty?.ActiveRange ?? 1;

    /// <summary>What the person says about the present that was drawn.</summary>
    public string GiftLine
    {
        get
        {
            var present = AwardItems.ElementAtOrDefault(AwardIndex)?.itemId;
            var isBest = present is not null && NpcProperty?.csvData?.sCertainItem.Split(';')[0] == $"{present}";
            return (isBest ? NpcProperty?.csvData?.sSpeakLine3 : NpcProperty?.csvData?.sSpeakLine4) ?? "";
        }
    }

    public bool IsItemTook => ItemState == ItemState_TookAward;

    public bool IsCompleted => NpcProperty is { CurHP: >= 1 } && EvtData is { iEndType: EndsWithLastMonster } && mAliveMonsters.Count == 0;

    IModelUnit? NpcUnit => SceneUnitContainer.GetUnit(NpcProperty?.UnitSrl ?? 0);

    public void RefreshData(int state, List<ProtoBaseItem> awards, int index)
    {
        ItemState = state;
        AwardItems = awards;
        AwardIndex = index;
    }

    public void RefreshState(int state)
    {
        ItemState = state;
        Post(UIMsg.MsgCode.MapNpcEventUpdated);
        if (IsItemTook)
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    public void OnItemTook() => ItemState = ItemState_TookAward;

    /// <summary>Hears of every monster that dies on the map, not only of its own.</summary>
    public void OnFarmMapMonsterDead(long deadSrl)
    {
        var wasCompleted = IsCompleted;
        mAliveMonsters.Remove(deadSrl);
        if (wasCompleted || !IsCompleted)
            return;

        NpcProperty?.SetDone(true);
        (NpcUnit as AIDriveFriendNpc)?.PauseAI(true);
        Post(UIMsg.MsgCode.MapNpcEventUpdated);
    }

    void TakeNpc(ProtoMapResource entry)
    {
        if (NpcProperty is not null || !LocalData.Instance.MonsterGenerator.ContainsKey(entry.resDataId))
        {
            MyLog.LogError("单个地图事件中包含多个NPC,多余NPC被丢弃");
            return;
        }

        NpcProperty = new FarmFriendNpcProperty(entry, null);
        NpcProperty.SetDone(entry.isDone);
    }
}
