using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>Counts the hits of players and of those who stand on their maps.</summary>
sealed class FieldFights : Feature
{
    const int DamageOverTime = 200;
    const int Poison = 201;
    const int MeantForFriends = 1;

    /// <summary>Seconds between two losses to one buff.</summary>
    const float BurnPause = 1;

    protected override void Listen()
    {
        OnLogic<C2SDungeonFightAction>(Fight);
        OnLogic<ProtoBuffAttackedPlayerRequest>(Burn);
    }

    void Fight(Player player, C2SDungeonFightAction request)
    {
        if (request.opFighter is not { dungeonFighterType: var kind, dataid: var serial })
            return;

        var field = Server.Feature<HomeCompany>().FieldAround(player);
        if (kind == FighterKind.Friend && field?.FindAlive(serial) is { resType: UnitKind.Friend } person)
        {
            Server.Feature<MapEvents>().Strike(player, field, person, request);
            return;
        }

        if (kind == FighterKind.Friend)
        {
            Server.Feature<RaidFights>().BiteHeroes(player, request);
            return;
        }

        if (field is null)
            return;

        // Heroes fight on while the player is down.
        if (kind == FighterKind.Hero)
            Server.Feature<HeroFights>().Strike(player, field, request);
        else if (kind == FighterKind.Player && player.IsUp())
            Strike(player, field, request);
        else if (kind == FighterKind.Vehicle && player.IsUp())
            Server.Feature<Driving>().Strike(player, field, request);
        else if (kind == FighterKind.Unit && field.Find(serial) is { } unit)
            Suffer(player, field, unit, request);
    }

    void Suffer(Player player, Field field, ProtoMapResource attacker, C2SDungeonFightAction request)
    {
        foreach (var hit in request.hits)
        {
            if (hit.fighter?.dungeonFighterType == FighterKind.Player)
                new Wounds(Server, player).Suffer(field, attacker, request.skillId, hit.pos);
            else if (hit.fighter?.dungeonFighterType == FighterKind.Hero)
                Server.Feature<HeroFights>().Suffer(player, attacker, request.skillId, hit.fighter.dataid);
            else if (hit.fighter?.dungeonFighterType == FighterKind.Friend)
                Server.Feature<MapEvents>().Harm(player, attacker, request.skillId, hit.fighter.dataid);
            else if (hit.fighter?.dungeonFighterType == FighterKind.Unit)
                HurtFriend(player, field, attacker, request.skillId, hit);
        }
    }

    /// <summary>Whoever bursts amid his friends does to them what his skill takes from a friend instead of giving it.</summary>
    void HurtFriend(Player player, Field field, ProtoMapResource attacker, int skillId, ProtoDungeonHitFighter hit)
    {
        if (Server.Tables.Skill(skillId) is not { iDamageAdd: < 0 and var harm }
            || !Server.Tables.BulletsOf(skillId).Exists(static bullet => bullet.iBulletType == MeantForFriends)
            || field.FindAlive(hit.fighter.dataid) is not { } friend || !UnitKind.IsFighter(friend.resType)
            || !new Wounds(Server, player).Lands(attacker, skillId, friend.resId))
            return;

        var aftermath = new UnitDamage(Server, player, field);
        aftermath.Strike(friend, -harm, hit.pos);
        aftermath.Tell();
    }

