using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The building that remembers who has raided the home.</summary>
public sealed class NetHomeBuildRobLogs(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    const int RevengeState_Processing = 3;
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

    public void OnRevengeMatched(long playerId)
    {
        if (lInfos?.Find(info => info.otherPlayerInfo?.playerId == playerId) is not { } record)
            return;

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
