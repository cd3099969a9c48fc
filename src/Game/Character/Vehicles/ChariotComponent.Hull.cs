using System.Numerics;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class ChariotComponent
{
    const float Mass = 5000;

    /// <summary>The part of its speed that the vehicle loses each second.</summary>
    const float Drag = 0.7f;

    /// <summary>How far people keep from the body, in metres.</summary>
    const float Elbow = 0.35f;

    /// <summary>Metres between the places of the ground that are tested across the bumper.</summary>
    const float Probe = 0.4f;

    /// <summary>Metres a second from which the bumper hurts, and seconds until it hurts the same one again.</summary>
    const float RamSpeed = 3, RamPause = 1;

    /// <summary>Metres a second from which it throws people aside, and small things over.</summary>
    const float ThrowSpeed = 4, RunOverSpeed = 2;

    /// <summary>Metres a second: faster than any monster walks.</summary>
    const float ShoveSpeed = 8;

    readonly CharacterAttribute bumper = new();
    readonly Dictionary<int, double> rammedAt = [];

    /// <summary>Where those stood who have stepped aside. They go back there.</summary>
    readonly Dictionary<CharacterMovable, Vector3> leftPlaces = [];

    RigidBody? body;

    /// <summary>Metres a second; below 0 when it rolls back.</summary>
    public float RoadSpeed => body is null ? 0 : Vector3.Dot(body.Velocity, Direction);

    /// <summary>The bumper that has last gone first. Until the driver sets out it is the middle.</summary>
    public Vector3 LeadingEnd => Position + Direction * leads * Half.Z;

    Vector3 Half => Property.ColliderSize / 2;

    /// <summary>Whether the whole of a vehicle would stand on open ground or, at most, on what gives way to it.</summary>
    public static bool HasRoom(Vector3 size, Vector3 position, Quaternion rotation, bool mayRunOver = false)
    {
        for (var ahead = -size.Z / 2 - Probe; ahead <= size.Z / 2 + Probe; ahead += Probe)
        {
            if (!IsOpenAcross(size.X / 2, ahead, position, rotation, mayRunOver ? IsDrivable : GeometryExtensions.IsWalkable))
                return false;
        }

        return true;
    }

    /// <summary>
    /// The nearest open ground around the vehicle, for a place within it; null for any other, and where there is none. Between a fence and the
    /// vehicle one comes to stand close to it.
    /// </summary>
    public Vector3? Outside(Vector3 point)
    {
        var place = Transform.ToLocal(point);
        foreach (var gap in (ReadOnlySpan<float>)[Elbow, 0])
        {
            var side = Half.X + gap - MathF.Abs(place.X);
            var end = Half.Z + gap - MathF.Abs(place.Z);
            if (side <= 0 || end <= 0)
                return null;

            var beside = Transform.ToWorld(place with { X = place.X + MathF.CopySign(side, place.X) });
            var beyond = Transform.ToWorld(place with { Z = place.Z + MathF.CopySign(end, place.Z) });
            var (near, far) = side < end ? (beside, beyond) : (beyond, beside);
            if (IsOpenTo(point, near))
                return GetExtendHeigth(near);
            if (gap == 0 && IsOpenTo(point, far))
                return GetExtendHeigth(far);
        }

        return null;
    }

    /// <summary>Where somebody comes to stand who goes up to the vehicle from a place.</summary>
    public Vector3 Beside(Vector3 from)
    {
        const float Rim = 0.01f;
        var half = Half - new Vector3(Rim);
        if (Outside(Transform.ToWorld(Vector3.Clamp(Transform.ToLocal(from), -half, half))) is { } near)
            return near;

        // A wall stands there. One gets in on the other side or at an end.
        Vector3[] sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];
        return sides.Select(side => Outside(Transform.ToWorld(side * half))).OfType<Vector3>()
            .OrderBy(place => place.HorizonDistance(from)).FirstOrDefault(from);
    }

    /// <summary>How far one gets from a place before one meets the vehicle, in metres, up to a length.</summary>
    public float RoomFrom(Vector3 place, Vector3 way, float length)
    {
        const float Step = 0.3f;
        for (var room = 0f; room < length; room += Step)
        {
            var point = Vector3.Abs(Transform.ToLocal(place + way * room));
            if (point.X < Half.X && point.Z < Half.Z)
                return room;
        }

        return length;
    }

    protected override void OnStart()
    {
        base.OnStart();
        body = Object.GetOrAdd<RigidBody>();
        body.IsKinematic = false;
        body.Mass = Mass;
        body.Drag = Drag;
        body.Locks = BodyLocks.MoveY;
        body.IsHeldUp = IsBarred;
        body.RunsOver = RunOver;
        bumper[EAttrType.Atk] = VehicleRules.RamAttack(Property.Data, Property.Parts);
    }

    static bool IsOpenAcross(float half, float ahead, Vector3 position, Quaternion rotation, Func<Vector3, int, bool> isOpen)
    {
        var steps = (int)MathF.Ceiling(half / Probe);
        for (var i = -steps; i <= steps; i++)
        {
            var probe = new Vector3(half * i / Math.Max(1, steps), 0, ahead);
            if (!isOpen(position + Vector3.Transform(probe, rotation), 0))
                return false;
        }

        return true;
    }

    /// <summary>Whether somebody can stand there and no wall is between. Whoever is where nobody can stand gets out anywhere.</summary>
    static bool IsOpenTo(Vector3 from, Vector3 place) => GeometryExtensions.IsWalkable(place)
        && (!GeometryExtensions.IsWalkable(from) || GeometryExtensions.CanMoveAmount((place - from) with { Y = 0 }, from, 0));

    /// <summary>Small things stop the bumper, not the ground around them.</summary>
    static bool IsDrivable(Vector3 place, int _) => GeometryExtensions.CellAt(place) is { Exists: true } cell && (cell.IsFrail || cell.IsWalkable(0));

    public void RunOver(Frail thing)
    {
        const float Rest = 0.9f, Flight = 0.25f, Least = 1;
        var speed = MathF.Abs(RoadSpeed) < RunOverSpeed ? MathF.CopySign(RunOverSpeed, mCurrSpeed) : RoadSpeed;
        var side = MathF.CopySign(1, Transform.ToLocal(thing.Transform.Position).X);
        thing.Fall(Direction * speed * Flight, RightDir * side * (Half.X + Least));
        body?.Slow(Rest);
    }

    /// <summary>Small things give way at speed, or to whoever keeps pushing, unless they are part of somebody's home.</summary>
    bool RunOver(Collider other, bool isProbe)
    {
        var speed = RoadSpeed;
        var pushes = MathF.Abs(mCurrSpeed) > Property.Data.fMaxSpeed * speedX / 2;
        if ((MathF.Abs(speed) < RunOverSpeed && !pushes) || other.Object.GetAbove<Frail>() is not { } thing
            || !IsDrivable(other.Bounds.Center, 0))
            return false;

        if (!isProbe)
            RunOver(thing);
        return true;
    }

    /// <summary>Where nobody can walk, nobody drives. A vehicle that is wedged at both ends may work itself free.</summary>
    bool IsBarred(int way)
    {
        var half = Object.Get<BoxCollider>()?.Size / 2 ?? Half;
        return !IsOpenAcross(half.X, way * half.Z, Position, Transform.Rotation, IsDrivable)
            && (IsOpenAcross(half.X, -way * half.Z, Position, Transform.Rotation, IsDrivable)
                || !IsDrivable(Position + Direction * way * half.Z / 2, 0));
    }

    /// <summary>Strikes the monsters at the end that leads, and throws them aside when it is fast enough.</summary>
    void Ram()
    {
        var speed = RoadSpeed;
        var isFast = MathF.Abs(speed) > ThrowSpeed;
        var skill = isFast ? VehicleRules.RamSkill : VehicleRules.PushSkill;
        if (MathF.Abs(speed) < RamSpeed || LocalData.Instance.Skills.GetValueOrDefault(skill) is not { iListBullets: [var bullet, ..] })
            return;

        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            var place = Transform.ToLocal(mobs[i].Position);
            var ahead = place.Z * MathF.Sign(speed);
            if (mobs[i] is not CharacterCombat { IsAlive: true } mob || mob.CheckUnableAttack() || MathF.Abs(place.X) > Half.X + Elbow
                || ahead < 0 || ahead > Half.Z + 2 * Elbow || (rammedAt.TryGetValue(mob.Srl, out var last) && Time.Now - last < RamPause))
                continue;

            rammedAt[mob.Srl] = Time.Now;
            AttackCheck.AttackCheckSrl++;
            mob.OnAttacked(CreateAttackProp() with { attr = bumper, skillId = skill, bulletId = bullet }, Position);
            if (isFast)
                Throw(mob, MathF.CopySign(1, place.X), speed);
        }
    }

    /// <summary>Whoever can't be pushed costs the vehicle most of its speed instead.</summary>
    void Throw(CharacterCombat mob, float side, float speed)
    {
        const float Duration = 0.5f, Height = 1.2f, Aside = 0.9f, Least = 1.5f, Rest = 0.85f, RestAtGreat = 0.4f;
        if (mob.BuffMgr is { IsArrogance: true })
        {
            body?.Slow(RestAtGreat);
            return;
        }

        body?.Slow(Rest);
        var way = Direction * MathF.Sign(speed) + RightDir * side * Aside;
        mob.SkillMgr?.ForceStopSkill();
        mob.ApplyContrlMove(new ContrlMoveBlowUp(0, way, Duration, Least + MathF.Abs(speed) * Duration, Height, mob));
    }

    /// <summary>
    /// Monsters make for the middle of what they attack. They are led round to the doors, from where they can reach it. Nobody falls into a parked
    /// vehicle, and people step aside for it.
    /// </summary>
    void ShoveAside()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is CharacterMovable { IsControlledMoving: false } mob && (!IsDriven || mob.IsAlive))
                ShoveAside(mob);
        }

        var people = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < people.Count; i++)
        {
            if (people[i] is not AIDriveHuman { IsAlive: true, IsControlledMoving: false } person)
                continue;

            var place = person.Position;
            if (ShoveAside(person) && !person.IsAIRuning)
                leftPlaces.TryAdd(person, place);
            else if (leftPlaces.TryGetValue(person, out var left) && Outside(left) is null && leftPlaces.Remove(person))
                person.MoveTo(left);
        }
    }

    /// <summary>Answers whether somebody stood in the way and has gone a step.</summary>
    bool ShoveAside(CharacterMovable who)
    {
        var place = Transform.ToLocal(who.Position);
        var depth = Half.X + Elbow - MathF.Abs(place.X);
        if (depth <= 0 || MathF.Abs(place.Z) > Half.Z + Elbow)
            return false;

        var beside = who.Position + RightDir * MathF.CopySign(MathF.Min(depth, ShoveSpeed * Time.Delta), place.X);
        if (!GeometryExtensions.IsWalkable(beside))
            return false;

        who.RefreshPosOrDir(GetExtendHeigth(beside), who.Transform.Rotation);
        return true;
    }

    /// <summary>The player and his heroes slide along the parked vehicle when they walk into it.</summary>
    void KeepOut(MainPlayerComponent player)
    {
        if ((player.IsMoving || Grids.Current.Roadblock?.Covers(player.Position) == true) && Outside(player.Position) is { } beside)
            player.UpdatePosition(beside);

        var heroes = SceneUnitContainer.Heros;
        for (var i = 0; i < heroes.Count; i++)
        {
            if (heroes[i] is HeroComponent hero && Outside(hero.Position) is { } place)
                hero.RefreshPosOrDir(place, hero.Transform.Rotation);
        }
    }

    /// <summary>Open ground beside the driver's door, or else beside the other one. Nobody leaves the map by getting out.</summary>
    Vector3 FindDoor()
    {
        var step = RightDir * (Half.X + 2 * Elbow);
        var place = IsFree(Position - step) ? Position - step : Position + step;
        if (!IsFree(place))
            GeometryExtensions.GetNearestWalkablePos(Position, out place);
        return Outside(place) ?? GetExtendHeigth(place);

        bool IsFree(Vector3 beside) => IsOpenTo(Position, beside) && mMainPlayer?.KeepInland(beside) == beside;
    }
}
