/*
 * Handles the blows of a raid in both directions, and the picking of locks. The raider's client
 * reports whom a skill has hit; the server finds the raid, checks that tool, skill and target fit,
 * and asks a Blow whether the hit counts before it works out the harm. Damage to walls, opened
 * boxes and broken picks are kept in the Raid, a dog's health in its kennel, and the skill with
 * locks in the player's RaidState.
 */
using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Counts what a raider does to walls, locks and dogs, and what traps and dogs do to him. Only the likeness is harmed.</summary>
sealed class RaidFights : Feature
{
    /// <summary>
    /// A failed try teaches three times as much as a successful one.
    /// </summary>
    const int SkillOfASuccess = 2;
    const int SkillOfAFailure = 6;
    const int MostSkill = 150;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.player.openBoxSkilledNumber = player.Get<RaidState>().LockSkill;

    /// <summary>A guard dog has bitten heroes of the team.</summary>
    public void BiteHeroes(Player player, C2SDungeonFightAction request)
    {
        // The biter's id is the serial of its kennel. A dog that is already beaten bites nobody.
        if (RaidOf(player)?.Find(request.opFighter.dataid) is not { dogHouseFucntion.hp: > Kennel.Beaten } kennel
            || DogOf(kennel) is not { } kind)
            return;

        foreach (var hero in request.hits.Select(hit => hit.fighter).Where(hit => hit?.dungeonFighterType == FighterKind.Hero))
        {
            // Each hero is put to Bite by his own id, so one who doesn't count leaves the others
            // to be bitten.
            if (Bite(player, kennel.buildSrl, kind, request.skillId, hero.dataid) is { } force)
                Server.Feature<HeroFights>().Suffer(player, force, request.skillId, hero.dataid);
        }
    }

    protected override void Listen()
    {
        OnLogic<AttackRobberyPlyaerHomeBuildingRequest>(Strike);
        OnLogic<RobberPlayerHomeInjuredRequest>(Suffer);
        OnLogic<OpenNpcPlayerHomeBoxRequest>((player, request) => Pick(player, request.buildSrl));
    }

    /// <summary>
    /// Null for a player who is down as well as for one without a raid, so neither can strike, be
    /// hurt or pick a lock here.
    /// </summary>
    Raid? RaidOf(Player player) => player.IsUp() ? Server.Feature<Raids>().Of(player) : null;

    /// <summary>
    /// Goes from the building's id to its row among the dog houses and from there to the monster.
    /// Callers take null as having no dog.
    /// </summary>
    CSVMonsterGenerator? DogOf(ProtoHomeBuilding kennel) =>
        Server.Tables.Monster(Server.Tables.CSVDogHouse.Find(row => row.iBuildID == kennel.buildId)?.iMonsterID ?? 0);

    /// <summary>
    /// Sorts a reported hit by who can have dealt it: work on walls, the player's weapon on dogs,
    /// or else his company. Only the first two wear the tool.
    /// </summary>
    void Strike(Player player, AttackRobberyPlyaerHomeBuildingRequest request)
    {
        if (RaidOf(player) is not { } raid)
            return;

        var wear = new Wear(Server, player);
        var tool = wear.Tool(request.weaponItemSrl);
        var weapon = tool is null ? null : Server.Tables.Weapon(tool.itemId);
        // A fighting blow is the player's own only if the named weapon is the one that Tool(0)
        // gives and it knows the skill. Otherwise only the first building named is looked at, as
        // the target of a hero or vehicle.
        if (!request.isLife && (tool != wear.Tool(0) || !Fighters.Knows(Server, player, weapon, request.skillId)))
        {
            StrikeByCompany(player, raid.Find(request.buildSrl.FirstOrDefault()), request.skillId);
            return;
        }

        var blow = Server.Feature<Blows>().Of(player);
        var answer = new AttackRobberyPlyaerHomeBuildingResponse();
        blow.Report(Server, request.isLife ? Fighters.WorkOf(Server, player, weapon, request.skillId) : request.skillId);
        // Read before the targets are struck, since Lands is called there. Further hits reported
        // for the same blow then do their damage without wearing the tool again.
        var isFirst = !blow.HasLanded;
        // Serials that the raid doesn't know drop out. The list must be complete before the loop,
        // because Break removes fallen walls from the raid's buildings.
        var aims = request.buildSrl.Select(raid.Find).OfType<ProtoHomeBuilding>().ToList();
        var wearing = request.isLife
            ? StrikeWalls(player, raid, aims, weapon, blow, answer.attackResInfos)
            : StrikeDogs(player, aims, weapon, blow, request.skillId, answer.attackResInfos);
        if (answer.attackResInfos.Count == 0)
            return;

        player.Send(answer);
        if (tool is not null && isFirst)
            wear.Use(tool, wearing);
    }

