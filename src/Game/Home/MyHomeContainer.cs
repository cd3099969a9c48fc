using System.Numerics;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.UI;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Shows the player's own home, where things work, people rest and he can build.</summary>
public sealed partial class MyHomeContainer : HomeContainer
{
    /// <summary>Metres from which one mends a wall.</summary>
    const float WallReach = 1.7f;

    readonly MorningCaller caller = new();
    readonly BenchHelpers helpers = new();

    static NetData State => NetData.Instance;

    /// <summary>Whoever sleeps is seen in his bed.</summary>
    protected override Vector3? PlayerPlace => State.MyHomeData?.GetBedMainPlayerSleep() is { LinkedBuildSrl: var bed }
        ? HomeSceneContainer.GetUnit<HomeUnit>(bed)?.Position
        : base.PlayerPlace;

    public override void Fill(NetHomeLand home)
    {
        base.Fill(home);
        RefreshHomeFixedFunc();
    }

    public override void OnUpdate()
    {
        PostPending();
        WatchDaybreak();
        caller.OnUpdate();
        helpers.OnUpdate();
        State.MyHomeData?.UpdateProductBuild();
        base.OnUpdate();
        LookOverWalls();
        if (State.MyHomeData is { } home)
            LightWindows(home);
    }

    public override void ClearScene()
    {
        EditUtils?.Clear();
        EditUtils = null;
        base.ClearScene();
        mSpawnedFixedFunc.Clear();
        traders.Clear();
        caller.Forget();
        helpers.Forget();
    }

    public override void OnMainPlayerMoved(Vector3 pos) => FollowWalk(pos);

    public override void OnPlayerLevelUp() => RefreshHomeFixedFunc();

    public override void OnAttackBuild(int skillId, long srl)
    {
        if (!NetBuildings.TryGetValue(srl, out var info))
            return;

        if (info.BuildInfo is NetHomeBuildCage)
            GetUnit<HomeUnitCage>(srl)?.OnSlashed();
        else
            MyLog.LogError($"Home OnAttackBuild invalid attacked type : {srl}");
    }

    public override void OnUpdateBuildHp(long srl, int hp)
    {
        if (!NetBuildings.TryGetValue(srl, out var info))
            return;
        if (info.BuildInfo is not NetHomeBuildDogHouse kennel)
        {
            MyLog.LogError($"Home OnUpdateBuildHp 不支持的类型 : {srl}");
            return;
        }

        kennel.OnDamaged(hp);
        GetUnit<HomeUnitDogHouse>(srl)?.RecvBeatDog(hp);
    }

    protected override HomeUnit AddUnit(SceneObject item, HomeBuildPropBase info) => (info as HomeNetBuildProp)?.BuildInfo switch
    {
        NetHomeBuildProduction or NetHomeBuildMail or NetHomeBuildBoard => item.Add<HomeUnitEffect>(),
        NetHomeBuildBed or NetHomeBuildCouch => item.Add<HomeUnitCouch>(),
        NetHomeBuildTrap => item.Add<HomeUnitTrap>(),
        NetHomeBuildMine => item.Add<HomeUnitMine>(),
        NetHomeBuildCage => item.Add<HomeUnitCage>(),
        NetHomeBuildDogHouse => item.Add<HomeUnitDogHouse>(),
        NetHomeBuildFence => item.Add<HomeUnitFence>(),
        NetGarageData => item.Add<HomeUnitGarage>(),
        _ => base.AddUnit(item, info),
    };

    protected override void InnerUpdateFocus(Vector3 pos)
    {
        if (State.MainPlayerData is { IsNearDeathState: true } || FocusMerchant(pos))
            return;

        if (State.HomeData is not { IsMyHome: true })
            return;

        // There is nothing to do at a mine.
        FocusBuildAt(pos, static building => building.ModelData.iFunctionType is not (NetHomeBuild.functype_normal or NetHomeBuild.Functype_Mine)
            || building.BuildInfo is { CanBeMended: true } or { CanBePutOut: true });

        // A click looks elsewhere.
        const float Step = 0.5f, OnTrap = 1.25f;
        var isAtPlayer = SceneUnitContainer.MainPlayer?.Position.HorizonDistance(pos) < Step;

        // Nobody reaches past his piano into the crate behind it.
        if (isAtPlayer && mCachedFocus is HomeNetBuildProp { BuildInfo: { CanBeMended: false, CanBePutOut: false } } far && !Attention.Touches(far, pos)
            && IsBehindOrnament(far, pos))
            mCachedFocus = null;

        // What somebody has left on the trap that caught him is taken first.
        if (isAtPlayer && mCachedFocus is HomeNetBuildProp { BuildInfo: NetHomeBuildTrap or NetHomeBuildMine, Center: var trap }
            && State.FarmMapResource?.FindSack(trap, OnTrap) is not null)
            mCachedFocus = null;

        // A fence or a trap that is whole keeps nobody from the crate beside it.
        if (mCachedFocus is HomeNetBuildProp { BuildInfo: NetHomeBuildFixable { IsBroken: false, CanBeMended: false } } whole
            && !(Attention.Touches(whole, pos) && (!isAtPlayer || Attention.Faces(whole, pos))))
            mCachedFocus = null;

        // While the late are about the key is for a bench only when he steps up to it, and there is nobody to search.
        if (isAtPlayer && mCachedFocus is HomeNetBuildProp { BuildInfo: var bench }
            && (Attention.HasToWait(bench) || (Attention.CanWait(bench)
                && !(Attention.Touches(mCachedFocus, pos) && Attention.Faces(mCachedFocus, pos)
                    && State.FarmMapResource?.FindSack(pos, NetFarmMapResource.SackInSight) is null))))
            mCachedFocus = null;

        var cell = Ground.GetCell(pos, out _);
        foreach (var side in Sides)
        {
            FocusBeaten(cell.WallAt(side), pos);

            // A wall belongs to the floor on one side of it. Whoever stands on the other is as near to it.
            if (Ground.GetNeigbourCell(cell.CellID, side) is { } next)
                FocusBeaten(next.WallAt(HomeRules.Opposite(side)), pos);
        }
    }

    bool IsBehindOrnament(HomeNetBuildProp building, Vector3 pos)
    {
        var knee = Vector3.UnitY / 2;
        return NetBuildings.Values.Any(thing => SceneryRemarks.IsOrnament(thing) && Attention.Touches(thing, pos)
            && GetUnit<HomeUnit>(thing.BuildSrl)?.mBound.IsBetween(pos + knee, building.Center + knee) == true);
    }

    /// <summary>Turns to a wall that can be mended, if the player is near it and doesn't mean anything else.</summary>
    void FocusBeaten(long serial, Vector3 pos)
    {
        if (!NetBuildings.TryGetValue(serial, out var wall) || !wall.BuildInfo.CanBeMended
            || !(GetUnit<HomeUnitInfra>(wall.BuildSrl)?.NearestPart(pos).HorizonDistance(pos) < WallReach))
            return;

        // Whoever has what mends a wall, and steps up to it, doesn't mean the kennel that stands there too.
        var isMeant = wall.BuildInfo.Mending.TrueForAll(static need => State.HasInStock(need.Id, need.Count));
        mCachedFocus = isMeant && mCachedFocus is not HomeNetBuildProp { BuildInfo.CanBeMended: true }
            ? wall
            : Attention.Nearer(wall, mCachedFocus, pos);
    }
}
