using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>What everybody brings into a fight, and how much their hits do.</summary>
static class Fighters
{
    const int AlsoAtThings = 3;
    const int FiresAtEnd = 1;

    public static FightValues Of(LocalServer server, Player player) =>
        Read(PlayerAttributes.Of(server, player).ToDictionary(value => value.type, value => value.value));

    /// <summary>Nothing at all for a thing that can't fight.</summary>
    public static FightValues Of(LocalServer server, ProtoMapResource unit)
    {
        if (unit.resType == UnitKind.Stranger && server.Tables.Stranger(unit.resDataId) is { } stranger)
            return OfStranger(server.Tables, stranger);

        // A late self is as strong as its owner was.
        if (unit is { resType: UnitKind.PlayerZombie, attrs.Count: > 0 })
            return Read(unit.attrs.ToDictionary(value => value.type, value => value.value));

        return server.Tables.Monster(unit.resDataId) is { } monster ? Of(server.Tables, monster) : default;
    }

    public static FightValues Of(TableSet tables, CSVMonsterGenerator monster) =>
        Read(UnitMaker.AttributesOf(tables, monster).ToDictionary(value => value.type, value => value.value));

    /// <summary>The skill of a role's weapon or, without one, of bare hands.</summary>
    public static int SkillOf(TableSet tables, int role, CSVWeapon? weapon) =>
        SkillIn(weapon?.sListSkillID, role) ?? tables.Role(role)?.iBaseSkill ?? 0;

    /// <summary>The skill that struck a tree: the tool's own, unless the claimed one is a blow that also hits things.</summary>
    public static int WorkOf(LocalServer server, Player player, CSVWeapon? tool, int claimed) =>
        server.Tables.BulletsOf(claimed).Exists(bullet => bullet.iBulletType == AlsoAtThings) && Knows(server, player, tool, claimed)
            ? claimed
            : SkillIn(tool?.sListLifeSkillId, player.Get<RoleState>().Type) ?? 0;

    public static List<CSVEvtBullet> BulletsOf(this TableSet tables, int skillId) =>
        tables.Skill(skillId) is { } skill ? tables.CSVEvtBullet.FindAll(bullet => skill.iListBullets.Contains(bullet.iBulletID)) : [];

    /// <summary>What a bullet fires at its end; null for nothing.</summary>
    public static CSVEvtBullet? NextBullet(this TableSet tables, CSVEvtBullet bullet) =>
        bullet is { iEndEvtType: FiresAtEnd, iListEndEvtParam: [var next, ..] } ? tables.CSVEvtBullet.Find(row => row.iBulletID == next) : null;

    /// <summary>One of a skill's bullets, or of those that they fire.</summary>
    public static CSVEvtBullet? BulletOf(this TableSet tables, int skillId, int bulletId)
    {
        var bullets = tables.BulletsOf(skillId);
        return bullets.Find(row => row.iBulletID == bulletId)
            ?? bullets.Select(tables.NextBullet).FirstOrDefault(row => row?.iBulletID == bulletId);
    }

    public static CSVWeapon? WeaponOf(TableSet tables, Player player) =>
        player.Get<Belongings>().Worn.TryGetValue(WornAt.Weapon, out var held) ? tables.Weapon(held.itemId) : null;

    /// <summary>Whether it only pushes somebody away, which wears no weapon.</summary>
    public static bool IsShove(TableSet tables, int step) => tables.HasStep([tables.Global("ShoveSkill", 0)], step);

    /// <summary>A weapon serves its own skill; so do bare hands. Hands that shake fire no gun. Anybody can shove.</summary>
    public static bool Knows(LocalServer server, Player player, CSVWeapon? weapon, int step)
    {
        if (IsShove(server.Tables, step))
            return true;

        var shakes = player.Get<VitalState>().Infection >= server.Tables.Global("InfectCantUseRangeWeaponVaule", int.MaxValue);
        return server.Tables.HasStep([SkillOf(server.Tables, player.Get<RoleState>().Type, weapon)], step)
            && !(shakes && weapon is { IsGun: true });
    }

