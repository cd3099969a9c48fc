using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Counts what the heroes of the team deal, heal and suffer, and lets them help the player up.</summary>
sealed class HeroFights : Feature
{
    /// <summary>The kinds of bullets that are meant for a friend, the caster and the player.</summary>
    static readonly int[] kindBullets = [1, 4, 5];

    /// <summary>A skill of a hero has hit.</summary>
    public void Strike(Player player, Field field, C2SDungeonFightAction request)
    {
        var tables = Server.Tables;
        var skillId = request.skillId;
        if (InTeam(player, request.opFighter.dataid) is not { } hero || !tables.HasStep(tables.Skills(hero), skillId))
            return;

        var blow = Server.Feature<Blows>().Of(player, FighterKind.Hero, hero.Serial, skillId);
        blow.Report(Server, skillId, PauseAfter(skillId));
        var bullet = tables.BulletOf(skillId, request.bulletId) ?? new();
        var effects = Server.Feature<LastingEffects>();
        var aftermath = new UnitDamage(Server, player, field) { Looks = (skillId, bullet.iBulletID) };
        foreach (var hit in request.hits.Where(hit => hit.fighter is not null))
        {
            if (kindBullets.Contains(bullet.iBulletType))
            {
                if (Help(player, hit.fighter, blow, skillId, bullet.iBulletID) is { } patient)
                    effects.Add(player, hit.fighter.dungeonFighterType, patient, bullet);
            }
            else if (hit.fighter.dungeonFighterType == FighterKind.Unit && field.FindAlive(hit.fighter.dataid) is { } unit
                && UnitKind.IsFighter(unit.resType) && blow.Lands(unit.resId, bullet.iBulletID))
            {
                var damage = Fighters.Damage(Server, tables.Strength(hero), Fighters.Of(Server, unit), skillId);
                aftermath.Strike(unit, bullet.iSkipDamage > 0 ? 0 : damage, hit.pos);
                if (unit.resHp > 0)
                    effects.Add(player, FighterKind.Unit, unit.resId, bullet);
            }
        }

        if (aftermath.IsEmpty)
            return;

        Server.Feature<HomeCompany>().ShowHeroBlow(player, hero, aftermath.FirstStruck, skillId);
        aftermath.Tell();
    }

    /// <summary>The force of a hit on a stranger's dog, of which only the skill is told. Null unless a hero of the team dealt it.</summary>
    public FightValues? StrikeDog(Player player, int skillId, long kennel)
    {
        var tables = Server.Tables;
        foreach (var hero in player.Get<Roster>().Team.Where(hero => tables.HasStep(tables.Skills(hero), skillId)))
        {
            var blow = Server.Feature<Blows>().Of(player, FighterKind.Hero, hero.Serial, skillId);
            blow.Report(Server, skillId, PauseAfter(skillId));
            if (blow.Lands(kennel))
                return tables.Strength(hero);
        }

        return null;
    }

    /// <summary>Somebody of the map has hit a hero.</summary>
    public void Suffer(Player player, ProtoMapResource attacker, int skillId, long heroSerial)
    {
        if (InTeam(player, heroSerial) is not null && new Wounds(Server, player).Lands(attacker, skillId, heroSerial))
            Suffer(player, Fighters.Of(Server, attacker), skillId, heroSerial);
    }

    /// <summary>A blow that counts has hit a hero.</summary>
    public void Suffer(Player player, FightValues attacker, int skillId, long heroSerial)
    {
        if (InTeam(player, heroSerial) is { } hero)
            Hurt(player, heroSerial, Fighters.Damage(Server, attacker, Server.Tables.Strength(hero), skillId));
    }

    /// <summary>Below 0 it heals. A hero who has no hit points left goes home.</summary>
    public void Hurt(Player player, long heroSerial, int damage)
    {
        if (InTeam(player, heroSerial) is not { } hero)
            return;

        var most = Server.Tables.MostHealth(hero);
        hero.Wounds = Math.Clamp(hero.Wounds + damage, 0, most);
        player.Send(new ProtoUpdateHpResponse { addHp = -damage, curHp = most - hero.Wounds, attackHeroId = heroSerial });
        if (hero.Wounds < most)
            return;

        hero.Energy = Math.Max(0, hero.Energy - (int)Server.Tables.RowOf(hero).fInjuryStaminaDeduction);
        Server.Feature<HeroTeam>().CarryHome(player, hero);
    }

    protected override void Listen()
    {
        OnLogic<C2SHeroTreat>(Rescue);
        OnWord("hurtHero", (player, words) => Hurt(player, new Hero { Id = words.Int(0) }.Serial, words.Int(1)));
    }

    static Hero? InTeam(Player player, long serial) =>
        player.Get<Roster>().Find(serial) is { State: HeroState.HERO_TEAM } hero ? hero : null;

    float PauseAfter(int skillId) => Server.Tables.CSVSkillMain.Find(row => row.iListSubSkills.Contains(skillId))?.fCoolTime ?? 0;

    /// <summary>Answers the serial of whom it has helped; null for nobody.</summary>
    long? Help(Player player, ProtoDungeonFighter patient, Blow blow, int skillId, int bulletId)
    {
        var health = Server.Tables.Skill(skillId)?.iDamageAdd ?? 0;
        if (patient.dungeonFighterType == FighterKind.Player && player.IsUp() && blow.Lands(player.Id, bulletId))
        {
            new Vitals(Server, player).AddHealth(health);
            return player.Id;
        }

        if (patient.dungeonFighterType != FighterKind.Hero || InTeam(player, patient.dataid) is null || !blow.Lands(patient.dataid, bulletId))
            return null;

        Hurt(player, patient.dataid, -health);
        return patient.dataid;
    }

    /// <summary>Heroes don't go where other players are, and help nobody up who has died.</summary>
    void Rescue(Player player, C2SHeroTreat request)
    {
        if (request.targetId == 0 && InTeam(player, request.srcId) is not null && player.Get<LocationState>().Shared == 0
            && !player.IsUp() && !player.Get<DeathState>().IsDead)
            Deaths.HelpUp(Server, player);
        else
            Server.Feature<Heroes>().TellAll(player);
    }
}
