using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// A long way to a place of the large map, which shows where it leads. Whoever steers, strikes, is held up or meets somebody who is after him
/// breaks it off. Beyond the map's border it leads out.
/// </summary>
sealed class MapWalk
{
    /// <summary>Seconds without a step after which the player gets no farther.</summary>
    const double Patience = 2;

    /// <summary>Seconds from one time that he sets out again to the next.</summary>
    const double Pause = 0.3;

    /// <summary>Metres after which the player first looks out for whoever stands on his way.</summary>
    const float FirstSteps = 2;

    /// <summary>Metres before the border within which the way out is meant: on the map that is hardly more than its line.</summary>
    const float Brink = 1.2f, HomeBrink = 1;

    /// <summary>Metres past the border, at least, where somebody is sent who wants to leave.</summary>
    const float Beyond = 8;

    /// <summary>Metres along the border within which there must be a way out for whoever clicks before it: he may mean the place itself.</summary>
    const float NearAside = 6;

    /// <summary>Metres from the place within which a thing is meant, whose mark he saw there: also at the border.</summary>
    const float Mark = 2.5f;

    /// <summary>The same for a place at the border or beyond it, where the click has to be on the mark.</summary>
    const float MarkAtBorder = 1.7f;

    /// <summary>The same of a building, whose sign is larger: from where one can stand, and from where one can't.</summary>
    const float Sign = 2.2f, SignOnWall = 3.2f;

    readonly Caution caution = new();

    /// <summary>Where the way leads; null while the player doesn't walk.</summary>
    Vector3? goal;

    /// <summary>Where he set out.</summary>
    Vector3 origin;

    /// <summary>The place that was clicked on the bare map; null when a thing was.</summary>
    Vector3? clicked;

    /// <summary>When he set out.</summary>
    double start;

    /// <summary>He set out in danger: he runs for his life, and stops for nobody.</summary>
    bool isFlight;

    /// <summary>Where he leaves the map; null when he stays on it.</summary>
    Vector3? sign;

    /// <summary>
    /// Metres along the border within which he may leave. The map shows neither the fences there nor how deep the lake is, so whoever clicks beyond it
    /// leaves where he can.
    /// </summary>
    float aside;

    /// <summary>Where he was sent from inside a house. Only at its door he looks whether that leads off the map; null once he has.</summary>
    Vector3? aimFromHouse;

    /// <summary>Somebody has broken off the walk, and may take his time to come up.</summary>
    bool isOnGuard;

    Vector3 lastPlace;
    double lastStep;
    double lastTry;

    /// <returns>What at home has its sign at the place, and is meant; null for nothing, and for what guests leave alone.</returns>
    public HomeNetBuildProp? Begin(MainPlayerComponent player, HouseWay way, Vector3 place)
    {
        End();
        var signed = FindSigned(place, player.Position);
        if (signed is not null)
            place = player.FindStandAt(signed) ?? signed.Center;
        var vehicle = signed is null ? BesideVehicle(player, place) : null;
        var meeting = signed is null && vehicle is null ? InlandOfCompanion(player, place) : null;
        place = vehicle ?? meeting ?? place;
        start = lastStep = Time.Now;
        origin = player.Position;
        var isMarked = signed is not null || vehicle is not null || meeting is not null || IsMarked(place);
        clicked = isMarked ? null : place;
        isFlight = SceneUnitContainer.Mobs.Any(mob => mob.IsAlive && Danger.IsAfter(mob, player.Srl));
        var aim = isMarked ? place : OverBrink(place);
        aside = MainPlayerComponent.WithinBorder?.Contains(place) == false ? float.PositiveInfinity : NearAside;
        sign = FindWayOut(player, aim);
        aimFromHouse = IsIndoors(player) ? aim : null;
        SetOut(player, way, sign ?? (isMarked ? place : BesidePeople(player.Position, place)));
        Show(way.End);
        return signed is not null && ThingAim.IsHosts(signed) ? null : signed;
    }