    /// <summary>Whether a step belongs to one of the things that a player does with his hands.</summary>
    public static bool CanDo(TableSet tables, Player player, int step)
    {
        var type = player.Get<RoleState>().Type;
        var role = tables.Role(type) ?? new();
        var blow = SkillOf(tables, type, WeaponOf(tables, player));
        int[] own = [blow, role.iCollectSkill, role.iBandageSkill, role.iRescureSkill, role.iFakeDeadSkill, .. role.iListBoxSkill];
        return tables.HasStep(own, step) || IsShove(tables, step);
    }

    /// <summary>Some skills hurt by a fixed amount, whoever meets.</summary>
    public static int Damage(LocalServer server, in FightValues attacker, in FightValues defender, int skillId)
    {
        var skill = server.Tables.Skill(skillId) ?? new CSVSkill();
        var damage = skill.fDamage > 0
            ? MathF.Ceiling(skill.fDamage)
            : DamageRule.Damage(attacker, defender, server.Tables.Global("InfectDamgeValue", 1), skill.iDamageAdd, skill.fDamageAddRate);
        return Math.Max(0, (int)damage);
    }

    /// <summary>What somebody loses in a second to a player who only strikes at him, or shoots, with one of his weapons.</summary>
    public static double Pace(LocalServer server, Player player, CSVWeapon weapon, in FightValues defender)
    {
        var tables = server.Tables;
        var role = player.Get<RoleState>().Type;
        var force = new FightValues((tables.Role(role)?.iBaseDamage ?? 0) + weapon.iDamage, 0, 0, 0);
        var damage = 0d;
        var time = 0d;
        foreach (var step in tables.CSVSkillMain.Find(row => row.iSkillID == SkillOf(tables, role, weapon))?.iListSubSkills ?? [])
        {
            damage += Damage(server, force, defender, step) * tables.BulletsOf(step).Sum(static bullet => bullet.sRotationRange.Split('#').Length);
            time += tables.Skill(step)?.fSkillTotalTime ?? 0;
        }

        return time > 0 ? damage / time : 0;
    }

    /// <summary>
    /// The hit points that withstand a player for so many seconds of blows or shots. The weapon in his hand counts for one half, and the best
    /// that he has on him for the other.
    /// </summary>
    public static int Vigour(LocalServer server, Player player, CSVMonsterGenerator kind, int seconds)
    {
        var foe = Of(server.Tables, kind);
        var own = player.Get<Belongings>();
        var held = WeaponOf(server.Tables, player) is { } weapon ? Pace(server, player, weapon, foe) : 0;
        var best = own.Worn.Values.Concat(own.Belt).Concat(own.Pocket).Concat(own.ExtraBag)
            .Select(item => server.Tables.Weapon(item.itemId)).OfType<CSVWeapon>()
            .Select(other => Pace(server, player, other, foe)).DefaultIfEmpty().Max();
        return (int)(seconds * (held + best) / 2);
    }

    /// <summary>What a stranger wears and holds.</summary>
    public static IEnumerable<int> ThingsOf(CSVBattleNPCGenerator row) =>
        row.sWearEquips.Split(';').Where(text => Numbers.TryInt(text, out _)).Select(Numbers.ToInt);

    static int? SkillIn(List<string>? pairs, int role) =>
        pairs?.Select(text => ConfigText.ToV2(text)).FirstOrDefault(pair => (int)pair.X == role).Y is { } skill and > 0 ? (int)skill : null;

    static FightValues OfStranger(TableSet tables, CSVBattleNPCGenerator row)
    {
        var role = tables.Role(row.iRoleType) ?? new CSVCharacter();
        var worn = ThingsOf(row).ToList();
        return new FightValues(
            role.iBaseDamage + worn.Sum(id => tables.Weapon(id)?.iDamage ?? 0),
            role.iBaseArmor + worn.Sum(id => tables.Equipment(id)?.iArmor ?? 0),
            0,
            0);
    }

    static FightValues Read(Dictionary<int, float> values) => new(
        values.GetValueOrDefault((int)EAttrType.Atk),
        values.GetValueOrDefault((int)EAttrType.Def),
        values.GetValueOrDefault((int)EAttrType.InfectAtk),
        values.GetValueOrDefault((int)EAttrType.InfectDef));
}
