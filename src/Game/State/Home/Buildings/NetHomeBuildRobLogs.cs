using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;
using static Zell.GameData.NetRobberyMapInfo;

namespace Zell.GameData;

/// <summary>The building that remembers who has raided the home.</summary>
public sealed class NetHomeBuildRobLogs(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    const int SecondsPerHour = 3600;

    /// <summary>When the time for a revenge began, for those that were matched after the records came.</summary>
    readonly Dictionary<PbAttackHomeInfo, double> matchedAt = [];
    double mfDataRecvTime = float.MinValue;

    /// <summary>Newest first; null until the server has told them.</summary>
    public List<PbAttackHomeInfo>? lInfos { get; private set; }

    public void InitData(ProtoHomeRecorderFunction? info)
    {
        if (info is null)
            return;

        lInfos = info.attackRecordList;
        lInfos.Sort(NetHomeAttackRecords.CompareInfo);
        mfDataRecvTime = Time.Real;
        matchedAt.Clear();
    }

    public bool HasRevengingTarget() => lInfos?.Exists(IsRevenging) == true;

    public bool IsRevenging(PbAttackHomeInfo record) =>
        (lInfos?.Find(own => own.destructionTime == record.destructionTime) ?? record) is { revengeState: RevengeState_Processing } known
        && matchedAt.GetValueOrDefault(known, mfDataRecvTime) + known.cdMatchTime > Time.Real;

    /// <summary>A wave is written down as it ends.</summary>
    public void Add(PbAttackHomeInfo record) => lInfos?.Insert(0, record);

    /// <summary>Marks the newest raid of that player that can be avenged. It takes the place of the revenge before.</summary>
    public void OnRevengeMatched(long playerId)
    {
        var visits = lInfos?.FindAll(info => info.otherPlayerInfo?.playerId == playerId) ?? [];
        if ((visits.Find(info => info.revengeState == RevengeState_Valid) ?? visits.FirstOrDefault()) is not { } record)
            return;

        foreach (var before in lInfos!.FindAll(IsRevenging))
            before.revengeState = RevengeState_Valid;
        record.revengeState = RevengeState_Processing;
        record.cdMatchTime = (int)(LocalData.Instance.Globals.PlunderhomeEffectiveTime * SecondsPerHour);
        matchedAt[record] = Time.Real;
    }

    public override void StartInteract()
    {
        if (IsInOwnHome && lInfos is not null)
            Open(UIMsg.MsgCode.OpenHomeAttackRecords, lInfos);
    }
}
