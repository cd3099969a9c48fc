using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// Clears the view of the player, and in a fight of all who take part: houses that hide them sink, and through all else one sees around each of them.
/// So one does around what the fallen have left.
/// </summary>
sealed class Foreground
{
    /// <summary>Seconds between two looks for what is in the way.</summary>
    const double Pause = 0.1;

    /// <summary>Metres within which the player has to see who is after him.</summary>
    const float Reach = 12;

    /// <summary>Metres within which he sees what burns while nobody fights.</summary>
    const float FireReach = 5;

    /// <summary>Seconds for which a building that has been struck has to be seen.</summary>
    const double BlowTime = 4;

    /// <summary>Metres around a sight within which things get ready to open, so that they open from its edge.</summary>
    const float Margin = 0.8f;

    /// <summary>Whatever is lower, such as a mark on the ground, always stays whole.</summary>
    const float Knee = 0.5f;

    readonly Sight[] sights = [.. Enumerable.Range(0, RenderState.MostSights).Select(static _ => new Sight())];
    readonly List<MeshRenderer> near = [];
    readonly List<MeshRenderer> open = [];
    readonly List<ICharacterUnit> subjects = [];
    readonly SunkHouses houses = new();
    double lastLook = double.NegativeInfinity;

    public void Update(Vector3 eye, Vector3 feet)
    {
        sights[0].Feet = feet;
        if (Time.Now - lastLook >= Pause)
        {
            lastLook = Time.Now;
            FollowSubjects();
            Look(eye);
        }

        houses.Move();
        var shown = RenderState.Current.Sights.AsSpan();
        shown.Clear();
        var count = 0;
        foreach (var sight in sights)
        {
            if (sight.Move() is { W: > 0 } place)
                shown[count++] = place;
        }
    }

    /// <summary>
    /// Finds who is after the player, his companions or his home, whom he has in his sights, and in a fight also his companions; then what burns or is
    /// being beaten in his yard.
    /// </summary>
    internal static void FindSubjects(ICharacterUnit player, List<ICharacterUnit> subjects)
    {
        subjects.Clear();
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (IsNear(mobs[i], player) && (IsFoe(mobs[i], player) || IsAtHome(mobs[i])))
                subjects.Add(mobs[i]);
        }