    public void Update(MainPlayerComponent player, HouseWay way)
    {
        if (isOnGuard)
            Guard(player);
        if (goal is null)
            return;

        if (aimFromHouse is { } aim && !IsIndoors(player))
        {
            aimFromHouse = null;
            sign = FindWayOut(player, aim);
            if (sign is { } exit)
                SetOut(player, way, exit);
        }

        if (player.Position != lastPlace)
            lastStep = Time.Now;
        lastPlace = player.Position;
        if (IsHeldUp(player))
        {
            lastStep = Time.Now;
            if (player.CanMove() && player.CanReachFor(0) && Time.Now - lastTry > Pause)
                SetOut(player, way, way.End);
            return;
        }

        var pursuer = isFlight ? null : FindPursuer(player);
        var isStartled = pursuer is not null || (!isFlight && Danger.Current.LastBlow > start);
        var hasMet = !isFlight && !isStartled && !Danger.IsHunted() && player.Position.HorizonDistance(origin) > FirstSteps
            && caution.Meets(player, clicked);
        var isStopped = isStartled || hasMet || player.LastStroke > start || Time.Now - lastStep > Patience;
        if (isStopped)
            way.Stop(player);
        if (isStopped || player.IsSteering || !(player.PathFinding || way.LeadsThroughDoor))
        {
            End();
            isOnGuard = !player.IsSteering && (isStartled || hasMet || Danger.IsHunted());
            if (isOnGuard)
                player.StandGround();
            if (isStartled)
                Danger.Current.OnStarted();
            if (pursuer is { CProperty.Name: var name })
                ShowTip("txt_walk_hunted", name);
        }
        else if (!way.LeadsThroughDoor && player.PathEnd is { } end && end != goal && player.CanReachFor(0))
            Show(end);
    }

    /// <summary>
    /// What at home has its sign at a place. A wall may stand between the two. Whoever clicks his own arrow means the sign that it covers.
    /// Flowers are only meant where they stand, not from the kiln beside them.
    /// </summary>
    static HomeNetBuildProp? FindSigned(Vector3 place, Vector3 player)
    {
        var isOpen = GeometryExtensions.IsWalkable(place);
        var reach = isOpen && place.HorizonDistance(player) > Sign ? Sign : SignOnWall;
        return HomeSceneContainer.NetBuildings.Values
            .Where(building => building.Center.HorizonDistance(place) < (SceneryRemarks.IsOrnament(building) ? building.Radius / 2 : reach)
                && HasSign(building.ModelData, isOpen))
            .MinBy(building => building.Center.HorizonDistance(place)) is { } signed && !IsSackNearer(place, signed.Center) ? signed : null;
    }

    /// <summary>The mark of what one of the fallen has left lies over the signs of the buildings around it.</summary>
    static bool IsSackNearer(Vector3 place, Vector3 building) => NetData.Instance.FarmMapResource?.mCollectableRes.Values.Any(
        box => box is ResBag { IsReady: true, IsLeft: false } && box.Center.HorizonDistance(place) < building.HorizonDistance(place)) == true;

    /// <summary>Whoever clicks beside a fence means that side of it, and nobody sees the traps in a stranger's garden.</summary>
    static bool HasSign(CSVHomeBuildModel model, bool isOpen) => model.iType != HomeRules.Structure && model.iFunctionType switch
    {
        NetHomeBuild.Functype_Fence => !isOpen,
        NetHomeBuild.Functype_Trap or NetHomeBuild.Functype_Mine => NetData.Instance.HomeData is { IsMyHome: true },
        _ => true,
    };

    /// <summary>
    /// A place itself or, when it lies at the border of a map, one well beyond that. At home things stand right up to it.
    /// </summary>
    static Vector3 OverBrink(Vector3 place)
    {
        if (MainPlayerComponent.WithinBorder is not { } ground)
            return place;

        var inland = MainPlayerComponent.KeepWithin(ground, place, NetData.Instance.HomeData is { IsMyHome: true } ? HomeBrink : Brink);
        return inland == place ? place : inland + (place - inland).Normalized() * MathF.Max(Beyond, place.HorizonDistance(inland));
    }

    /// <summary>
    /// Where the player leaves the map; null when he wants to stay on it. Friends who leave together don't stand in each other at the border: one of
    /// the two ways aside leads along it.
    /// </summary>
    Vector3? FindWayOut(MainPlayerComponent player, Vector3 aim)
    {
        const float Room = 1.5f;
        const int Row = 4;
        if (player.WayOutTo(aim, aside) is not { } exit)
            return null;

        var before = SceneUnitContainer.Players.Count(
            static friend => friend is NetPawn { NetInfo: { } who } && who.PlayerId < NetData.Instance.MainPlayerData?.PlayerId);
        var rank = before % Row;
        return player.WayOutTo(aim + new Vector3(rank, 0, rank) * Room, aside) ?? exit;
    }

    static bool IsIndoors(MainPlayerComponent player) => HomeSceneContainer.Ground?.IsIndoors(player.Position) == true;

    /// <summary>Where the player comes to stand at his vehicle, whose picture is at a place; null when it is elsewhere.</summary>
    static Vector3? BesideVehicle(MainPlayerComponent player, Vector3 place)
    {
        var car = SceneUnitContainer.Car as ChariotComponent;
        return (car?.Position ?? NetData.Instance.FarmMapResource?.Mount?.Center) is { } parked && parked.HorizonDistance(place) < Mark
            ? HouseWay.Nearest(player, car?.Beside(player.Position) ?? parked)
            : null;
    }

