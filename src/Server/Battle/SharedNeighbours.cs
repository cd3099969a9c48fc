using System.Numerics;

namespace Server;

/// <summary>
/// Leads the neighbours on a shared map. Among friends a neighbour follows a person, fights and helps; in the wild he minds his own
/// business.
/// </summary>
sealed class SharedNeighbours(SharedMap map)
{
    const float StepTime = 0.24f;
    const int Pause = 2 * Second;

    /// <summary>
    /// Between the blows of somebody whom all people have left. He holds the attackers up, and doesn't win in their place.
    /// </summary>
    const int LonelyPause = 12 * Second;

    /// <summary>The same beside people who defend something, and after so long without a blow of theirs they count as gone.</summary>
    const int DefendersPause = 4 * Second, Idle = 8 * Second;

    /// <summary>Metres behind the person; a second neighbour keeps half as much again.</summary>
    public const float Behind = 3;

    /// <summary>He takes on monsters so near to the person, and chases an enemy so far.</summary>
    const float Guarded = 8;

    /// <summary>Somebody from whom all people are further away has been left alone.</summary>
    const float Left = 14;

    const float ArmsLength = 1.2f;

    /// <summary>He steps out of a blow that takes so many milliseconds to fall, unless he is striking himself.</summary>
    const int SlowBlow = 800;

    readonly LocalServer server = map.Server;
    float sinceStep;

    long Now => server.Clock.Now;

    /// <summary>Monsters go for something on this map.</summary>
    bool HasToDefend => map.Monsters.Targets.Count > 0;

    public void Lead(float seconds)
    {
        sinceStep += seconds;
        if (sinceStep < StepTime)
            return;

        var rank = 0;
        for (var index = 0; index < map.Players.Count; index++)
        {
            if (map.Players[index] is not { IsNeighbour: true } neighbour)
                continue;

            if (neighbour.IsUp && Now >= neighbour.EnduresUntil && ThreatTo(neighbour) is { } monster)
                StepBack(neighbour, monster, sinceStep);
            else if (neighbour.IsUp && Now >= neighbour.BusyUntil)
                Act(neighbour, rank, sinceStep);
            else if (neighbour.IsWalking || !neighbour.IsUp)
                Stand(neighbour);
            rank++;
        }

        sinceStep = 0;
    }

    /// <param name="neighbour">A neighbour who is free to act.</param>
    /// <param name="rank">How many neighbours go before him.</param>
    /// <param name="seconds">Since his last step.</param>
    void Act(SharedPlayer neighbour, int rank, float seconds)
    {
        if (neighbour.Rescue.Player != 0)
            map.Rescues.Help(neighbour, neighbour.Rescue.Player, SharedRescues.Success);
        else if (map.IsWild)
            Roam(neighbour, seconds);
        else
            Accompany(neighbour, map.Find(neighbour.Leader) ?? map.People.First(), rank, seconds);
    }

    /// <summary>In the wild he strikes back, and otherwise goes from chest to chest.</summary>
    void Roam(SharedPlayer neighbour, float seconds)
    {
        if (neighbour.Enemy is { } enemy && map.Fights.CanBeHurt(enemy) && neighbour.DistanceTo(enemy.Place) <= 2 * Guarded)
        {
            Fight(neighbour, enemy, seconds);
            return;
        }

        if (map.Loot.Chests.Count == 0)
            return;

        Approach(neighbour, map.Loot.Chests[neighbour.Errand].pos, Behind, seconds);
        if (neighbour.IsWalking)
            return;

        // He is there, or no way leads to it.
        neighbour.Errand = server.Dice.Next(map.Loot.Chests.Count);
        neighbour.BusyUntil = Now + 2 * Pause;
    }

    /// <summary>Among friends his own wounds come first, then whoever has fallen, then the fight.</summary>
    void Accompany(SharedPlayer neighbour, SharedPlayer person, int rank, float seconds)
    {
        if (neighbour.Kits > 0 && neighbour.Health < neighbour.MostHealth * Deaths.Recovery)
        {
            neighbour.Kits--;
            map.Fights.TellHealth(neighbour, neighbour.MostHealth);
        }
        else if (map.Players.FirstOrDefault(other => !other.IsUp) is { } fallen)
        {
            if (Approach(neighbour, fallen.Place, ArmsLength, seconds))
                Help(neighbour, fallen);
        }
        else if (FoeOf(neighbour, person) is { } foe)
        {
            Fight(neighbour, foe, seconds);
        }
        else if (rank == 0 && HasToDefend && NearestTo(neighbour, monster => map.Ground.IsInland(monster.Place)) is { } attacker)
        {
            // The first of them shows the way to what is attacked. The other stays with the person.
            Approach(neighbour, attacker.Place, ArmsLength, seconds);
        }
        else if (rank == 0 && map.Muster is { } place)
        {
            Approach(neighbour, place, Behind, seconds);
        }
        else if (Approach(neighbour, person.Place, Behind + rank * Behind / 2, seconds))
        {
            MakeRoom(neighbour, seconds);
        }
    }

    SharedMonster? ThreatTo(SharedPlayer neighbour) => map.Monsters.All.FirstOrDefault(monster =>
        monster.Swing is { Attack: { WindUp: >= SlowBlow, Bullet.iSkipDamage: 0 } attack } && attack.Covers(monster, neighbour.Place, map.Ground));

