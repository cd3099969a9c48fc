using System.Numerics;

namespace Server;

// A neighbour is a player like any other. Among friends he follows a person, fights and helps; in the wild he minds his own business.
partial class SharedMap
{
    const float NeighbourStep = 0.24f;
    const int NeighbourPause = 2 * Second;

    /// <summary>Metres behind the person; a second neighbour keeps half as much again.</summary>
    const float Behind = 3;

    /// <summary>He takes on monsters so near to the person, and chases an enemy so far.</summary>
    const float Guarded = 8;
    const float ArmsLength = 1.2f;

    /// <summary>He steps out of a blow that takes so many milliseconds to fall, unless he is striking himself.</summary>
    const int SlowBlow = 800;

    float sinceNeighbourStep;

    /// <summary>Lets a neighbour come beside the people, unless he is here, or has fallen here among friends.</summary>
    /// <param name="neighbour">Who comes.</param>
    /// <param name="leader">Whom he follows while that person is here; else he follows the first.</param>
    public SharedPlayer? Bring(Player neighbour, Player? leader = null)
    {
        if (Find(neighbour) is not null || (!IsWild && Visitors.Contains(neighbour)) || People.FirstOrDefault() is not { } person)
            return null;

        var newcomer = Add(neighbour, Around(person.Place, Behind));
        newcomer.Leader = leader?.Id ?? 0;
        return newcomer;
    }

    void LeadNeighbours(float seconds)
    {
        if ((sinceNeighbourStep += seconds) < NeighbourStep)
            return;

        var gap = Behind;
        for (var index = 0; index < players.Count; index++)
        {
            if (players[index] is not { IsNeighbour: true } neighbour)
                continue;

            if (neighbour.IsUp && Now >= neighbour.EnduresUntil && ThreatTo(neighbour) is { } monster)
                StepBack(neighbour, monster, sinceNeighbourStep);
            else if (neighbour.IsUp && Now >= neighbour.BusyUntil)
                Lead(neighbour, gap, sinceNeighbourStep);
            else if (neighbour.IsWalking || !neighbour.IsUp)
                Stand(neighbour);
            gap += Behind / 2;
        }

        sinceNeighbourStep = 0;
    }

    void Lead(SharedPlayer neighbour, float gap, float seconds)
    {
        var person = Find(neighbour.Leader) ?? People.First();
        if (neighbour.Rescue.Player != 0)
        {
            Rescue(neighbour, neighbour.Rescue.Player, Success);
        }
        else if (!IsWild && neighbour.Kits > 0 && neighbour.Health < neighbour.MostHealth * Recovery)
        {
            neighbour.Kits--;
            TellHealth(neighbour, neighbour.MostHealth);
        }
        else if (!IsWild && players.Find(other => !other.IsUp) is { } fallen)
        {
            if (Approach(neighbour, fallen.Place, ArmsLength, seconds))
                Help(neighbour, fallen);
        }
        else if (FoeOf(neighbour, person) is { } foe)
        {
            Fight(neighbour, foe, seconds);
        }
        else if (!IsWild)
        {
            Approach(neighbour, person.Place, gap, seconds);
        }
        else if (chests.Count > 0 && (Approach(neighbour, chests[neighbour.Errand].pos, Behind, seconds) || !neighbour.IsWalking))
        {
            neighbour.Errand = server.Dice.Next(chests.Count);
            neighbour.BusyUntil = Now + 2 * NeighbourPause;
        }
    }

    SharedMonster? ThreatTo(SharedPlayer neighbour) => monsters.Find(monster =>
        monster.Swing is { Attack: { WindUp: >= SlowBlow, Bullet.iSkipDamage: 0 } attack } && attack.Covers(monster, neighbour.Place));

    void StepBack(SharedPlayer neighbour, SharedMonster monster, float seconds)
    {
        neighbour.Way.Clear();
        neighbour.Face(2 * neighbour.Place - monster.Place);
        neighbour.Place = Ground.Slide(neighbour.Place, neighbour.Direction, neighbour.Speed * seconds);
        neighbour.IsWalking = true;
        neighbour.BusyUntil = Math.Max(neighbour.BusyUntil, monster.Swing!.Value.Time);
        Tell(MoveOf(neighbour, Now));
    }

    SharedUnit? FoeOf(SharedPlayer neighbour, SharedPlayer person) => IsWild
        ? neighbour.Enemy is { } enemy && CanBeHurt(enemy) && neighbour.DistanceTo(enemy.Place) <= 2 * Guarded ? enemy : null
        : monsters.Where(monster => monster is { IsUp: true, Enemy: not null } && person.DistanceTo(monster.Place) <= Guarded)
            .MinBy(monster => neighbour.DistanceTo(monster.Place));

    void Fight(SharedPlayer neighbour, SharedUnit foe, float seconds)
    {
        var tables = server.Tables;
        var skillId = Fighters.SkillOf(tables, neighbour.Player.Get<RoleState>().Type, Fighters.WeaponOf(tables, neighbour.Player));
        if (tables.CSVSkillMain.Find(row => row.iSkillID == skillId) is not { iListSubSkills: [var step, ..] } skill
            || !Approach(neighbour, foe.Place, skill.fMaxRange, seconds))
            return;

        ShowSkill(neighbour, step);
        Strike(neighbour, [foe], step, tables.Skill(step)?.iListBullets.FirstOrDefault() ?? 0);
        neighbour.BusyUntil = Now + NeighbourPause;
    }

    void Help(SharedPlayer neighbour, SharedPlayer fallen)
    {
        var skill = RescueSkill(neighbour);
        ShowSkill(neighbour, skill.iSkillID);
        Rescue(neighbour, fallen.Player.Id, Start);
        neighbour.BusyUntil = Now + (long)(skill.fSkillTotalTime * Second);
    }

    /// <summary>Takes a step towards a goal. Answers true when he stands within reach of it already.</summary>
    bool Approach(SharedPlayer neighbour, Vector3 goal, float reach, float seconds)
    {
        var isThere = neighbour.DistanceTo(goal) <= reach;
        if (!isThere && (neighbour.Way.Count == 0 || Vector3.Distance(neighbour.Goal, goal) >= Stale))
            Route(neighbour, goal, reach * CloseUp);
        if (isThere || neighbour.Way.Count == 0)
        {
            neighbour.Face(goal);
            Stand(neighbour);
            return isThere;
        }

        neighbour.Advance(neighbour.Speed * seconds);
        neighbour.IsWalking = true;
        Tell(MoveOf(neighbour, Now));
        return false;
    }

    void Stand(SharedPlayer neighbour)
    {
        if (neighbour.IsWalking || neighbour.IsAdrift)
            Tell(StopOf(neighbour));
        neighbour.IsWalking = neighbour.IsAdrift = false;
        neighbour.Way.Clear();
    }
}
