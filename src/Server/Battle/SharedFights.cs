using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>Blows on a shared map: who is hit, what it costs him, and what the others see of it.</summary>
sealed class SharedFights
{
    /// <summary>The type of the buffs that stagger and push.</summary>
    const int KnockBack = 1;

    /// <summary>The part of its usual harm that a neighbour's blow does to somebody great.</summary>
    const int NeighboursShare = 2;

    /// <summary>So many of his blows at least anybody withstands where a clan keeps watch: people have come to fight, and not to look on.</summary>
    const int NeighboursBlows = 3;

    /// <summary>Milliseconds between two hits that make the same unit reel.</summary>
    readonly long reelPause;

    readonly SharedMap map;
    readonly LocalServer server;

    public SharedFights(SharedMap map)
    {
        this.map = map;
        server = map.Server;
        Numbers.TryFloat(server.Tables.CSVGlobalParam.Find(row => row.sKey == "HitActTriggerCD")?.sValue ?? "", out var pause);
        reelPause = (long)(pause * Second);
    }

    long Now => server.Clock.Now;

    /// <summary>
    /// Counts what a player says that he has hit. Only what his skill reaches is hurt, and only as often as it can strike.
    /// </summary>
    public void Hit(SharedPlayer fighter, C2SUdpHitTarget request)
    {
        var player = fighter.Player;
        var weapon = Fighters.WeaponOf(server.Tables, player);
        if (request.opfighter?.dataid != player.Id || !fighter.IsUp
            || map.Ground.IsSafe(fighter.Place) || !Fighters.Knows(server, player, weapon, request.skillid)
            || server.Tables.CSVSkillMain.Find(row => row.iListSubSkills.Contains(request.skillid)) is not { } skill)
            return;

        var blow = server.Feature<Blows>().Of(player);
        map.NoteDeed(fighter);
        blow.Report(server, request.skillid);
        var isFirst = !blow.HasLanded;
        TellOfProtection(fighter, request);
        var victims = request.aimfighter.Select(aim => Find(aim.fighter?.dataid ?? 0)).OfType<SharedUnit>()
            .Where(unit => IsFairGame(fighter, unit) && fighter.IsNear(unit.Place, skill.fMaxRange)
                && blow.Lands(unit.Fighter.dataid, request.bulletid));
        if (server.Tables.BulletOf(request.skillid, request.bulletid) is { iSkipDamage: > 0 } flames)
        {
            Ignite(fighter, victims.OfType<SharedMonster>(), flames);
            return;
        }

        if (!Strike(fighter, victims, request.skillid, request.bulletid))
            return;

        fighter.LastBlow = Now;
        var wear = new Wear(server, player);
        if (isFirst && wear.Tool(0) is { } held)
            wear.Use(held, weapon?.fAttackTimesPerDurability ?? 0);
    }

    /// <summary>Shows the others what a player does with his hands, if it is something that he can do.</summary>
    public void Cast(SharedPlayer caster, int skill, Dir? direction)
    {
        if (caster.IsUp && Fighters.CanDo(server.Tables, caster.Player, skill) && map.Move(caster, caster.Place, direction))
            ShowSkill(caster, skill, caster.Player);
    }

    public void ShowSkill(SharedUnit caster, int skill, Player? except = null)
    {
        caster.EnduresUntil = Now + (long)((server.Tables.Skill(skill)?.fCtrlLimitTime ?? 0) * Second);
        var news = new S2CUdpBroadcastUseSkill { fighter = caster.Fighter, skillid = skill, useSkillMill = Now };
        news.pos = caster.Place;
        news.dir = caster.Direction;
        map.Tell(news, except);
    }

    /// <summary>Nobody is hurt on safe ground, unless he has just struck another player.</summary>
    public bool CanBeHurt(SharedUnit unit)
    {
        var player = unit as SharedPlayer;
        var isSheltered = map.Ground.IsSafe(unit.Place) && Now >= (player?.ExposedUntil ?? 0);
        return unit.IsUp && !isSheltered && Now >= (player?.ProtectedUntil ?? 0);
    }

    /// <summary>Somebody is after him, or has just struck him.</summary>
    public bool IsHunted(SharedPlayer person) => person.Enemy is SharedPlayer { IsUp: true } striker && Now < striker.ExposedUntil
        || map.Monsters.All.Any(monster => monster.IsUp && monster.Enemy == person);

