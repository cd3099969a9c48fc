using System.Numerics;
using Zell.Scene;
using Zell.Utils;
using static Zell.Character.EBulletType;

namespace Zell.Character;

/// <summary>Finds out whom a bullet hits, and hits them, the nearest first. Nobody who is hit may begin another check.</summary>
/// <remarks>A hit set holds the serials of those whom a bullet has hit already; without one it hits them again.</remarks>
public static partial class AttackCheck
{
    [ThreadStatic] static List<HittedInfo>? hitted;

    /// <summary>Counts the checks.</summary>
    [field: ThreadStatic] public static long AttackCheckSrl { get; set; }

    /// <summary>The check of the last hit that was heard.</summary>
    [field: ThreadStatic] public static long TargetSoundCheckSrl { get; set; }

    static List<HittedInfo> _lHitted => hitted ??= [];

    /// <summary>Answers whether anybody was hit; things of the map don't count.</summary>
    public static bool CheckAll(int bulletType, AttackCheckParam param, ISceneUnit caster, in AttackProperty attack, HashSet<int>? hitSet)
    {
        var type = (EBulletType)bulletType;
        var faction = attack.faction;
        var check = new Check(type, param, caster, attack, hitSet);
        var isCompanion = faction is EFaction.Hero or EFaction.Car;
        var count = (type, faction) switch
        {
            (_, < EFaction.Player or > EFaction.Car) => 0,
            (ToEnemy or ToEnemyAndFarmRes or ToEnemyIgnoreCollider, EFaction.Monster) =>
                CheckFriendPlayers(check) + CheckEnemyPlayers(check),
            (ToEnemy or ToEnemyAndFarmRes or ToEnemyIgnoreCollider, EFaction.EnemyPlayer) => CheckFriendPlayers(check) + CheckMobs(check),
            (ToEnemy or ToEnemyAndFarmRes or ToEnemyIgnoreCollider, _) => CheckMobs(check) + CheckEnemyPlayers(check),
            (ToFriend, EFaction.Monster) => CheckMobs(check),
            (ToFriend, EFaction.EnemyPlayer) => CheckEnemyPlayers(check),
            (ToFriend, _) => CheckFriendPlayers(check),
            (ToMyself, not EFaction.EnemyPlayer) => CheckSelf(check),
            (ToMainPlayer, _) when isCompanion => CheckMainPlayer(check),
            _ => 0,
        };
        if (type == ToEnemyAndFarmRes && faction is EFaction.Player or EFaction.Monster or EFaction.EnemyPlayer)
            CheckDestroyableRes(check);
        return count > 0;
    }

    static int CheckMobs(in Check check) => CheckArea(check, SceneUnitContainer.Mobs);

    static int CheckEnemyPlayers(in Check check) => CheckArea(check, SceneUnitContainer.EnemyPlayers);

    static int CheckFriendPlayers(in Check check) => CheckArea(check, SceneUnitContainer.FriendPlayers);

    static int CheckDestroyableRes(in Check check) => CheckArea(check with { Type = ToFarmRes }, SceneUnitContainer.DestroyableRes);

    static int CheckSelf(in Check check) => Begin(check) ? CheckSelfArea(check) : 0;

    static int CheckSelfArea(in Check check)
    {
        if (SceneUnitContainer.GetUnit<ICharacterUnit>(check.Attack.ownerSrl) is not { } owner)
            return 0;

        OnHited(check.Caster.Position, owner, check);
        owner.Hitted(owner.Srl);
        return 1;
    }

    static int CheckMainPlayer(in Check check)
    {
        if (!Begin(check) || SceneUnitContainer.MainPlayer is not { } player)
            return 0;

        CheckUnitArea(player, check);
        return HitUnit(check);
    }

    static int CheckArea(in Check check, IReadOnlyList<ICharacterUnit> units)
    {
        if (!Begin(check))
            return 0;

        // A blow has its whole area, or a post straight ahead would save those beside it. What flies ends at a wall.
        if (check.Type is ToEnemy or ToFriend && (check.Caster is BulletMovable || !MindsWalls(check)))
            ShrinkAreaByCollision(check.Param, check.Caster);

        var center = check.Caster.Position;
        var reach = Reach(check.Param);
        for (var i = 0; i < units.Count; i++)
        {
            if (IsNear(units[i], center, reach) && units[i].Srl != check.Attack.ownerSrl)
                CheckUnitArea(units[i], check);
        }

        return HitUnit(check);
    }

    /// <summary>Answers whether the bullet may hit anybody more.</summary>
    static bool Begin(in Check check)
    {
        if (check.HitSet?.Count >= check.Limit)
            return false;

        AttackCheckSrl++;
        _lHitted.Clear();
        return true;
    }

    /// <summary>Sorts most units out before any shape is worked out.</summary>
    static bool IsNear(ICharacterUnit unit, Vector3 center, float reach)
    {
        var (middle, half) = unit.mBound;
        var most = reach + half.X + half.Z;
        return MathF.Abs(middle.X - center.X) <= most && MathF.Abs(middle.Z - center.Z) <= most;
    }

    static void CheckUnitArea(ICharacterUnit unit, in Check check)
    {
        // Those who lie there from an earlier visit stop no shot.
        if (unit is AIDriveComponent { IsAlive: false })
            return;

        if ((unit is not HeroComponent && !SceneUnitContainer.IsInVisableQuad(unit)) || check.HitSet?.Contains(unit.Srl) == true
            || unit.mBoxBound is not { IsRunning: true } || !IsInside(check.Param, check.Caster, unit, out var center)
            || IsBehindWall(unit, check) || IsOffRedGround(unit, check))
            return;

        var found = _lHitted;
        var distance = IsMeant(unit, check) ? 0 : center.HorizonDistance(unit.mBound.Center);
        var index = found.Count;
        while (index > 0 && found[index - 1].Distance > distance)
            index--;
        found.Insert(index, new HittedInfo(center, unit, distance));
    }

    /// <summary>A blow of the player that hits one or two hits whom it was begun for, though others stand nearer.</summary>
    static bool IsMeant(ICharacterUnit unit, in Check check) => check.Caster is not BulletMovable
        && SceneUnitContainer.MainPlayer is MainPlayerComponent { Srl: var srl } player && srl == check.Attack.ownerSrl
        && player.GetCurrentSkillTarget() == unit.Srl;

    static int HitUnit(in Check check)
    {
        var count = Math.Min(_lHitted.Count, check.Limit);
        for (var i = 0; i < count; i++)
        {
            var (center, unit, _) = _lHitted[i];
            OnHited(center, unit, check);
            SceneUnitContainer.GetUnit<ICharacterUnit>(check.Attack.ownerSrl)?.Hitted(unit.Srl);
        }

        _lHitted.Clear();
        return count;
    }

    static void OnHited(Vector3 center, ICharacterUnit unit, in Check check)
    {
        unit.OnAttacked(check.Attack, center);
        check.HitSet?.Add(unit.Srl);
    }

    readonly record struct Check(EBulletType Type, AttackCheckParam Param, ISceneUnit Caster, AttackProperty Attack, HashSet<int>? HitSet)
    {
        /// <summary>How many the bullet hits at most. Between the posts of his door the player has no room for a sweep.</summary>
        public int Limit => HomeUnitInfra.IsPlayerInDoorway && Attack.ownerSrl == SceneUnitContainer.MainPlayer?.Srl ? 1 : Param.HitLimit;
    }

    readonly record struct HittedInfo(Vector3 CheckCenter, ICharacterUnit Unit, float Distance);
}
