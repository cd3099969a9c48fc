using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>What the tables make of a hero and his stars.</summary>
static class HeroRows
{
    /// <summary>The share of his attack that a hero without energy has.</summary>
    const float WornOut = 0.7f;

    /// <summary>Heroes swing their weapons as this role does.</summary>
    const int Role = 1;

    public static CSVHeroInfo? HeroRow(this TableSet tables, int id) => tables.CSVHeroInfo.Find(row => row.iID == id);

    public static CSVHeroInfo RowOf(this TableSet tables, Hero hero) => tables.HeroRow(hero.Id) ?? new();

    public static int MostHealth(this TableSet tables, Hero hero) => tables.RowOf(hero).iListhp.ElementAtOrDefault(hero.Stars);

    public static int MostEnergy(this TableSet tables, Hero hero) => tables.RowOf(hero).iListStaminaPerStar.ElementAtOrDefault(hero.Stars);

    /// <summary>How good he is at a bench.</summary>
    public static int Ability(this TableSet tables, Hero hero) => tables.RowOf(hero).iListSkillAbility.ElementAtOrDefault(hero.Stars);

    public static FightValues Strength(this TableSet tables, Hero hero)
    {
        var row = tables.RowOf(hero);
        var attack = MathF.Round(row.iListatk.ElementAtOrDefault(hero.Stars) * (hero.Energy > 0 ? 1 : WornOut));
        return new FightValues(attack, row.iListdef.ElementAtOrDefault(hero.Stars), 0, 0);
    }

    /// <summary>What his stars have taught him and, last, the ordinary attack of his weapon.</summary>
    public static List<int> Skills(this TableSet tables, Hero hero)
    {
        var row = tables.RowOf(hero);
        var own = row.sRealCharacterSkills.Split('#', StringSplitOptions.RemoveEmptyEntries).Zip(row.iListUICharacterSkillsStar);
        return
        [
            .. own.Where(skill => skill.Second <= hero.Stars).Select(skill => Numbers.ToInt(skill.First)),
            Fighters.SkillOf(tables, Role, tables.Weapon(row.iWeaponID)),
        ];
    }

    public static HeroBaseInfo Describe(this TableSet tables, Hero hero)
    {
        var row = tables.RowOf(hero);
        var strength = tables.Strength(hero);
        var info = new HeroBaseInfo
        {
            heroid = hero.Serial,
            heroConId = hero.Id,
            star = hero.Stars,
            actionInfo = hero.Action,
            attr = new(),
            rescueSkill = row.iSaveSkill,
            cdEndTime = hero.ReadyAt,
            leaveTeamTime = hero.LeavesTeamAt,
        };
        info.skill.AddRange(tables.Skills(hero));
        (EAttrType Kind, float Value)[] values =
        [
            (EAttrType.Atk, strength.Attack), (EAttrType.Def, strength.Defence),
            (EAttrType.Speed, row.fBaseMoveSpeed), (EAttrType.RotateSpeed, row.fRotateSpeed),
            (EAttrType.HpMAx, tables.MostHealth(hero)), (EAttrType.Hp, tables.MostHealth(hero) - hero.Wounds),
            (EAttrType.HeroStaminaMax, tables.MostEnergy(hero)), (EAttrType.HeroStamina, hero.Energy),
            (EAttrType.HeroSkillAbility, tables.Ability(hero)),
        ];
        info.attr.attr.AddRange(values.Select(value => new PBAttrValue { type = (int)value.Kind, value = value.Value }));
        return info;
    }
}
