using System.Text.Json.Nodes;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.Messages;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The player's own home, or one that he visits.</summary>
public sealed partial class MyNetHomeLand : NetHomeLand
{
    long mnProtectEndTime;
    readonly Dictionary<int, int> mOwnBuildingCount = [];
    readonly Dictionary<int, int> mOwnInfraCount = [];
    readonly List<NetHomeBuildProduction> mlProductBuilds = [];
    readonly Dictionary<int, NetHomeRestRole> mRestRoles = [];
    readonly List<NetHomeBuildDogHouse> mlDogBuilds = [];
    readonly List<NetHomeBuildCage> mlCageBuilds = [];
    double mfLastProductUpdateTime = float.MinValue;

    /// <param name="owner">The player whose home it is.</param>
    /// <param name="protectEndTime">The server's milliseconds since 1970 until which nobody can raid it; 0 for never.</param>
    public MyNetHomeLand(long owner, long protectEndTime)
    {
        OwnerId = owner;
        mnProtectEndTime = protectEndTime;
        ProtectEnd = Tools.JavaTime2DateTime(protectEndTime);
    }

    /// <summary>What grows and lies in a garden that the player only visits.</summary>
    public ProtoMapFarmEnterResponse? Scenery { get; set; }

    /// <summary>The merchant who has come to the host of a home that the player visits; null for none.</summary>
    public NetBlackMerchant? HostsMerchant { get; set; }

    public override bool IsMyHome => OwnerId == NetData.Instance.MainPlayerData?.PlayerId;

    public DateTime ProtectEnd { get; }

    /// <summary>In seconds; below 0 when it is over.</summary>
    public int LeftRobProtetctingTime => mnProtectEndTime < 1 ? 0 : (int)(ProtectEnd - GlobalDate.Now).TotalSeconds;

    /// <summary>Null when the home has none.</summary>
    public NetHomeBuildRobLogs? RaidLog => GetBuilding<NetHomeBuildRobLogs>(MyRobLogSrl);

    /// <summary>A player who raids gives up his own peace.</summary>
    public void EndProtection() => mnProtectEndTime = 0;

    public override void ResetBuildings(List<ProtoHomeBuilding> records)
    {
        RemoveAll();
        mOwnBuildingCount.Clear();
        mOwnInfraCount.Clear();
        mlProductBuilds.Clear();
        mRestRoles.Clear();
        mlDogBuilds.Clear();
        mlCageBuilds.Clear();
        foreach (var record in records)
            AddBuilding(record);
    }

    /// <summary>The player comes home again, or back into the game: what he has built today is still new.</summary>
    public void Resume(MyNetHomeLand? before)
    {
        if (before?.OwnerId != OwnerId)
            return;

        ClearedCells = before.ClearedCells;
        foreach (var build in lBuilds)
        {
            if (before.GetBuilding<NetHomeBuild>(build.BuildSrl) is { } known)
                build.Resume(known);
        }
    }

    public override bool AddBuilding(ProtoHomeBuilding record)
    {
        if (ModelOfNew(record) is not { } model)
            return false;

        Enter(Make(record, model));
        OnBuildAdded(model);
        return true;
    }

    public override void DelBuilding(long serial)
    {
        if (Remove(serial) is not { } build)
            return;

        OnBuildRemove(build.ModelData);
        mlProductBuilds.RemoveAll(other => other == build);
        mlDogBuilds.RemoveAll(other => other == build);
        mlCageBuilds.RemoveAll(other => other == build);
        foreach (var role in mRestRoles.Values.Where(role => role.LinkedBuildSrl == serial).ToList())
            RemoveRestRole(role.RoleId);
        if (serial == MyMailBoxSrl)
            MyMailBoxSrl = 0;
        if (serial == MyRobLogSrl)
            MyRobLogSrl = 0;
        if (build is NetHomeBuildFill)
        {
            EndWait();
            Post(UIMsg.MsgCode.BuildFillSuccess);
        }
    }

    /// <summary>Takes the place that the server names; false when nothing changes. A building that is unknown is added.</summary>
    public bool UpdateBuildPosOri(ProtoHomeBuilding record, out bool updateOriOnly)
    {
        updateOriOnly = false;
        if (GetBuilding<NetHomeBuild>(record.buildSrl) is not { } build)
            return AddBuilding(record);
        if (build.CellId == record.buildPos && build.Orientation == record.buildDir)
            return false;

        updateOriOnly = build.CellId == record.buildPos;
        build.UpdatePos(record.buildPos, record.buildDir);
        return true;
    }

