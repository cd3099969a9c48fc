using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>The eighths of a circle by which a turn is noticed.</summary>
    const float Eighth = MathF.PI / 4;

    /// <summary>By how much nearer another thing must seem before it takes the ring from the last one.</summary>
    const float Loyalty = 0.8f;

    /// <summary>Metres that the player goes for a chest beside him.</summary>
    const float StepsRound = 5;

    /// <summary>Within a ground cell the player looks around every so many metres.</summary>
    const float Stride = 0.5f;

    /// <summary>The ground cell in which the player last looked around, where in it that was, where he faced, and whether he fought.</summary>
    (int Cell, int East, int North, int Eighth, bool IsFight)? searched;

    /// <summary>The ring under the focus.</summary>
    SceneObject? mGroundFocus;

    /// <summary>What the player stands at and can act on; null for nothing.</summary>
    public IGroundFocus? mCurFocus { get; private set; }

    /// <summary>The character who found the first of the focuses that the player has walked through without a gap.</summary>
    public IGroundFocusProvider? mFocusProvider { get; private set; }

    /// <summary>Watches the map's border, and chooses the thing to act on.</summary>
    public void RefreshGroundInteraction(Vector3 updatedPos)
    {
        if (!WatchBorder(updatedPos))
            return;

        var prevFocus = mCurFocus;
        var (focus, provider) = IsDriving ? default : FindFocus(updatedPos);
        if (focus == prevFocus)
            return;

        mCurFocus = focus;
        if (prevFocus is null || focus is null)
            mFocusProvider = provider;
        if (prevFocus is not null)
            OnLeaveFocusZone(prevFocus);
        if (focus is not null)
            OnEnterFocusZone();
    }

    /// <summary>The thing that the player has clicked, which he means wherever he faces; null for none.</summary>
    public IGroundFocus? Clicked
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            RefreshGroundInteraction(Position);
        }
    }

    long ClickedSrl => (Clicked as GroundAttrs.CellAttr)?.ResSrl ?? 0;

    /// <summary>
    /// What the player could act on if he stood at a place: of each sort the thing that he would mean, and what lies nearest to it.
    /// </summary>
    public IEnumerable<IGroundFocus> FindAt(Vector3 place)
    {
        IGroundFocusProvider?[] providers = [NetData.Instance.FarmMapResource, HomeSceneContainer.FocusProvider, UdpUnitWrapper.FocusProvider];
        foreach (var provider in providers)
        {
            if (provider?.GetGroundFuncAttr(IsCollecting, 0, place, out var focus) == true && Attention.IsMeant(focus!, place))
                yield return focus!;
        }

        if (NetData.Instance.FarmMapResource?.FindBox(place) is { } box && Attention.IsMeant(box, place))
            yield return box;
        if (UdpUnitWrapper.FindAt(place) is { } drop)
            yield return drop;
        if (GroundAttrs.FindNearest(place) is { } thing)
            yield return thing;
    }

    /// <summary>A trap, a mine or a fence of a raided home strikes. Answers false when another has struck in this frame.</summary>
    public bool OnHomeBuildDamage(long buildSrl)
    {
        if (mbPendingTrapped)
            return false;

        mbPendingTrapped = true;
        if (HomeSceneContainer.GetUnit<HomeUnitFence>(buildSrl) is { } fence)
            RecoilFrom(fence);
        NetworkManager.Instance.MapProxy?.RobberPlayerHomeInjuredRequest(new() { buildSrl = buildSrl, skillId = 0 });
        return true;
    }

    /// <summary>A building that somebody else owns; null for any other focus.</summary>
    static HomeNetBuildProp? RaidedBuilding(IGroundFocus? focus) =>
        NetData.Instance.HomeData is { IsMyHome: false } ? focus as HomeNetBuildProp : null;

    /// <summary>
    /// A smaller step changes nothing, unless the player turns, is after one certain thing, or pushes against a fence beyond the border.
    /// </summary>
    void FollowGround(Vector3 position)
    {
        GroundAttrs.FormatPos(position, out var x, out var z);
        var eighth = (int)MathF.Round(MathF.Atan2(Direction.X, Direction.Z) / Eighth);
        var now = (CellId.Pack(x, z), (int)MathF.Round(position.X / Stride), (int)MathF.Round(position.Z / Stride), eighth, Attention.IsFight);
        if (now == searched && mInputAI is null && !(isCarriedOut && stickWay != Vector3.Zero))
            return;

        searched = now;
        RefreshGroundInteraction(position);
    }

    (IGroundFocus? Focus, IGroundFocusProvider? Provider) FindFocus(Vector3 position)
    {
        var ground = GroundAttrs.FocusProvider;
        var wanted = (mInputAI as ISearchItemInputAI)?.TargetResSrl ?? (mySkillMgr is { WorkedSrl: > 0 and var worked } ? worked : ClickedSrl);
        ReadOnlySpan<IGroundFocusProvider?> providers =
            [NetData.Instance.FarmMapResource, HomeSceneContainer.FocusProvider, UdpUnitWrapper.FocusProvider, ground];
        (IGroundFocus?, IGroundFocusProvider?) best = default;
        var least = float.MaxValue;
        foreach (var provider in providers)
        {
            if (provider is null || !provider.GetGroundFuncAttr(IsCollecting, provider == ground ? wanted : 0, position, out var focus)
                || !Attention.IsMeant(focus!, position))
                continue;

            // Nobody turns from his work to what stands beside it, nor goes on to that when he has clicked one thing and has done with it.
            if (wanted != 0 && focus is GroundAttrs.CellAttr { ResSrl: var srl } && srl == wanted)
                return (focus, provider);
            if (ClickedSrl != 0 && focus is GroundAttrs.CellAttr { IsDropped: false, ResSrl: var other } && other != ClickedSrl)
                continue;

            var distance = Attention.DistanceTo(focus!, position) * (focus == mCurFocus ? Loyalty : 1);
            if (distance < least)
            {
                best = (focus, provider);
                least = distance;
            }
        }

        // In a stranger's home a trap strikes whatever he means.
        return Clicked is { } clicked and not GroundAttrs.CellAttr && HasAtHand(clicked, position)
            && RaidedBuilding(best.Item1)?.BuildInfo is not (NetHomeBuildTrap or NetHomeBuildFence or NetHomeBuildMine)
            ? (clicked, NetData.Instance.FarmMapResource)
            : best;
    }

    /// <summary>Nobody reaches through a wall, but he has the wall itself at hand from both sides.</summary>
    public bool HasAtHand(IGroundFocus thing) => HasAtHand(thing, Position);

    /// <summary>Where the player has a building or a chest at hand that he can't reach from its nearest side; null when there is no such place.</summary>
    public Vector3? FindStandAt(IGroundFocus thing)
    {
        const float LongestWay = 40;
        return FindStandAt(thing, Position, LongestWay);
    }

    /// <summary>Whether somebody gets at a chest in a few steps. They may lead round a table or through a door, but not through a wall.</summary>
    public static bool GetsAt(MapChest chest, Vector3 from) => HasAtHand(chest, from) || FindStandAt(chest, from, StepsRound) is not null;

    static Vector3? FindStandAt(IGroundFocus thing, Vector3 from, float longestWay)
    {
        // A way ends a little before its goal.
        const float Short = 0.4f;
        return ShortWay.Find(
            from, place => HasAtHand(thing, place + (place - thing.Center).HorizonDirection().Normalized() * Short), longestWay);
    }

    static bool HasAtHand(IGroundFocus thing, Vector3 position) => Attention.Touches(thing, position)
        && (thing is MapChest chest
            ? !GeometryExtensions.IsWalledOff(FarmResUtil.FindPoint(chest.ResSrl), position)
            : thing is HomeNetBuildProp { ModelData: var model } && NetHomeBuild.IsWall(model)
                || HomeSceneContainer.Ground?.IsOpenBetween(thing.Center, position) != false);

    void MakeFocusRing()
    {
        mGroundFocus = BuiltIn.Load<Template>(PathDef.GroundFocus)?.Instantiate();
        mGroundFocus?.SetActive(false);
    }

    /// <summary>In a fight only the ring under the target counts. Whoever lies in his bed sees none.</summary>
    void UpdateFocusRing() => mGroundFocus.OrNull()?.SetActive(mbShow && mCurFocus is { Radius: > 0 } && !Danger.Current.IsNear);

    void OnEnterFocusZone()
    {
        if (mCurFocus is not { } focus || (RaidedBuilding(focus) is { } building && SetOffDefence(building)))
            return;

        if (focus.Radius > 0 && mGroundFocus.OrNull() is { } ring)
        {
            ring.Transform.Position = focus.Center;

            // A building's radius is the side of its square, whose neighbours the ring would cut through.
            ring.Transform.LocalScale = new Vector3(focus is HomeNetBuildProp ? focus.Radius * 0.6f : focus.Radius);
            UpdateFocusRing();
        }

        Post(UIMsg.MsgCode.CloseToCollectPoint, focus);
    }

    void OnLeaveFocusZone(IGroundFocus? prevFocus)
    {
        if (RaidedBuilding(prevFocus) is { BuildInfo: NetHomeBuildFence } fence)
            SceneUnitContainer.GetUnit<HomeUnitFence>(fence.UnitSrl)?.SetMainPlayerIn(false);
        Post(UIMsg.MsgCode.FarFromCollectPoint);
        mGroundFocus.OrNull()?.SetActive(false);
        mySkillMgr?.CancelAutoLifeSkill();
    }

    /// <summary>Answers whether the building is a trap, a fence or a mine, which offer nothing to do.</summary>
    bool SetOffDefence(HomeNetBuildProp building)
    {
        switch (building.BuildInfo)
        {
            case NetHomeBuildTrap trap:
                if (!trap.IsBroken && OnHomeBuildDamage(building.BuildSrl))
                {
                    trap.OnTrapped();
                    PlaceSound.Play(PlaceSound.Trap, Position);
                    HomeSceneContainer.UpdateBuildState(building.BuildSrl);
                }

                return true;
            case NetHomeBuildFence fence:
                if (fence is { CurHp: > 0, IsAggresive: true })
                    SceneUnitContainer.GetUnit<HomeUnitFence>(building.UnitSrl)?.SetMainPlayerIn(true);
                return true;
            case NetHomeBuildMine:
                if (OnHomeBuildDamage(building.BuildSrl))
                {
                    SceneUnitContainer.GetUnit<HomeUnitMine>(building.UnitSrl)?.SetBlast();
                    NetData.Instance.HomeData?.DelBuilding(building.BuildSrl);
                    HomeSceneContainer.DelBuild(building.BuildSrl);
                }

                return true;
            default:
                return false;
        }
    }
}