    /// <summary>
    /// Where the player meets somebody at home who stands at the plot's border and is meant, not the way out; null for nobody.
    /// </summary>
    static Vector3? InlandOfCompanion(MainPlayerComponent player, Vector3 place) =>
        NetData.Instance.HomeData is { IsMyHome: true } && OverBrink(place) != place
        && SceneUnitContainer.FriendPlayers.Any(
            person => person is HeroComponent or AIDriveFriendNpc && person.Position.HorizonDistance(place) < MarkAtBorder)
            ? player.KeepOnMap(place)
            : null;

    static bool IsMarked(Vector3 place)
    {
        var reach = OverBrink(place) == place ? Mark : MarkAtBorder;
        return UdpUnitWrapper.Chests.Any(chest => chest.CanInteract && chest.Position.HorizonDistance(place) < reach)
            || (NetData.Instance.FarmMapResource is { } map && (map.FarmAllUnits.Exists(unit =>
                    unit is NetFarmResProperty { IsDone: false } point && point.SpawnPos.HorizonDistance(place) < reach
                    && SceneUnitContainer.GetUnit<FarmResUnit>(point.UnitSrl) is { IsShowMiniMapIcon: true })
                || map.mCollectableRes.Values.Any(box => box is ResBag { IsReady: true } && box.Center.HorizonDistance(place) < reach)));
    }

    void SetOut(MainPlayerComponent player, HouseWay way, Vector3 place)
    {
        lastTry = Time.Now;
        if (sign is null)
            way.Go(player, place);
        else
            way.Leave(player, place);
    }

    /// <summary>
    /// Something has taken the player off his way that he didn't mean: he has bent down for what his work had left, or a blow has thrown him aside
    /// as he flees.
    /// </summary>
    bool IsHeldUp(MainPlayerComponent player)
    {
        const double Soon = 4;
        const float Arrival = 1.5f;
        return player is { IsSteering: false, IsAlive: true, PathFinding: false, IsBarred: false } && player.LastStroke < start
            && (isFlight ? Danger.Current.IsNear : Time.Now - start < Soon && Danger.Current.LastBlow < start)
            && goal is { } end && player.Position.HorizonDistance(end) > Arrival;
    }

    public void End()
    {
        isOnGuard = false;
        if (goal is not null)
            Show(null);
    }

    /// <summary>
    /// A place itself or, where somebody stands who doesn't step aside, one a step before him, or round him when something stands between the two.
    /// </summary>
    internal static Vector3 BesidePeople(Vector3 from, Vector3 place)
    {
        const float ArmsLength = 1.3f;
        var person = SceneUnitContainer.FriendPlayers.Where(Bystanders.StopPlayer).MinBy(person => person.Position.HorizonDistance(place));
        if (person is null || person.Position.HorizonDistance(place) >= ArmsLength)
            return place;

        var before = (from - person.Position).Normalized() * ArmsLength;
        var places = ((int[])[0, 45, -45, 90, -90, 135, -135, 180])
            .Select(turn => person.Position + Vector3.Transform(before, Rotation.Yaw(turn))).ToArray();
        return places.FirstOrDefault(
            beside => GeometryExtensions.CanMoveAmount((person.Position - beside).HorizonDirection(), beside, 0),
            places.FirstOrDefault(static beside => GeometryExtensions.IsWalkable(beside), places[0]));
    }

    /// <summary>Somebody who has begun to hunt the player, and whom he sees, will see in a moment or walks up to; null for nobody.</summary>
    ICharacterUnit? FindPursuer(MainPlayerComponent player)
    {
        const float Near = 8;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            var mob = mobs[i];
            var distance = Vector3.Distance(mob.Position, player.Position);
            if (mob.IsAlive && Danger.IsAfter(mob, player.Srl) && distance < Danger.Reach
                && (distance < Near || Caution.IsSeen(mob.Position) || Caution.ComesNearer(player, mob.Position, out _))
                && !IsBesideFriend(mob, distance) && Odds.IsHuntWorthAHalt(mob.Position))
                return mob;
        }

        return null;
    }

    /// <summary>On a shared map whoever fights beside a friend is taken to be after him: the player may be on his way there to help.</summary>
    static bool IsBesideFriend(ICharacterUnit mob, float distance) => mob is AIDriveComponent { IsTold: true }
        && SceneUnitContainer.Players.Any(friend => friend is NetPawn { IsAlive: true } && Vector3.Distance(mob.Position, friend.Position) < distance);

    /// <summary>Whoever waits for his pursuer is ready for him, however slowly that one comes, or makes up his mind.</summary>
    void Guard(MainPlayerComponent player)
    {
        isOnGuard = !player.IsSteering && (Danger.IsHunted() || Danger.IsFoeBeside());
        if (isOnGuard && Danger.FindAssailant() is null)
            player.StayOnGuard();
    }

    void Show(Vector3? place)
    {
        goal = place;
        Post(UIMsg.MsgCode.WalkGoalChanged, place);
    }
}