    /// <summary>With something at his back he slips out to the side.</summary>
    void StepBack(SharedPlayer neighbour, SharedMonster monster, float seconds)
    {
        var place = neighbour.Place;
        neighbour.Way.Clear();
        neighbour.Face(2 * neighbour.Place - monster.Place);
        neighbour.BusyUntil = Math.Max(neighbour.BusyUntil, monster.Swing!.Value.Time);
        Step(neighbour, neighbour.Direction, seconds);
        if (neighbour.Place == place)
            StepAside(neighbour, new Vector3(neighbour.Direction.Z, 0, -neighbour.Direction.X), seconds);
    }

    /// <summary>Whoever stands in somebody who was there before him goes a step round the person. In a fight that would cost him blows.</summary>
    void MakeRoom(SharedPlayer neighbour, float seconds)
    {
        const float Shoulders = 0.8f;
        if (map.Players.TakeWhile(other => other != neighbour)
            .FirstOrDefault(other => other.IsUp && other.DistanceTo(neighbour.Place) < Shoulders) is not { } other)
            return;

        var aside = new Vector3(neighbour.Direction.Z, 0, -neighbour.Direction.X);
        StepAside(neighbour, Vector3.Dot(aside, neighbour.Place - other.Place) < 0 ? -aside : aside, seconds);
    }

    /// <summary>Goes the other way when there is no room on one side.</summary>
    void StepAside(SharedPlayer neighbour, Vector3 way, float seconds)
    {
        var place = neighbour.Place;
        Step(neighbour, way, seconds);
        if (neighbour.Place == place)
            Step(neighbour, -way, seconds);
    }

    /// <summary>He draws nobody off the map, where people can't follow.</summary>
    void Step(SharedPlayer neighbour, Vector3 way, float seconds)
    {
        var place = map.Ground.Slide(neighbour.Place, way, neighbour.Speed * seconds);
        if (!map.Ground.IsInland(place) && map.Ground.IsInland(neighbour.Place))
            return;

        neighbour.Place = place;
        neighbour.IsWalking = true;
        map.Tell(neighbour.DescribeMove(Now));
    }

    /// <summary>A monster in a fight that threatens the person, or that stands before him while he defends something.</summary>
    SharedMonster? FoeOf(SharedPlayer neighbour, SharedPlayer person) => NearestTo(neighbour, monster => monster.Enemy is not null
        && (person.DistanceTo(monster.Place) <= Guarded || (HasToDefend && neighbour.DistanceTo(monster.Place) <= Guarded / 2)));

    SharedMonster? NearestTo(SharedPlayer neighbour, Func<SharedMonster, bool> fits) =>
        map.Monsters.All.Where(monster => monster.IsUp && fits(monster)).MinBy(monster => neighbour.DistanceTo(monster.Place));

    /// <summary>Nobody shoots at a wall behind which somebody stands: he goes round it.</summary>
    void Fight(SharedPlayer neighbour, SharedUnit foe, float seconds)
    {
        var tables = server.Tables;
        var skillId = Fighters.SkillOf(tables, neighbour.Player.Get<RoleState>().Type, Fighters.WeaponOf(tables, neighbour.Player));
        if (tables.CSVSkillMain.Find(row => row.iSkillID == skillId) is not { iListSubSkills: [var step, ..] } skill
            || !Approach(neighbour, foe.Place, map.Ground.IsInSight(neighbour.Place, foe.Place) ? skill.fMaxRange : ArmsLength, seconds)
            || Now < neighbour.LastBlow + PauseOf(neighbour))
            return;

        map.Fights.ShowSkill(neighbour, step);
        map.Fights.Strike(neighbour, [foe], step, tables.Skill(step)?.iListBullets.FirstOrDefault() ?? 0);
        neighbour.LastBlow = Now;
        neighbour.BusyUntil = Now + Pause;
    }

    int PauseOf(SharedPlayer neighbour) => !HasCompany(neighbour) ? LonelyPause : HasToDefend ? DefendersPause : Pause;

    bool HasCompany(SharedPlayer neighbour) => map.IsWild || map.People.Any(person =>
        person.DistanceTo(neighbour.Place) <= Left && (!HasToDefend || Now < person.LastBlow + Idle));

    void Help(SharedPlayer neighbour, SharedPlayer fallen)
    {
        var skill = map.Rescues.SkillOf(neighbour);
        map.Fights.ShowSkill(neighbour, skill.iSkillID);
        map.Rescues.Help(neighbour, fallen.Player.Id, SharedRescues.Start);
        neighbour.BusyUntil = Now + (long)(skill.fSkillTotalTime * Second);
    }

    /// <summary>Takes a step towards a goal. Answers true when he stands within reach of it already.</summary>
    bool Approach(SharedPlayer neighbour, Vector3 goal, float reach, float seconds)
    {
        var isThere = neighbour.DistanceTo(goal) <= reach;
        if (!isThere && (neighbour.Way.Count == 0 || Vector3.Distance(neighbour.Goal, goal) >= SharedMap.Stale))
            map.Route(neighbour, goal, reach * SharedMap.CloseUp);
        if (isThere || neighbour.Way.Count == 0)
        {
            neighbour.Face(goal);
            Stand(neighbour);
            return isThere;
        }

        neighbour.Advance(neighbour.Speed * seconds);
        neighbour.IsWalking = true;
        map.Tell(neighbour.DescribeMove(Now));
        return false;
    }

    void Stand(SharedPlayer neighbour)
    {
        if (neighbour.IsWalking || neighbour.IsAdrift)
            map.Tell(neighbour.DescribeStop());
        neighbour.IsWalking = neighbour.IsAdrift = false;
        neighbour.Way.Clear();
    }
}
