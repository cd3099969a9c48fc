using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Messages;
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

    /// <summary>Metres within which the player looks out for whoever stands on his way.</summary>
    const float Lookout = 16;

    /// <summary>Metres within which he would pass him, and somebody whom a wall or a house still hides from him.</summary>
    const float Berth = 5, BlindBerth = 2.5f;

    /// <summary>The part of the screen at its edges in which the player overlooks somebody.</summary>
    const float Corner = 0.06f;

    /// <summary>Those for whom the player has stopped already. He knows of them when he goes on.</summary>
    readonly HashSet<int> seen = [];

    /// <summary>Where the way leads; null while the player doesn't walk.</summary>
    Vector3? goal;

    /// <summary>Those who were after the player when he set out. He isn't stopped by whoever he flees from.</summary>
    readonly HashSet<int> left = [];

    /// <summary>When he set out.</summary>
    double start;

    /// <summary>Somebody has broken off the walk, and may take his time to come up.</summary>
    bool isOnGuard;

    Vector3 lastPlace;
    double lastStep;

    public void Begin(MainPlayerComponent player, HouseWay way, Vector3 place)
    {
        End();
        start = lastStep = Time.Now;
        left.Clear();
        foreach (var mob in SceneUnitContainer.Mobs)
        {
            if (Danger.IsAfter(mob, player.Srl))
                left.Add(mob.Srl);
        }

        if (player.WayOutTo(place) is { } sign)
            way.Leave(player, sign);
        else
            way.Go(player, BesidePeople(player.Position, place));
        Show(way.End);
    }

    public void Update(MainPlayerComponent player, HouseWay way)
    {
        if (isOnGuard)
            Guard(player);
        if (goal is null)
            return;

        if (player.Position != lastPlace)
            lastStep = Time.Now;
        lastPlace = player.Position;
        var pursuer = FindPursuer(player);
        var isStartled = pursuer is not null || (left.Count == 0 && Danger.Current.LastBlow > start);
        if (isStartled || player.SkillMgr is { IsEndure: true } || Time.Now - lastStep > Patience)
            way.Stop(player);
        else if (!Danger.IsHunted())
            LookOut(player, way);
        if (player.IsSteering || !(player.PathFinding || way.LeadsThroughDoor))
        {
            End();
            isOnGuard = !player.IsSteering && (isStartled || Danger.IsHunted());
            if (isOnGuard)
                player.StandGround();
            if (isStartled)
                Danger.Current.OnStarted();
            if (pursuer is { CProperty.Name: var name })
                ShowTip("txt_walk_hunted", name);
        }
        else if (!way.LeadsThroughDoor && player.PathEnd is { } end && end != goal)
            Show(end);
    }

    public void End()
    {
        isOnGuard = false;
        if (goal is not null)
            Show(null);
    }

    /// <summary>A place itself or, where somebody stands, one a step before him.</summary>
    internal static Vector3 BesidePeople(Vector3 from, Vector3 place)
    {
        const float ArmsLength = 1.3f;
        var people = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < people.Count; i++)
        {
            if (people[i] != SceneUnitContainer.MainPlayer && people[i].Position.HorizonDistance(place) < ArmsLength)
                return people[i].Position + (from - people[i].Position).Normalized() * ArmsLength;
        }

        return place;
    }

    /// <summary>
    /// Somebody else who has begun to hunt the player, and whom he sees or will see in a moment, or whoever he flees from, if the way leads into
    /// his arms; null for nobody.
    /// </summary>
    ICharacterUnit? FindPursuer(MainPlayerComponent player)
    {
        const float Near = 8;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            var mob = mobs[i];
            var offset = mob.Position - player.Position;
            if (mob.IsAlive && Danger.IsAfter(mob, player.Srl) && offset.Length() < Danger.Reach && (offset.Length() < Near || IsSeen(mob.Position))
                && (!left.Contains(mob.Srl) || (Vector3.Dot(offset, player.Direction) > 0 && player.DistanceOfWay(mob.Position) < BlindBerth))
                && Odds.IsWorthAHalt(mob.Position))
                return mob;
        }

        return null;
    }

    /// <summary>The player stops while he can still choose whether to go round somebody, up to him or back.</summary>
    void LookOut(MainPlayerComponent player, HouseWay way)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            var mob = mobs[i];
            if (mob is not { IsAlive: true, CProperty: { Faction: EFaction.Monster, CombatSight: > 0, Name: var name } }
                || mob is MonsterComponent { IsAggressive: false }
                || mob.Position.HorizonDistance(player.Position) > Lookout || seen.Contains(mob.Srl) || !IsSeen(mob.Position)
                || !LeadsTowards(player, mob.Position) || !Odds.IsWorthAHalt(mob.Position))
                continue;

            seen.Add(mob.Srl);
            way.Stop(player);
            ShowTip("txt_walk_stops", name);
            return;
        }
    }

    /// <summary>The way passes near somebody. Whoever is nearest to its beginning is left behind.</summary>
    static bool LeadsTowards(MainPlayerComponent player, Vector3 place)
    {
        const float Approach = 0.5f;
        var nearest = player.DistanceOfWay(place);
        return nearest < place.HorizonDistance(player.Position) - Approach
            && nearest <= (GeometryExtensions.IsInTheClear(player.Position, place) ? Berth : BlindBerth);
    }

    static bool IsSeen(Vector3 place) =>
        Camera.Main?.ToViewport(place) is { X: > Corner and < 1 - Corner, Y: > Corner and < 1 - Corner, Z: > 0 };

    /// <summary>Whoever waits for his pursuer is ready for him, however slowly that one comes.</summary>
    void Guard(MainPlayerComponent player)
    {
        isOnGuard = Danger.IsHunted() && !player.IsSteering;
        if (isOnGuard && Danger.FindAssailant() is null)
            player.StayOnGuard();
    }

    void Show(Vector3? place)
    {
        goal = place;
        Post(UIMsg.MsgCode.WalkGoalChanged, place);
    }
}
