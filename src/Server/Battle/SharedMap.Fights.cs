/*
 * Settles blows on a shared map and tells everybody there how they ended. A player's report enters
 * through Hit, which checks him and his skill, sends each target to one of the two Hurt overloads
 * and broadcasts what they return through TellHit. The report names only skill, bullet and
 * targets; the damage is reckoned here. A monster's health is changed directly, a player's by
 * Wounds, so Result reads the latter back from VitalState. Result and TellHit also serve the blows
 * of monsters.
 */
using Game.ServerCore.pb;
using Rules;

namespace Server;

partial class SharedMap
{
    const int EverybodyFights = 1;
    const int NearDeathSeconds = 30;

    /// <summary>Counts what a player says that he has hit. Only what his skill reaches is hurt.</summary>
    public void Hit(SharedPlayer fighter, C2SUdpHitTarget request)
    {
        var player = fighter.Player;
        var weapon = Fighters.WeaponOf(server.Tables, player);
        // The reported id is a sub-skill, so the main skill is sought whose list contains it; that
        // one's fMaxRange bounds the reach for each target.
        if (request.opfighter?.dataid != player.Id || !player.IsUp()
            || !Fighters.Knows(server, player, weapon, request.skillid)
            || server.Tables.CSVSkillMain.Find(row => row.iListSubSkills.Contains(request.skillid)) is not { } skill)
            return;

        var blow = server.Feature<Blows>().Of(player);
        blow.Report(server, request.skillid);
        // Read before the loop asks Lands, so that the weapon wears by the first report of a blow
        // that hits, not again by later ones.
        var isFirst = !blow.HasLanded;
        var results = new List<ActionResult>();
        foreach (var id in request.aimfighter.Select(aim => aim.fighter?.dataid ?? 0))
        {
            // Lands is asked last, so a target that is dead or out of reach never gets that far. A
            // missing fighter counts as id 0.
            if (monsters.Find(monster => monster.Serial == id && monster.Health > 0) is { } monster
                && IsNear(fighter, monster.Place, skill.fMaxRange) && blow.Lands(id))
                results.Add(Hurt(player, monster, request.skillid));
            else if (IsWild && players.Find(other => other.Player.Id == id) is { } enemy && enemy != fighter
                && enemy.Player.IsUp() && IsNear(fighter, enemy.Place, skill.fMaxRange) && blow.Lands(id))
                results.Add(Hurt(player, enemy, request.skillid, weapon?.iWeaponID ?? 0));
        }

        if (results.Count == 0)
            return;

        TellHit(new FighterInfo { fightertype = PlayerKind, dataid = player.Id }, request.skillid, request.bulletid, [.. results]);
        var wear = new Wear(server, player);
        if (isFirst && wear.Tool(0) is { } held)
            wear.Use(held, weapon?.fAttackTimesPerDurability ?? 0);
    }

    /// <summary>On some maps players are fair game.</summary>
    bool IsWild => server.Tables.CSVSyncMap.Find(row => row.iMapID == map.iMapID)?.iMapType == EverybodyFights;

    ActionResult Hurt(Player player, SharedMonster monster, int skill)
    {
        // Health stops at 0, but the answer carries the whole damage: 25 against 10 left gives
        // damage -25 and hp 0.
        var damage = Fighters.Damage(server, Fighters.Of(server, player), Fighters.Of(server.Tables, monster.Kind), skill);
        monster.Health = Math.Max(0, monster.Health - damage);
        // A hunting monster sees as far as fChaseRange, so one that is hit from beyond its
        // eyesight can still find its attacker in Live.
        monster.IsHunting = true;
        if (monster.Health == 0)
        {
            // The dead monster stays in the list with health 0 until Live replaces it at this
            // time.
            monster.ReturnTime = Now + monster.Kind.iRefreshTime * (long)Second;
            Scatter(server.Draw(monster.Kind.iListDropId), monster.Place);
            player.AddExperience(server, monster.Kind.iAddExp);
            server.Raise(new Killed(player, monster.Kind.iID));
        }

        return new ActionResult
        {
            fighterinfo = new FighterInfo { fightertype = MonsterKind, dataid = monster.Serial },
            skillid = skill,
            damage = -damage,
            hp = monster.Health,
            hitAct = true,
        };
    }

    ActionResult Hurt(Player player, SharedPlayer enemy, int skill, int weapon)
    {
        // Wounds reports no damage here, so the health before the blow must be read first.
        var before = enemy.Player.Get<VitalState>().Health;
        new Wounds(server, enemy.Player).Suffer(Fighters.Of(server, player), skill);
        var result = Result(enemy, before);
        if (result.hp == 0)
            Tell(new S2CDefeatInfoReminder { name1 = player.Get<RoleState>().Name, name2 = enemy.Player.Get<RoleState>().Name, id = weapon });
        // Only the blow that takes the last health counts as a kill; 0 stands where a monster's
        // kind would.
        if (result.hp == 0 && before > 0)
            server.Raise(new Killed(player, 0));
        return result;
    }

    /// <summary>
    /// A fall from 80 to 55 gives damage -25 and hitAct true; unchanged health gives 0 and false.
    /// While he has health left, deathTime is -1. TellHit fills in the skill and the bullet.
    /// </summary>
    ActionResult Result(SharedPlayer hit, int healthBefore)
    {
        var vitals = hit.Player.Get<VitalState>();
        return new ActionResult
        {
            fighterinfo = new FighterInfo { fightertype = PlayerKind, dataid = hit.Player.Id },
            damage = vitals.Health - healthBefore,
            hp = vitals.Health,
            deathTime = vitals.Health == 0 ? Now + NearDeathSeconds * (long)Second : -1,
            hitAct = vitals.Health < healthBefore,
            infect = vitals.Infection,
        };
    }

    void TellHit(FighterInfo attacker, int skill, int bullet, params ActionResult[] results)
    {
        var answer = new S2CUdpFightActionResult { opfighter = attacker, realskillid = skill, bulletid = bullet };
        foreach (var result in results)
        {
            // Targets and results are added in pairs, so both lists keep the same order.
            result.skillid = skill;
            result.bulletId = bullet;
            answer.hittargets.Add(result.fighterinfo);
            answer.results.Add(result);
        }

        Tell(answer);
    }
}
