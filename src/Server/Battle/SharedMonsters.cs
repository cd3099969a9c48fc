using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using static Game.ServerCore.pb.MoveInfo.AiState;

namespace Server;

/// <summary>The monsters of a shared map: they stroll, hunt, strike, fall and come again.</summary>
public sealed class SharedMonsters(SharedMap map)
{
    /// <summary>Monsters stroll only so near to somebody.</summary>
    const float Watched = 25;
    const int CorpseTime = 10 * Second;

    /// <summary>Where many go together the next come so much sooner. A team meets nobody twice before the gates close.</summary>
    const int Followed = 2;

    /// <summary>For so long a monster stays after somebody to whom no way leads.</summary>
    const int Patience = 6 * Second;

    /// <summary>For so long it then minds nobody but who hits it.</summary>
    const int Rest = 20 * Second;

    /// <summary>A client needs a moment to show a new monster, or to glide one to its place, which it can't during a skill.</summary>
    const int Settling = Second / 4;

    readonly LocalServer server = map.Server;
    readonly List<SharedMonster> monsters = [];

    /// <summary>Natives that have fallen and been cleared away.</summary>
    readonly List<SharedMonster> missing = [];

    /// <summary>The people here are as strong as whoever came first could stand.</summary>
    int openersLevel;

    /// <summary>The standing ones, and those that have just fallen.</summary>
    public IReadOnlyList<SharedMonster> All => monsters;

    /// <summary>While there are any, monsters go for the nearest that stands, or for who hit them, however far it is.</summary>
    public List<SharedTarget> Targets { get; } = [];

    /// <summary>Those after whom others come.</summary>
    internal IEnumerable<SharedMonster> Fallen => missing.Concat(monsters.Where(static monster => !monster.IsUp));

    /// <summary>When the first of them comes.</summary>
    internal long NextReturn => Fallen.Select(ReturnOf).DefaultIfEmpty(long.MaxValue).Min();

    long Now => server.Clock.Now;

    /// <summary>
    /// Brings a monster that doesn't come again once it has fallen, unless it is a native. With a health above 0 it comes wounded.
    /// </summary>
    public SharedMonster? Spawn(int kindId, Vector3 place, int health = 0, bool isNative = false)
    {
        if (server.Tables.Monster(kindId) is not { } kind || server.Tables.Habits(kind) is not { } habits)
            return null;

        var monster = new SharedMonster(server.Tables, map.NewSerial(), kind, habits, place with { Y = 0 }) { IsNative = isNative };
        monster.BusyUntil = Now + Settling;
        if (health > 0)
            monster.Health = health;
        monsters.Add(monster);
        map.Tell(map.View([], [monster]));
        return monster;
    }

    /// <summary>Finds somebody who was after a player, or brings him back with the health that he had left. Null when he has fallen since.</summary>
    /// <param name="foe">What is known of him.</param>
    /// <param name="isHere">It was on this copy of the map.</param>
    internal SharedMonster? Bring(SharedFoe foe, bool isHere)
    {
        if (isHere)
            return monsters.Find(monster => monster.IsUp && monster.Serial == foe.Serial);
        if (monsters.Find(foe.IsTwin) is not { } native)
            return Spawn(foe.Kind, foe.Place, foe.Health);

        native.Place = foe.Place;
        native.Health = foe.Health;
        Halt(native);
        return native;
    }

    /// <summary>Sends them after a player who has come back to a fight. They wait until he has looked around, or does something.</summary>
    internal void Confront(SharedPlayer quarry, List<SharedMonster> foes)
    {
        quarry.IsBack = true;
        foes.ForEach(monster => monster.Enemy = quarry);
        Await(quarry);
    }

    internal void Await(SharedPlayer quarry) => HoldBack(quarry, quarry.ProtectedUntil);

    /// <summary>The player has done something, and the fight goes on.</summary>
    internal void GoOn(SharedPlayer quarry) => HoldBack(quarry, Now);

    void HoldBack(SharedPlayer quarry, long until)
    {
        foreach (var monster in monsters.Where(monster => monster.Enemy == quarry))
            monster.BusyUntil = monster.LastHope = until;
    }