    public JsonNode FormatJson() => new JsonArray([.. lBuilds.Select((build, index) => build.FormatJson(index + 1))]);

    public NetHomeRestRole AddRestRole(ProtoRestRole role, long buildSrl) => mRestRoles[role.roleId] = new NetHomeRestRole(role, buildSrl);

    public void RemoveRestRole(int roleId) => mRestRoles.Remove(roleId);

    public NetHomeRestRole? GetRestRole(int roleId) => mRestRoles.GetValueOrDefault(roleId);

    public int GetRestRoleCount() => mRestRoles.Count;

    /// <summary>The person whom the player plays, while he lies in a bed.</summary>
    public NetHomeRestRole? GetBedMainPlayerSleep() =>
        NetData.Instance.MainPlayerData is { } player ? GetRestRole(player.RoleType) : null;

    /// <summary>The kennel of the dog who fetches what a fallen player has lost.</summary>
    public NetHomeBuildDogHouse? GetRecyleDog() => mlDogBuilds.Find(house => house.IsPickBackDog);

    public NetHomeBuildDogHouse? GetHuntingDog(int mapId) =>
        mlDogBuilds.Find(house => house.IsHuntingDog && house.IsHunting && house.HuntingMapId == mapId);

    /// <summary>The oldest vehicle of a model.</summary>
    public NetHomeBuildDriven? GetBuildMount(int buildId) =>
        lBuilds.Find(build => build is NetHomeBuildDriven && build.BuildID == buildId) as NetHomeBuildDriven;

    public int GetUniqueBuildCount(int buildId) => mOwnBuildingCount.GetValueOrDefault(buildId);

    /// <summary>Floors count together, and so do walls, windows and doors, and the levels of one building.</summary>
    public int GetBuildCount(CSVHomeBuildModel model) =>
        model.iType == NetHomeBuild.type_base && mOwnInfraCount.TryGetValue(model.iSubType, out var count)
            ? count
            : mOwnBuildingCount.Where(own => HomeRules.CountTogether(model, LocalData.Instance.HomeBuildModel[own.Key]))
                .Sum(own => own.Value);

    /// <summary>Something in pieces also counts as too many when there are enough of the whole.</summary>
    public bool IsMaxBuildAmount(CSVHomeBuildModel? model)
    {
        if (model is null)
            return false;
        if (model.iMaxAmount > 0 && GetBuildCount(model) >= model.iMaxAmount)
            return true;

        var tables = LocalData.Instance;
        var whole = HomeRules.WholesOf(model, tables.HomeBuildRecipe, tables.HomeBuildModel)
            .LastOrDefault(whole => whole.iMaxAmount > 0 && mOwnBuildingCount.ContainsKey(whole.iBuildID));
        return whole is not null && GetUniqueBuildCount(whole.iBuildID) >= whole.iMaxAmount;
    }

    /// <summary>Looks once a second for times that are up.</summary>
    public void UpdateProductBuild()
    {
        if (Time.Real - mfLastProductUpdateTime < 1)
            return;

        mfLastProductUpdateTime = Time.Real;
        foreach (var bench in mlProductBuilds)
            bench.UpdateProduct();
        foreach (var kennel in mlDogBuilds)
            kennel.UpdateDogHouse();
        foreach (var cage in mlCageBuilds)
            cage.UpdatePrisoner();
        foreach (var role in mRestRoles.Values)
            role.OnUpdate();
    }

    public bool HasRevengingTarget() => RaidLog?.HasRevengingTarget() == true;

    public bool IsRevenging(PbAttackHomeInfo record) => RaidLog?.IsRevenging(record) == true;

    void OnBuildAdded(CSVHomeBuildModel model) => Count(model, 1);

    void OnBuildRemove(CSVHomeBuildModel model) => Count(model, -1);

    void Count(CSVHomeBuildModel model, int change)
    {
        mOwnBuildingCount[model.iBuildID] = GetUniqueBuildCount(model.iBuildID) + change;
        TotalLuxury = Math.Max(0, TotalLuxury + change * model.iLuxury);
        if (model.iType == NetHomeBuild.type_base)
            mOwnInfraCount[model.iSubType] = mOwnInfraCount.GetValueOrDefault(model.iSubType) + change;
    }
}