        var friends = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < friends.Count && Danger.Current.IsNear; i++)
        {
            if (IsComrade(friends[i]) && IsNear(friends[i], player))
                subjects.Add(friends[i]);
        }

        foreach (var building in HomeSceneContainer.NetBuildings.Values)
        {
            if (SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl) is { IsBarrier: false } unit && IsNear(unit, player)
                && (IsBeaten(unit) || IsFireToSee(unit, building.BuildInfo, player)))
                subjects.Add(unit);
        }
    }

    /// <summary>Whether somebody is after the player or his companions, or in his sights.</summary>
    internal static bool IsFoe(ICharacterUnit mob, ICharacterUnit player) =>
        mob.Srl == (player as CharacterPlayer)?.mnCurrentTargetSrl || Danger.IsAfter(mob, player.Srl) || IsAfterFriend(mob);

    /// <summary>
    /// For sacks no house makes way, nor for whoever wanders about in peace: roofs would come and go with each of his steps, and with the player's
    /// glances. The player himself is no subject.
    /// </summary>
    internal static bool MovesHouses(object? subject) =>
        subject is not ResBag && (subject is not ICharacterUnit or HomeUnit || Danger.Current.IsNear);

    /// <summary>Lets everything stand whole again at once.</summary>
    public void Clear()
    {
        Close();
        houses.Clear();
        foreach (var sight in sights)
            sight.Leave();
        RenderState.Current.Sights.AsSpan().Clear();
    }

    /// <summary>
    /// Whether a renderer belongs to what stands there. The ground, sacks and whoever walks about hide nobody for long, nor does a picture in
    /// the air such as what a blow took, and a locked room keeps its secret.
    /// </summary>
    internal static bool IsScenery(MeshRenderer renderer) =>
        renderer.Mesh.Exists() && renderer.Materials is [] or [{ Shader: "Standard" }, ..]
        && renderer.Object.GetAbove<CharacterComponent>() is null && renderer.Object.GetAbove<MapSubRoom>() is null
        && renderer.Object.GetAbove<LootSacks>() is null;

    /// <summary>The place itself or, where something such as a bush would swallow what lies there, the nearest free one on the way to somebody.</summary>
    public static Vector3 FindClearing(Vector3 place, Vector3 somebody)
    {
        const float Step = 0.3f, MostSteps = 12;
        var way = (somebody - place).HorizonDirection();
        for (var i = 0; i < MostSteps; i++)
        {
            var free = place + way * (Step * i);
            if (!IsOvergrown(free) && (i == 0 || GeometryExtensions.IsWalkable(free)))
                return free;
        }

        return place;
    }

    /// <summary>Whether something stands there that is neither as low as a stone nor as large as a house or a tree, below which one can see.</summary>
    static bool IsOvergrown(Vector3 place)
    {
        const float Tallest = 2.6f, Widest = 4, Inside = 0.2f;
        var inside = GeometryExtensions.OnGround(place) + Vector3.UnitY * Inside;
        foreach (var item in World.Current.Get<RenderList>().Renderers)
        {
            if (item is MeshRenderer { Object.Layer: Layers.Default or Layers.Units or Layers.Obstacles } renderer
                && renderer.Bounds is var bounds && bounds.Size is { X: < Widest, Y: > Knee and < Tallest, Z: < Widest }
                && bounds.Contains(inside) && IsScenery(renderer))
                return true;
        }

        return false;
    }

    static bool IsNear(ICharacterUnit unit, ICharacterUnit player) =>
        unit.IsAlive && Vector3.DistanceSquared(unit.Position, player.Position) < Reach * Reach;

    /// <summary>Somebody who beats at the home, and minds nobody.</summary>
    static bool IsAtHome(ICharacterUnit mob) =>
        mob is HomeZombie { mnTargetBuildSrl: > 0 and var goal } && HomeSceneContainer.GetUnit<HomeUnit>(goal) is { } building && IsBeaten(building);

    static bool IsBeaten(HomeUnit building) => Time.Now - building.LastBlow < BlowTime;

    /// <summary>In peace a fire matters to whoever is near it, and one indoors to nobody outside.</summary>
    static bool IsFireToSee(HomeUnit unit, NetHomeBuild building, ICharacterUnit player) =>
        building is NetHomeBuildProduction { IsLit: true } && HomeSceneContainer.Ground?.IsIndoors(unit.Position) == false
        && (Danger.Current.IsNear || unit.Position.HorizonDistance(player.Position) < FireReach);

    /// <summary>Who fights beside the player: his companions, and other players.</summary>
    static bool IsComrade(ICharacterUnit unit) => unit is HeroComponent or NetPawn { IsFriendly: true };

    static bool IsAfterFriend(ICharacterUnit mob)
    {
        var friends = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < friends.Count; i++)
        {
            if (IsComrade(friends[i]) && Danger.IsAfter(mob, friends[i].Srl))
                return true;
        }

        return false;
    }

    void Close()
    {
        foreach (var renderer in open)
            renderer.Opens = false;
        open.Clear();
    }

    /// <summary>Gives a sight to each of those who have to be seen, as long as there are any left.</summary>
    void FollowSubjects()
    {
        foreach (var sight in sights.AsSpan(1))
            sight.IsWanted = false;
        if (SceneUnitContainer.MainPlayer is not { } player)
            return;

        FindSubjects(player, subjects);
        foreach (var subject in subjects)
            FindSight(subject)?.Follow(subject, (subject as HomeUnit)?.Position);
        if (NetData.Instance.FarmMapResource is not { } map)
            return;

        foreach (var box in map.mCollectableRes.Values)
        {
            if (box is ResBag { IsReady: true, IsLeft: false } && box.Center.HorizonDistance(player.Position) < Reach)
                FindSight(box)?.Follow(box, GeometryExtensions.OnGround(box.Center));
        }
    }

    Sight? FindSight(object subject)
    {
        Sight? free = null;
        foreach (var sight in sights.AsSpan(1))
        {
            if (sight.Subject == subject)
                return sight;
            if (sight.IsFree)
                free ??= sight;
        }

        return free;
    }

    void Look(Vector3 eye)
    {
        FindNear(eye);
        foreach (var sight in sights)
        {
            if (!sight.IsFree)
                sight.Look(near, eye, houses);
        }

        Close();
        foreach (var renderer in near)
        {
            var bounds = renderer.Bounds;
            foreach (var sight in sights)
            {
                if (!sight.IsOpen || !sight.Touches(bounds, eye))
                    continue;

                renderer.Opens = true;
                open.Add(renderer);
                break;
            }
        }
    }

    /// <summary>Finds what may hide somebody.</summary>
    void FindNear(Vector3 eye)
    {
        near.Clear();
        var renderers = World.Current.Get<RenderList>().Renderers;
        for (var i = 0; i < renderers.Count; i++)
        {
            if (renderers[i] is not MeshRenderer { Object.Layer: Layers.Default or Layers.Units or Layers.Obstacles } renderer)
                continue;

            var bounds = renderer.Bounds;
            foreach (var sight in sights)
            {
                if (sight.IsFree || !sight.Touches(bounds, eye))
                    continue;

                if (IsScenery(renderer))
                    near.Add(renderer);
                break;
            }
        }
    }

    /// <summary>Somebody or something that must be seen, and how far it is clear around that.</summary>
    sealed class Sight
    {
        /// <summary>Seconds in which it opens, and for which it stays open when he steps out for a moment.</summary>
        const float OpenTime = 0.25f, StayTime = 0.4f;

        const float Middle = 1.1f, Radius = 2;

        const float GrownUp = 0.9f, LeastHeight = 0.35f, ThingHeight = 0.5f;

        /// <summary>How many of the places belong to his body, and a bit for each.</summary>
        const int BodyPlaces = 6, Body = (1 << BodyPlaces) - 1;

        /// <summary>
        /// Where a grown-up is looked for: how far to his left and right, how high, and how far before him. Over houses one also has to see the ground
        /// there: a red mark may lie on it, or what he has built.
        /// </summary>
        static readonly Vector3[] places =
        [
            new(-0.2f, 0.3f, 0), new(0.2f, 0.3f, 0), new(-0.2f, 0.9f, 0), new(0.2f, 0.9f, 0), new(-0.1f, 1.5f, 0), new(0.1f, 1.5f, 0),
            new(-0.6f, 0, 2.5f), new(0.6f, 0, 2.5f),
        ];

        readonly List<MeshRenderer> before = [];
        double lastHidden = double.NegativeInfinity;

        /// <summary>How tall he is beside a grown-up. A goose is soon hidden.</summary>
        float height = 1;
        float part;

        public Vector3 Feet { get; set; }

        /// <summary>A unit, or what one of the fallen has left.</summary>
        public object? Subject { get; private set; }

        public bool IsWanted { get; set; } = true;

        public bool IsFree => !IsWanted && part == 0;

        public bool IsOpen => part > 0 || IsHidden;

        bool IsHidden => IsWanted && Time.Now - lastHidden < StayTime;

        /// <param name="subject">Whom or what it is for.</param>
        /// <param name="place">Where a thing stands; null for somebody, who walks about.</param>
        public void Follow(object subject, Vector3? place)
        {
            IsWanted = true;
            if (Subject != subject)
                lastHidden = double.NegativeInfinity;
            Subject = subject;
            if (place is { } feet)
            {
                Feet = feet;
                height = ThingHeight;
            }
            else
            {
                FollowBody();
            }
        }

        public void Leave()
        {
            part = 0;
            lastHidden = double.NegativeInfinity;
        }

        public Vector4 Move()
        {
            if (IsWanted)
                FollowBody();
            part = Math.Clamp(part + (IsHidden ? Time.Delta : -Time.Delta) / OpenTime, 0, 1);
            return new Vector4(Feet + new Vector3(0, Middle, 0), part * (2 - part) * Radius);
        }

        /// <summary>Monsters stand beside their place when others are there, and lean far out of it.</summary>
        void FollowBody()
        {
            if (Subject is not CharacterComponent { IsDestroyed: false } unit)
                return;

            var body = unit.BodyCenterT.OrNull()?.Position ?? unit.Position + new Vector3(0, GrownUp, 0);
            Feet = body with { Y = unit.Position.Y };
            height = Math.Clamp((body.Y - unit.Position.Y) / GrownUp, LeastHeight, 1);
        }

        /// <summary>Whether some of the box is nearer than he is, and about to be where it has to be clear.</summary>
        public bool Touches(Bounds bounds, Vector3 eye)
        {
            var back = eye - Feet;
            return bounds.Max.Y > Feet.Y + Knee
                && Vector3.Dot(bounds.Center - Feet, back with { Y = 0 }) + Vector3.Dot(bounds.Extents, Vector3.Abs(back with { Y = 0 })) > 0
                && new Bounds(bounds.Center, bounds.Extents + new Vector3(Radius + Margin)).IsBetween(Feet + new Vector3(0, Middle, 0), eye);
        }

        /// <summary>Whether he is so near to the far side of a house that the next step may hide him.</summary>
        bool IsBehind(Bounds house, Vector3 eye) =>
            Touches(house, eye) && Vector3.Dot(house.Center - Feet, (eye - Feet) with { Y = 0 }) > 0;

        /// <summary>
        /// He is hidden when half of him can't be seen. Houses take their time to sink, and begin when a third of him has gone. For buildings only houses
        /// make way.
        /// </summary>
        public void Look(List<MeshRenderer> near, Vector3 eye, SunkHouses houses)
        {
            const int Third = 2, Half = 3;
            var behindHouses = 0;
            var behindOthers = 0;
            before.Clear();
            foreach (var renderer in near)
            {
                var hidden = FindHidden(renderer, eye);

                // In a fight many step out of what hides them and back.
                if (MovesHouses(Subject) && (hidden != 0 || (Danger.Current.IsNear && IsBehind(renderer.Bounds, eye))))
                    houses.Keep(renderer);
                if (hidden == 0)
                    continue;

                if (houses.Takes(renderer, Feet))
                {
                    if (!MovesHouses(Subject))
                        continue;

                    behindHouses |= hidden;
                    before.Add(renderer);
                }
                else
                {
                    behindOthers |= hidden;
                }
            }

            if (BitOperations.PopCount((uint)(behindOthers & Body)) >= Half && Subject is not HomeUnit)
                lastHidden = Time.Now;
            if (BitOperations.PopCount((uint)(behindHouses | behindOthers)) < Third)
                return;

            foreach (var house in before)
                houses.Sink(house, Feet);
        }

        /// <summary>Tells by a bit each where something hides him.</summary>
        int FindHidden(MeshRenderer renderer, Vector3 eye)
        {
            if (!Matrix4x4.Invert(renderer.Transform.Matrix, out var back) || (Subject is HomeUnit && renderer.Object.GetAbove<HomeUnit>() == Subject))
                return 0;

            var bounds = renderer.Bounds;
            var side = Vector3.Cross(Vector3.UnitY, eye - Feet).Normalized();
            var ahead = Vector3.Cross(side, Vector3.UnitY);
            var from = Vector3.Transform(eye, back);
            var count = Subject is HomeUnit or ResBag ? BodyPlaces : places.Length;
            var hidden = 0;
            for (var i = 0; i < count; i++)
            {
                var place = Feet + side * places[i].X + ahead * places[i].Z + new Vector3(0, places[i].Y * height, 0);
                if (bounds.IsBetween(place, eye) && renderer.Mesh!.IsBetween(from, Vector3.Transform(place, back)))
                    hidden |= 1 << i;
            }

            return hidden;
        }
    }
}