    /// <summary>Answers how much the tool wears.</summary>
    float StrikeWalls(
        Player player, Raid raid, List<ProtoHomeBuilding> aims, CSVWeapon? tool, Blow blow, List<AttackResInfo> results)
    {
        var wearing = 0f;
        foreach (var wall in aims)
        {
            // Lands comes last, so it is asked only about walls that this tool can harm.
            if (tool is null || Server.Tables.Building(wall.buildId) is not { } model || !HomeRules.IsWall(model)
                || !model.iListUseWeaponId.Contains(tool.iWeaponID) || !blow.Lands(wall.buildSrl))
                continue;

            results.Add(new() { resId = wall.buildSrl, resHp = Break(player, raid, wall, model, tool.iLifeDamage) });
            // Set and not summed: a blow that hits several walls wears the tool by what the last
            // of them costs.
            wearing = tool.iPerDurability * model.iDurabilityCoefficient;
        }

        return wearing;
    }

    /// <summary>Answers how much the weapon wears.</summary>
    float StrikeDogs(
        Player player, List<ProtoHomeBuilding> aims, CSVWeapon? weapon, Blow blow, int skillId, List<AttackResInfo> results)
    {
        foreach (var kennel in aims)
        {
            if (kennel.dogHouseFucntion is not null && DogOf(kennel) is { } kind && blow.Lands(kennel.buildSrl))
                results.Add(Hurt(kennel, kind, Fighters.Of(Server, player), skillId));
        }

        // Given even when no dog was hit; Strike has returned by the time it would matter, as
        // there are no results then.
        return weapon?.fAttackTimesPerDurability ?? 0;
    }

    /// <summary>What the player's hand can't have done, a hero of his team or his vehicle did.</summary>
    void StrikeByCompany(Player player, ProtoHomeBuilding? kennel, int skillId)
    {
        if (kennel?.dogHouseFucntion is not { hp: > Kennel.Beaten } || DogOf(kennel) is not { } kind)
            return;

        // The vehicle is asked only when no hero can have struck the blow.
        var blow = Server.Feature<HeroFights>().StrikeDog(player, skillId, kennel.buildSrl)
            ?? Server.Feature<Driving>().StrikeDog(player, skillId, kennel.buildSrl);
        if (blow is { } force)
            player.Send(new AttackRobberyPlyaerHomeBuildingResponse { attackResInfos = { Hurt(kennel, kind, force, skillId) } });
    }

    /// <summary>Answers what is left of the dog.</summary>
    AttackResInfo Hurt(ProtoHomeBuilding kennel, CSVMonsterGenerator kind, in FightValues force, int skillId)
    {
        var dog = kennel.dogHouseFucntion!;
        // Health stops at Kennel.Beaten, the mark by which the other methods know a dog that is
        // out of the fight.
        dog.hp = Math.Max(Kennel.Beaten, dog.hp - Fighters.Damage(Server, force, Fighters.Of(Server.Tables, kind), skillId));
        return new() { resId = kennel.buildSrl, resHp = dog.hp };
    }

    /// <summary>Answers what is left of the wall.</summary>
    int Break(Player player, Raid raid, ProtoHomeBuilding wall, CSVHomeBuildModel model, int damage)
    {
        // Only the damage is stored, and what is left is worked out from the model. With 100
        // health and blows of 30, the wall has 70, 40 and 10 left; the fourth blow makes it -20,
        // so it is removed and 0 is answered.
        raid.Damage[wall.buildSrl] = raid.Damage.GetValueOrDefault(wall.buildSrl) + damage;
        var left = model.iMaxHP - raid.Damage[wall.buildSrl];
        if (left > 0)
            return left;

        raid.Buildings.Remove(wall);
        Server.Raise(new Destroyed(player, model.iBuildID));
        return 0;
    }