    /// <summary>Answers whether anybody was hit.</summary>
    public bool Strike(SharedUnit attacker, IEnumerable<SharedUnit> victims, int skill, int bullet)
    {
        var strength = attacker is SharedPlayer player
            ? Fighters.Of(server, player.Player)
            : Fighters.Of(server.Tables, ((SharedMonster)attacker).Kind);
        var answer = new S2CUdpFightActionResult { opfighter = attacker.Fighter, realskillid = skill, bulletid = bullet };
        foreach (var victim in victims)
        {
            victim.Answer(attacker, Now);
            var result = victim is SharedMonster monster
                ? Strike(monster, (SharedPlayer)attacker, strength, skill)
                : Hurt((SharedPlayer)victim, attacker, strength, skill);
            result.skillid = skill;
            result.bulletId = bullet;
            result.hitAct = Reel(victim, attacker, bullet);
            answer.hittargets.Add(victim.Fighter);
            answer.results.Add(result);
        }

        if (answer.results.Count > 0)
            map.Tell(answer);
        return answer.results.Count > 0;
    }

    /// <summary>Takes what a burning monster loses each second, and puts the fire out in time.</summary>
    public void Burn(SharedMonster monster)
    {
        if (monster.Fire is not { } fire || Now < fire.Next)
            return;

        monster.Fire = monster.IsUp && fire.Next < fire.End ? fire with { Next = fire.Next + Second } : null;
        if (monster.Fire is null)
        {
            map.Tell(new S2CMonsterPlayerBuffChange { fighterinfo = monster.Fighter });
            return;
        }

        var answer = new S2CUdpFightActionResult { opfighter = fire.Lighter.Fighter };
        answer.hittargets.Add(monster.Fighter);
        answer.results.Add(Hurt(monster, fire.Lighter, fire.Harm));
        map.Tell(answer);
    }

    /// <summary>The player himself has heard of it on his own link.</summary>
    public void TellHealth(SharedPlayer player, int health) => map.Tell(player.DescribeHealth(server, health), player.Player);

    /// <summary>A monster, or on some maps another player.</summary>
    SharedUnit? Find(long id)
    {
        if (map.Monsters.All.FirstOrDefault(monster => monster.Serial == id) is { } monster)
            return monster;

        return map.IsWild ? map.Find(id) : null;
    }

    bool IsFairGame(SharedPlayer fighter, SharedUnit unit) =>
        unit != fighter && CanBeHurt(unit) && (unit is not SharedPlayer other || !map.AreAtPeace(fighter, other));

    /// <summary>Whoever shoots at a newcomer in vain hears why, and not at each shot.</summary>
    void TellOfProtection(SharedPlayer fighter, C2SUdpHitTarget request)
    {
        if (Now < fighter.NextHint || request.aimfighter.Select(aim => Find(aim.fighter?.dataid ?? 0)).OfType<SharedPlayer>()
                .FirstOrDefault(aim => aim.IsUp && Now < aim.ProtectedUntil && !map.AreAtPeace(fighter, aim)) is not { } newcomer)
            return;

        fighter.NextHint = newcomer.ProtectedUntil;
        fighter.Player.Remark("txt_server_protected", newcomer.Player.Name);
    }

    void Ignite(SharedPlayer fighter, IEnumerable<SharedMonster> victims, CSVEvtBullet flames)
    {
        if (server.Tables.CSVBuffConfig.Find(row => flames.iListAddBuff.Contains(row.iBuffId)) is not { } buff
            || !Numbers.TryInt(buff.sBuffParam, out var harm))
            return;

        foreach (var monster in victims)
        {
            monster.Fire = new MonsterFire(fighter, harm, Now + Second, Now + buff.iTime);
            var news = new S2CMonsterPlayerBuffChange { fighterinfo = monster.Fighter };
            news.buffIds.Add(buff.iBuffId);
            map.Tell(news);
        }
    }