    void Strike(Player player, Field field, C2SDungeonFightAction request)
    {
        var wear = new Wear(Server, player);
        var tool = wear.Tool(request.weaponItemSrl);
        var weapon = tool is null ? null : Server.Tables.Weapon(tool.itemId);
        if (request.weaponItemSrl != 0 && weapon is null)
            return;

        var blow = Server.Feature<Blows>().Of(player);

        // A tool works from the pocket, but only the hand fights. Pellets fly on when their gun has broken.
        var isArmed = tool == wear.Tool(0) && Fighters.Knows(Server, player, weapon, request.skillId);
        if (!(request.isLife || isArmed || blow.IsInFlight(Server, request.skillId)))
            return;

        blow.Report(Server, request.isLife ? Fighters.WorkOf(Server, player, weapon, request.skillId) : request.skillId);
        var bullet = Server.Tables.BulletOf(request.skillId, request.bulletId);
        var isFirst = !blow.HasLanded;
        if (isFirst)
            blow.Force = Fighters.Of(Server, player);
        var aftermath = new UnitDamage(Server, player, field) { Looks = (request.skillId, request.bulletId) };
        var wearing = 0f;
        foreach (var hit in request.hits)
        {
            if (hit.fighter is not { dungeonFighterType: FighterKind.Unit } target || field.FindAlive(target.dataid) is not { } unit
                || (IsPoint(unit) && field.Owner != player))
                continue;

            var effect = IsPoint(unit) ? Gather(unit, weapon) : Hurt(blow.Force, unit, weapon, request);
            if (effect is not var (damage, use) || !blow.Lands(unit.resId, request.bulletId))
                continue;

            aftermath.Strike(unit, bullet is { iSkipDamage: > 0 } ? 0 : damage, hit.pos);
            Server.Feature<MapEvents>().Note(player, field, unit);
            wearing = Math.Max(wearing, use);
            if (bullet is not null && unit.resHp > 0 && UnitKind.IsFighter(unit.resType))
                Server.Feature<LastingEffects>().Add(player, FighterKind.Unit, unit.resId, bullet);
        }

        if (aftermath.IsEmpty)
            return;

        aftermath.Tell();
        if (tool is not null && isFirst)
            wear.Use(tool, wearing);
    }

    static bool IsPoint(ProtoMapResource unit) => unit.resType is UnitKind.Point or UnitKind.Chest;

    /// <summary>What a tool does to a tree or a stone and what that costs it; null when it is the wrong one.</summary>
    (int Damage, float Use)? Gather(ProtoMapResource unit, CSVWeapon? tool) =>
        tool is not null && Server.Tables.Point(unit.resDataId) is { iFunc: PointKind.ByTool } point
        && point.iListUseWeaponId.Contains(tool.iWeaponID)
            ? (tool.iLifeDamage, tool.iPerDurability * point.iDurabilityCoefficient)
            : null;

    (int Damage, float Use)? Hurt(in FightValues force, ProtoMapResource unit, CSVWeapon? weapon, C2SDungeonFightAction request)
    {
        if (request.isLife || !UnitKind.IsFighter(unit.resType))
            return null;

        var damage = Fighters.Damage(Server, force, Fighters.Of(Server, unit), request.skillId);
        var wear = weapon is null || Fighters.IsShove(Server.Tables, request.skillId) ? 0 : weapon.fAttackTimesPerDurability;
        return (request.isSneak ? damage * Server.Tables.Global("CrouchingDamageRate", 1) : damage, wear);
    }

    /// <summary>What still burns or is poisoned loses what the buff takes each time.</summary>
    void Burn(Player player, ProtoBuffAttackedPlayerRequest request)
    {
        if (Server.Tables.CSVBuffConfig.Find(row => row.iBuffId == request.buffId) is not { iBuffType: DamageOverTime or Poison } buff
            || !Numbers.TryInt(buff.sBuffParam, out var damage))
            return;

        if (request.attackHeroId != 0)
            Server.Feature<HeroFights>().Hurt(player, request.attackHeroId, damage);
        else if (request.buildSrl != 0)
            Server.Feature<Driving>().Hurt(player, damage);
        else if (request.resId != 0)
            BurnUnit(player, request.resId, buff.iBuffId, damage);
        else if (player.IsUp())
            new Vitals(Server, player).AddHealth(-damage, Wounds.ByFight);
    }

    void BurnUnit(Player player, long serial, int buffId, int damage)
    {
        if (Server.Feature<HomeCompany>().FieldAround(player) is not { } field || field.FindAlive(serial) is not { } unit
            || !UnitKind.IsFighter(unit.resType))
            return;

        var tick = Server.Feature<Blows>().Of(player, FighterKind.Player, unit.resId, buffId);
        tick.Report(Server, 0, BurnPause);
        if (!tick.Lands(unit.resId))
            return;

        var aftermath = new UnitDamage(Server, player, field);
        aftermath.Strike(unit, damage, []);
        aftermath.Tell();
    }
}