    void Suffer(Player player, RobberPlayerHomeInjuredRequest request)
    {
        if (RaidOf(player) is not { } raid || raid.Find(request.buildSrl) is not { } building)
            return;

        // A dog that can still fight is handled here alone, even when its bite doesn't count. Any
        // other building is tried as a trap.
        if (building.dogHouseFucntion is { hp: > Kennel.Beaten } && DogOf(building) is { } kind)
        {
            if (Bite(player, building.buildSrl, kind, request.skillId, player.Id) is { } force)
                new Wounds(Server, player).Suffer(force, request.skillId);
        }
        else if (Defences.SetOff(Server.Tables, raid.Buildings, building) is { } damage)
            Wound(player, building, damage);
    }

    /// <summary>What lay hidden is named, or the raider wouldn't know what has struck him.</summary>
    void Wound(Player player, ProtoHomeBuilding defence, int damage)
    {
        var health = player.Get<VitalState>().Health;
        new Vitals(Server, player).AddHealth(-Defences.HarmTo(Server, player, damage), Wounds.ByFight);
        // The loss is measured, as AddHealth may take less than it was told or nothing at all: a
        // player with 20 health who is dealt 30 has lost at most 20. Without a loss there is no
        // remark.
        var lost = health - player.Get<VitalState>().Health;
        if (lost > 0 && defence.trapFunction is null)
            player.Remark("txt_robhome_trapped", Server.Tables.Item(defence.buildId)?.sItemName ?? "", lost);
    }

    /// <summary>How hard a dog bites in defence of his home is tuned apart from what he does to the late.</summary>
    /// <returns>The force of the bite; null when it doesn't count.</returns>
    FightValues? Bite(Player player, long kennel, CSVMonsterGenerator kind, int skillId, long target)
    {
        // The skill is named by the client, so it must be among those that this kind of dog has.
        if (!Server.Tables.HasStep(Server.Tables.Habits(kind)?.iListSkills ?? [], skillId))
            return null;

        // The blow is looked up by kennel and skill, apart from the player's own blows.
        var blow = Server.Feature<Blows>().Of(player, FighterKind.Friend, kennel, skillId);
        blow.Report(Server, skillId);
        if (!blow.Lands(target))
            return null;

        var dog = Fighters.Of(Server.Tables, kind);
        return dog with { Attack = dog.Attack * Server.Tables.Global("PlunderPetAttackRate", 2) };
    }

    /// <summary>A box that is open costs nothing.</summary>
    void Pick(Player player, long serial)
    {
        if (RaidOf(player) is not { } raid || raid.Find(serial) is not { deptFunction: not null } box
            || Server.Tables.Building(box.buildId) is not { } model)
        {
            player.Tell("txt_server_nothing_there");
            return;
        }

        var raids = Server.Feature<Raids>();
        if (raids.IsLocked(raid, box))
        {
            var bags = new Bags(Server, player);
            // The pick is spent before the try and is gone whether the lock opens or not.
            if (!bags.Take(model.iUnlockerID, 1))
            {
                player.Tell("txt_robhome_lockpic_noitem");
                return;
            }

            // Counted for each box by its serial, so failures at one lock don't loosen another.
            var broken = raid.BrokenPicks.GetValueOrDefault(serial);
            if (TryLock(player, model.iUnlockDifficulty, broken))
                raid.Opened.Add(serial);
            else
                raid.BrokenPicks[serial] = broken + 1;
            bags.Tell();
        }

        // Sent after a failure and for a box that was open already, too; isOpen is asked afresh
        // because the try may have changed it.
        player.Send(new OpenNpcPlayerHomeBoxResponse
        {
            buildSrl = serial,
            isOpen = !raids.IsLocked(raid, box),
            openBoxSkilledNumber = player.Get<RaidState>().LockSkill,
        });
    }

    /// <summary>Each try teaches a little, a failure more, and loosens this lock. Answers whether it has opened.</summary>
    bool TryLock(Player player, int difficulty, int broken)
    {
        var state = player.Get<RaidState>();
        // The throw must be below the grip: with a grip of 30, a 29 opens the lock and a 30
        // doesn't. Math.Max keeps the bound at 1 or more. The skill is read before it grows, so a
        // try doesn't profit from its own lesson.
        var succeeds = Server.Dice.Next(Math.Max(1, difficulty)) < LockRule.Grip(state.LockSkill, broken);
        // Capped at the top: a failure at 147 gives 150, not 153.
        state.LockSkill = Math.Min(MostSkill, state.LockSkill + (succeeds ? SkillOfASuccess : SkillOfAFailure));
        return succeeds;
    }
}