    /// <param name="level">Of whoever opens the map: for an old hand's sake others have moved there.</param>
    internal void PlaceNatives(int level)
    {
        openersLevel = level;
        foreach (var row in map.Rows(UnitKind.Monster))
            Spawn(NativeFor(level, row), SharedMap.PlaceOf(row), isNative: true);
    }

    /// <summary>Whether others would be here if somebody on a lower level had come first.</summary>
    public bool AreTooStrongFor(int level) =>
        level < openersLevel && map.Rows(UnitKind.Monster).Any(row => NativeFor(level, row) != NativeFor(openersLevel, row));

    int NativeFor(int level, CSVMapResourceConfig row) =>
        Successors.Of(server.Tables, map.Config.iMapID, level, row.iDataId, row.iInMapSrl);

    /// <summary>Nobody is left on the map, nor comes again.</summary>
    internal void Banish()
    {
        foreach (var monster in monsters.ToArray())
            ClearAway(monster);
        missing.Clear();
    }

    internal ProtoMonsterBasic Describe(SharedMonster monster)
    {
        var info = new ProtoMonsterBasic { monsterSrl = monster.Serial, monsterId = monster.Kind.iID };
        info.pos = monster.Place;
        info.dir = monster.Direction;
        if (monster.Way.Count > 0)
        {
            info.ismove = true;
            info.moveinfo = WayOf(monster);
        }
        info.attrs.AddRange(AttributesOf(UnitMaker.AttributesOf(server.Tables, monster.Kind), monster.Kind, monster.Health));
        return info;
    }

    /// <summary>The clients that don't lead a monster themselves know its paces by other names.</summary>
    internal static IEnumerable<PBAttrValue> AttributesOf(IEnumerable<PBAttrValue> values, CSVMonsterGenerator kind, int health) =>
    [
        .. values.Where(static value => value.type != (int)EAttrType.Speed),
        new() { type = (int)EAttrType.MonsterWalkSpeed, value = kind.fWalkSpeed },
        new() { type = (int)EAttrType.Speed, value = kind.fChaseSpeed },
        new() { type = (int)EAttrType.Hp, value = health },
    ];

    internal void Lead(float seconds)
    {
        for (var index = monsters.Count - 1; index >= 0; index--)
        {
            var monster = monsters[index];
            if (monster.Swing is var (attack, aim, time) && Now >= time)
                Land(monster, attack, aim);
            map.Fights.Burn(monster);
            if (monster.IsUp)
                Live(monster, seconds);
            else if (Now >= monster.FallTime + CorpseTime)
                ClearAway(monster);
        }

        for (var index = missing.Count - 1; index >= 0; index--)
        {
            if (missing[index] is var native && Now < ReturnOf(native))
                continue;

            missing.RemoveAt(index);
            Spawn(native.Kind.iID, native.Home, isNative: true);
        }
    }

    long ReturnOf(SharedMonster dead) =>
        dead.FallTime + (long)dead.Kind.iRefreshTime * Second / (map.Config.iMapType == SharedMap.OfTeam ? 1 : Followed);

    internal void Halt(SharedMonster monster)
    {
        monster.Way.Clear();
        monster.IsAdrift = false;
        map.Tell(new S2CUdpMonsterStop { monsterkey = monster.Serial, srcpos = monster.Place, dir = monster.Direction });
    }

    /// <summary>Monsters go for whom they see, and home when nobody is left.</summary>
    void Live(SharedMonster monster, float seconds)
    {
        if (Now < monster.BusyUntil || monster.Swing is not null)
            return;

        if (monster.IsAdrift)
        {
            Halt(monster);
            monster.BusyUntil = Now + Settling;
            return;
        }

        var wasWalking = monster.Way.Count > 0;
        monster.Advance(monster.Speed * seconds);
        monster.Enemy = PreyOf(monster);
        var isTold = monster.Enemy is { } prey ? Hunt(monster, prey) : Idle(monster);
        if (wasWalking && !isTold && monster.Way.Count == 0)
            Halt(monster);
    }

    /// <summary>Whom it is after already, else what is attacked here, else whom it sees.</summary>
    SharedUnit? PreyOf(SharedMonster monster)
    {
        if (monster.Enemy is { } enemy && (map.Fights.CanBeHurt(enemy) || enemy is SharedPlayer { IsAway: true, IsUp: true })
            && IsInReach(monster, enemy))
            return IsGivenUp(monster) ? null : enemy;

        monster.LastHope = Now;
        if (NearestTarget(monster) is { } target)
            return target;

        return Now < monster.RestsUntil ? null : NearestInSight(monster);
    }

