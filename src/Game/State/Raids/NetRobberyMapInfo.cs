using System.Collections.Frozen;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.GameData;

/// <summary>A home that may be raided: who lives there, what guards it, what it holds, and for how long that is so.</summary>
public sealed class NetRobberyMapInfo
{
    public const int RevengeState_Invalid = 1;
    public const int RevengeState_Valid = 2;
    public const int RevengeState_Processing = 3;
    public const int RevengeState_Done = 4;

    public const int RevengeMatch_Success = 0;
    public const int RevengeMatch_NoRevegable = 1;
    public const int RevengeMatch_AlreadyMatched = 2;
    public const int RevengeMatch_AlreadyRevenged = 3;
    public const int RevengeMatch_InvalidRecord = 4;
    public const int RevengeMatch_AlreadyMatchOther = 5;

    /// <summary>Seconds from the end of a countdown until another home is asked for.</summary>
    const double RefreshDelay = 3;

    static readonly FrozenSet<int> Defense_Builds = [4255, 4281, 4296, 4301, 4340, 4345, 4355, 4365, 4370, 4400, 4405, 4410];

    readonly RobberyPlyaerInfo mProto;
    readonly CSVRobHomeSetting? mRobSetting;
    double mfInfoUpdatedTime = Time.Real;
    double mfRefreshInfoTime = double.MaxValue;

    public NetRobberyMapInfo(RobberyPlyaerInfo record)
    {
        mProto = record;
        mRobSetting = LocalData.Instance.HomeRobSetting.GetValueOrDefault(record.mapId);
        var seen = new HashSet<int>();
        foreach (var building in BuildingProto ?? [])
            Survey(building, seen);
        lInfras.Sort((a, b) => b.CompareTo(a));
        lCollectableItems.Sort(SortItems);
    }

    public int RoleId => mProto.roleId;

    public int MapId => mProto.mapId;

    public string Name => mProto.otherPlayerName;

    public int Country => mProto.npcNation;

    public long PlayerId => mProto.otherPlayerId;

    public bool HasRobbed => mProto.isRobbery;

    public int RefreshCount => mProto.refreshCount;

    public long SystemTime => mProto.systemTime;

    /// <summary>Seconds for which a raided home is left in peace.</summary>
    public float RobProtectTime => Left(mProto.cdTime);

    /// <summary>Seconds for which the offer stands.</summary>
    public float MatchValidTime => Left(mProto.cdMatchTime);

    /// <summary>Seconds of the countdown that matters now.</summary>
    public float TimeLeft => HasRobbed ? RobProtectTime : MatchValidTime;

    public bool IsRevengeMap => mRobSetting?.iRevenge > 0;

    public List<ProtoHomeBuilding>? BuildingProto => mProto.robberyPlyaerHomeBuilding?.homeBuildings;

    /// <summary>The kinds of defences that stand there.</summary>
    public List<int> lDefense { get; set; } = [];

    /// <summary>The kinds of walls and doors, the strongest first.</summary>
    public List<int> lInfras { get; set; } = [];

    /// <summary>What lies in boxes and machines, the most valuable first.</summary>
    public List<CSVItemAll> lCollectableItems { get; set; } = [];

    public static int SortItems(CSVItemAll a, CSVItemAll b) => b.fItemValue.CompareTo(a.fItemValue);

    /// <summary>The raid begins.</summary>
    public void OnEnterMap()
    {
        mProto.isRobbery = true;
        mProto.cdTime = mRobSetting?.iRefreshCD ?? int.MaxValue;
        mfInfoUpdatedTime = Time.Real;
    }

    /// <summary>Asks for another home a little after the countdown has ended, and again until one comes.</summary>
    public void TryRefreshMap()
    {
        if (TimeLeft > 0)
            return;

        if (Time.Real > mfRefreshInfoTime)
        {
            mfRefreshInfoTime = double.MaxValue;
            NetworkManager.Instance.MapProxy?.RefreshRobberyRequest(new() { mapId = MapId });
        }
        else if (mfRefreshInfoTime == double.MaxValue)
        {
            mfRefreshInfoTime = Time.Real + RefreshDelay;
        }
    }

    public void AddCollectableItem(HashSet<int> seen, ProtoInventoryItem? item)
    {
        if (item is { itemCount: >= 1 } && LocalData.Instance.ItemAll.TryGetValue(item.itemId, out var row) && seen.Add(item.itemId))
            lCollectableItems.Add(row);
    }

    float Left(int seconds) => (float)Math.Max(0, mfInfoUpdatedTime - Time.Real + seconds);

    void Survey(ProtoHomeBuilding building, HashSet<int> seen)
    {
        if (!LocalData.Instance.HomeBuildModel.TryGetValue(building.buildId, out var model))
            return;

        var kinds = NetHomeBuild.IsWall(model) ? lInfras : Defense_Builds.Contains(building.buildId) ? lDefense : null;
        if (kinds?.Contains(building.buildId) == false)
            kinds.Add(building.buildId);

        var machine = building.MakingFunction;
        ProtoInventoryItem?[] items =
            [.. building.deptFunction?.inventory ?? [], machine?.itemFuel, .. machine?.itemProduction ?? [], .. machine?.itemSource ?? []];
        foreach (var item in items)
            AddCollectableItem(seen, item);
    }
}