    /// <summary>
    /// Answers whether a hit makes its victim reel, which the clients then play. A person tells by himself where he is pushed to.
    /// </summary>
    bool Reel(SharedUnit victim, SharedUnit attacker, int bulletId)
    {
        var effects = server.Tables.CSVEvtBullet.Find(row => row.iBulletID == bulletId)?.iListAddEffect ?? [];
        if (!victim.IsUp || Now < victim.EnduresUntil || Now < victim.NextReel || victim is SharedMonster { Kind.iArrogance: > 0 }
            || server.Tables.CSVBuffConfig.Find(row => row.iBuffType == KnockBack && effects.Contains(row.iBuffId)) is not { } push)
            return false;

        victim.NextReel = Now + reelPause;
        if (victim is SharedPlayer { IsNeighbour: false })
            return true;

        (victim as SharedMonster)?.NextBlow = null;
        victim.Way.Clear();
        victim.Face(attacker.Place);
        victim.Place = map.Ground.Slide(victim.Place, -victim.Direction, push.fHorizonDistance);
        victim.BusyUntil = Math.Max(victim.BusyUntil, Now + push.iStiffDuraion);
        victim.IsAdrift = true;
        return true;
    }

    /// <summary>Nobody strikes a monster without an answer, however far from its home he stands.</summary>
    ActionResult Strike(SharedMonster monster, SharedPlayer fighter, in FightValues strength, int skill)
    {
        monster.LastHope = Now;
        if (fighter.DistanceTo(monster.Haunt) > monster.Habits.fChaseRange)
            monster.Haunt = monster.Place;
        var damage = Fighters.Damage(server, strength, Fighters.Of(server.Tables, monster.Kind), skill);

        // Neighbours help against somebody great. They don't see him off while a player dresses his wounds.
        if (fighter.IsNeighbour && monster.Kind.IsGreat())
            damage = Math.Max(1, damage / NeighboursShare);
        else if (fighter.IsNeighbour && map.Config.iMapType == SharedMap.OfClan)
            damage = Math.Min(damage, (monster.Kind.iMaxHP + NeighboursBlows - 1) / NeighboursBlows);
        return Hurt(monster, fighter, damage);
    }

    ActionResult Hurt(SharedMonster monster, SharedPlayer fighter, int damage)
    {
        var taken = Math.Min(damage, monster.Health);
        monster.Health -= taken;
        monster.Strikers.Add(fighter.Player);
        if (!monster.IsUp)
        {
            map.Monsters.Halt(monster);
            monster.FallTime = Now;
            monster.Swing = monster.LastAttack is { } last ? (last, fighter, Now + last.WindUp) : null;
            if (!monster.IsCalled)
                map.Loot.Scatter(monster.Kind.iListDropId, fighter, map.Ground.KeepInland(monster.Place));

            // Whoever has helped has seen it off, too.
            foreach (var striker in monster.Strikers.Where(static striker => !striker.IsNeighbour))
            {
                striker.AddExperience(server, monster.Kind.iAddExp);
                server.Raise(new Killed(striker, monster.Kind.iID));
            }
        }

        server.Raise(new SharedMonsterHurt(map, monster, fighter.Player, taken));
        return new ActionResult { fighterinfo = monster.Fighter, damage = -damage, hp = monster.Health };
    }

    ActionResult Hurt(SharedPlayer victim, SharedUnit attacker, in FightValues strength, int skill)
    {
        if (attacker is SharedPlayer striker)
        {
            striker.ExposedUntil = Now + SafeGroundRule.Exposure * Second;
            striker.ProtectedUntil = Now;
        }

        if (!victim.IsNeighbour)
            new Wounds(server, victim.Player).Suffer(strength, skill, (attacker as SharedMonster)?.Kind);
        var damage = victim.IsNeighbour ? Fighters.Damage(server, strength, Fighters.Of(server, victim.Player), skill) : 0;
        var result = victim.Settle(server, Math.Max(0, victim.Health - damage));
        if (victim.IsUp || attacker is not SharedPlayer { Player: var winner } fighter)
            return result;

        var weapon = Fighters.WeaponOf(server.Tables, winner)?.iWeaponID ?? 0;
        map.Tell(new S2CDefeatInfoReminder { name1 = winner.Name, name2 = victim.Player.Name, id = weapon });
        if (!fighter.IsNeighbour)
            server.Raise(new Killed(winner, 0));
        return result;
    }
}