    /// <summary>Whether somebody stands within a monster's chase, which has no end where there is something to attack.</summary>
    bool IsInReach(SharedMonster monster, SharedUnit prey) =>
        Targets.Count > 0 || prey.DistanceTo(monster.Haunt) <= monster.Habits.fChaseRange;

    SharedTarget? NearestTarget(SharedMonster monster)
    {
        SharedTarget? nearest = null;
        var least = float.MaxValue;
        foreach (var target in Targets)
        {
            if (monster.DistanceTo(target.Place) < least && target.IsUp)
            {
                nearest = target;
                least = monster.DistanceTo(target.Place);
            }
        }

        return nearest;
    }

    SharedPlayer? NearestInSight(SharedMonster monster)
    {
        SharedPlayer? nearest = null;
        var least = monster.Habits.fEyeSight;
        foreach (var player in map.Players)
        {
            var distance = monster.DistanceTo(player.Place);
            if (distance <= least && map.Fights.CanBeHurt(player) && IsInReach(monster, player)
                && map.Ground.IsInSight(monster.Place, player.Place))
            {
                nearest = player;
                least = distance;
            }
        }

        return nearest;
    }

    /// <summary>Lets a monster go home when for a while it has neither struck nor found a way.</summary>
    bool IsGivenUp(SharedMonster monster)
    {
        if (Now < monster.LastHope + Patience)
            return false;

        monster.RestsUntil = Now + Rest;
        return true;
    }

    /// <summary>Strikes, or goes on towards its prey. Answers whether the players have been told of something new.</summary>
    bool Hunt(SharedMonster monster, SharedUnit prey)
    {
        if (monster.Attacks is not [var plain, ..])
            return false;

        var radius = (prey as SharedTarget)?.Radius ?? 0;
        var distance = MathF.Max(0, monster.DistanceTo(prey.Place) - radius);
        var isInSight = prey is SharedTarget || map.Ground.IsInSight(monster.Place, prey.Place);
        if ((monster.NextBlow ?? (isInSight ? ReadyAttack(monster, prey, distance) : null)) is { } attack)
        {
            WindUp(monster, attack, prey);
            return true;
        }

        // Round whatever hides its prey it goes all the way.
        var range = isInSight ? plain.Main.fMaxRange : 0;
        var isOnItsWay = monster is { State: TRASE_STATE, Way.Count: > 0 }
            && (Now < monster.NextSearch || Vector3.Distance(monster.Goal, prey.Place) < SharedMap.Stale);
        var setsOut = distance > range && !isOnItsWay && Walk(monster, prey.Place, radius + range * SharedMap.CloseUp, TRASE_STATE);
        if (setsOut || isOnItsWay || distance <= range)
            monster.LastHope = Now;
        return setsOut;
    }

    /// <summary>The last in its list that reaches so far and can be struck again. Nobody leaps against something.</summary>
    MonsterAttack? ReadyAttack(SharedMonster monster, SharedUnit prey, float distance)
    {
        for (var index = monster.Attacks.Count - 1; index >= 0; index--)
        {
            var attack = monster.Attacks[index];
            if (Now >= attack.ReadyTime && distance >= attack.Main.fMinRange && distance <= attack.Main.fMaxRange
                && (attack.Leap == 0 || map.Ground.IsClear(monster.Place, prey.Place, monster.DistanceTo(prey.Place) - distance)))
                return attack;
        }

        return null;
    }

    /// <summary>Answers whether the players have been told of something new.</summary>
    bool Idle(SharedMonster monster)
    {
        monster.NextBlow = null;
        return monster.State == TRASE_STATE ? GoBack(monster) : Stroll(monster);
    }

    /// <summary>Where no way leads home, a monster fights no more, though it stays where it is.</summary>
    bool GoBack(SharedMonster monster)
    {
        if (Now < monster.NextSearch)
            return false;

        map.Route(monster, monster.Haunt, 0);
        TellWay(monster, GOBACK_STATE);
        return true;
    }

    bool Stroll(SharedMonster monster)
    {
        if (monster.Way.Count > 0 || Now < monster.NextStroll
            || monster.Habits is not { fPatrolRange: > 0, fArrIdleTime: [var least, var most] })
            return false;

        var stroll = server.Dice.NextSingle() * monster.Habits.fPatrolRange;
        var isFirst = monster.NextStroll == 0;
        monster.NextStroll = Now + (long)((float.Lerp(least, most, server.Dice.NextSingle()) + stroll) * Second);
        return !isFirst && IsWatched(monster.Place) && Walk(monster, map.Around(monster.Haunt, stroll), 0, MOVETO_STATE);
    }

    bool IsWatched(Vector3 place) => map.Players.Any(player => player.DistanceTo(place) < Watched);

    bool Walk(SharedMonster monster, Vector3 goal, float reach, MoveInfo.AiState why)
    {
        if (!map.Route(monster, goal, reach))
            return false;

        TellWay(monster, why);
        return true;
    }

    void TellWay(SharedMonster monster, MoveInfo.AiState why)
    {
        monster.State = why;
        map.Tell(new S2CUdpMoveByDespos { moveMonsters = WayOf(monster) });
    }

    MoveInfo WayOf(SharedMonster monster)
    {
        var move = new MoveInfo { uniqueId = monster.Serial, mills = Now, aiState = (int)monster.State };
        move.poslist.Add(monster.Place);
        foreach (var corner in monster.Way)
            move.poslist.Add(corner);
        return move;
    }

    void WindUp(SharedMonster monster, MonsterAttack attack, SharedUnit prey)
    {
        monster.LastHope = Now;
        monster.Face(prey.Place);
        if (monster.State == TRASE_STATE || monster.Way.Count > 0)
            Halt(monster);
        map.Fights.ShowSkill(monster, attack.Skill.iSkillID);
        if (monster.NextBlow is null)
            attack.ReadyTime = Now + (long)(attack.Main.fCoolTime * Second);
        monster.NextBlow = attack.Next;
        monster.BusyUntil = Now + attack.Length;
        monster.Swing = (attack, prey, Now + attack.WindUp);
    }

    void Land(SharedMonster monster, MonsterAttack attack, SharedUnit prey)
    {
        var skill = attack.Skill;
        monster.Swing = null;
        if (skill.iParamType == Wounds.CallsOthers)
            Call(ConfigText.ToV2(skill.sParameters), monster.Place);
        else if (prey is SharedTarget { IsUp: true } target)
            target.Suffer(Fighters.Damage(server, Fighters.Of(server.Tables, monster.Kind), default, skill.iSkillID));
        else
            map.Fights.Strike(monster, VictimsOf(monster, attack, prey), skill.iSkillID, attack.Bullet?.iBulletID ?? 0);
        if (attack.Leap > 0)
        {
            monster.Place = map.Ground.Slide(monster.Place, monster.Direction, attack.Leap);
            monster.IsAdrift = true;
        }
    }

    /// <summary>The players who haven't stepped out of the way, its prey first, as many as the blow can hit.</summary>
    IEnumerable<SharedUnit> VictimsOf(SharedMonster monster, MonsterAttack attack, SharedUnit prey) => map.Players
        .Where(player => map.Fights.CanBeHurt(player) && attack.Covers(monster, player.Place, map.Ground)
            && attack.Covers(monster, player.PlaceBy(Now, map.Ground), map.Ground) && map.Ground.IsInSight(monster.Place, player.Place))
        .OrderBy(player => player != prey)
        .Take(attack.Bullet is { iHitLimit: > 0 } bullet ? bullet.iHitLimit : map.Players.Count);

    void Call(Vector2 kindAndCount, Vector3 place)
    {
        var kind = (int)kindAndCount.X;
        var room = Wounds.MostCalled - monsters.Count(monster => monster is { IsNative: false, IsUp: true } && monster.Kind.iID == kind);
        for (var left = Math.Min(room, (int)kindAndCount.Y); left > 0; left--)
            Spawn(kind, map.Around(place, Wounds.CallDistance))?.IsCalled = true;
    }

    void ClearAway(SharedMonster dead)
    {
        monsters.Remove(dead);
        if (dead.IsNative)
            missing.Add(dead);
        var answer = new S2CUdpRemoveUserScreen();
        answer.monsterkeys.Add(dead.Serial);
        map.Tell(answer);
    }
}
