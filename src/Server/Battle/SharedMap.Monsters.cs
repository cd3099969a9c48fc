/*
 * Places the monsters of a shared map, moves them and lets them strike. Live is the decision for
 * one monster: wait for its return when dead, else go home, chase or strike, and each step or blow
 * is told to everybody. Health 0 is the only mark of death, and a returning monster is a new
 * object with a new serial. Serials come from lastSerial, which chests and drops use too, so they
 * don't collide.
 */
using System.Numerics;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

partial class SharedMap
{
    /// <summary>A monster stops a little inside its reach.</summary>
    const float CloseUp = 0.8f;

    readonly List<SharedMonster> monsters = [];

    void PlaceMonsters()
    {
        // Without a first copy this is null, which equals no row's number, and the map stays
        // without monsters.
        var copy = server.Tables.FirstCopy(map.iMapID)?.iMapCopyID;
        foreach (var place in server.Tables.CSVMapResourceConfig.Where(row => row.iMapCopyID == copy && row.iDataType == UnitKind.Monster))
        {
            var at = ConfigText.ToV2(place.sPosInfo);
            // A row whose monster or habits are unknown is passed over. The second coordinate of
            // the text becomes Z, and the height is 0.
            if (server.Tables.Monster(place.iDataId) is { } kind && server.Tables.Habits(kind) is { } habits)
                monsters.Add(new SharedMonster(++lastSerial, kind, habits, new Vector3(at.X, 0, at.Y)));
        }
    }

    ProtoMonsterBasic Describe(SharedMonster monster)
    {
        var info = new ProtoMonsterBasic
        {
            monsterSrl = monster.Serial,
            monsterId = monster.Kind.iID,
            pos = monster.Place,
            dir = Vector3.UnitZ,
        };
        var attributes = UnitMaker.AttributesOf(server.Tables, monster.Kind).ToList();
        // The table's own speed goes out, because the chase speed is added under the same type
        // below.
        attributes.RemoveAll(value => value.type == (int)EAttrType.Speed);
        info.attrs.AddRange(attributes);
        info.attrs.Add(new PBAttrValue { type = (int)EAttrType.MonsterWalkSpeed, value = monster.Kind.fWalkSpeed });
        info.attrs.Add(new PBAttrValue { type = (int)EAttrType.Speed, value = monster.Kind.fChaseSpeed });
        info.attrs.Add(new PBAttrValue { type = (int)EAttrType.Hp, value = monster.Health });
        return info;
    }

    /// <summary>Monsters go for who comes too close, and home when nobody is left.</summary>
    void Live(SharedMonster monster)
    {
        if (monster.Health == 0)
        {
            // Replace changes the monsters list, so whoever calls Live must not be enumerating
            // that list with foreach.
            if (monster.ReturnTime <= Now)
                Replace(monster);
            return;
        }

        var sight = monster.IsHunting ? monster.Habits.fChaseRange : monster.Habits.fEyeSight;
        // Two limits apply: prey must be within fChaseRange of the monster's home, so it can't be
        // lured away without end, and within sight of where it stands now. The nearest such player
        // is taken.
        var prey = players
            .Where(player => player.Player.IsUp() && Distance(player.Place, monster.Home) <= monster.Habits.fChaseRange)
            .OrderBy(player => Distance(player.Place, monster.Place))
            .FirstOrDefault(player => Distance(player.Place, monster.Place) <= sight);
        // Set before Walk, which picks chase or walking speed by it.
        monster.IsHunting = prey is not null;
        if (prey is null)
            Walk(monster, monster.Home, 0, MoveInfo.AiState.GOBACK_STATE);
        else if (server.Tables.CSVSkillMain.Find(row => monster.Habits.iListSkills.Contains(row.iSkillID)) is { } skill)
        {
            // The walk ends at 0.8 of the reach: with a range of 5 it stops 4 away, so prey that
            // shifts a little is still within the blow.
            if (Distance(prey.Place, monster.Place) > skill.fMaxRange)
                Walk(monster, prey.Place, skill.fMaxRange * CloseUp, MoveInfo.AiState.TRASE_STATE);
            else if (monster.NextBlow <= Now && skill.iListSubSkills is [var step, ..])
            {
                // The cooldown is multiplied before the cast, so fractions of a second count. A
                // skill without sub-skills never strikes.
                monster.NextBlow = Now + (long)(skill.fCoolTime * Second);
                Strike(monster, prey, step);
            }
        }
    }

    static float Distance(Vector3 a, Vector3 b) => Vector2.Distance(Flat(a), Flat(b));

    void Walk(SharedMonster monster, Vector3 goal, float distance, MoveInfo.AiState why)
    {
        // Speed is the longest step of one call. From 10 away with distance 4 and speed 2.5, the
        // steps are 2.5, 2.5 and 1; after that nothing is left and nothing is told. Returning at 0
        // also keeps Normalize from a zero vector.
        var left = Distance(goal, monster.Place) - distance;
        if (left <= 0)
            return;

        var start = monster.Place;
        var speed = monster.IsHunting ? monster.Kind.fChaseSpeed : monster.Kind.fWalkSpeed;
        monster.Place += Vector3.Normalize(goal - start) * Math.Min(left, speed);
        var move = new MoveInfo { uniqueId = monster.Serial, mills = Now, aiState = (int)why };
        move.poslist.AddRange([start, monster.Place]);
        Tell(new S2CUdpMoveByDespos { moveMonsters = move });
    }

    void Strike(SharedMonster monster, SharedPlayer prey, int skill)
    {
        var attacker = new FighterInfo { fightertype = MonsterKind, dataid = monster.Serial };
        var direction = prey.Place - monster.Place;
        // The swing is told before the wound, so that clients hear of the skill before its result.
        Tell(new S2CUdpBroadcastUseSkill { fighter = attacker, skillid = skill, pos = monster.Place, dir = direction, useSkillMill = Now });
        var before = prey.Player.Get<VitalState>().Health;
        new Wounds(server, prey.Player).Suffer(Fighters.Of(server.Tables, monster.Kind), skill);
        TellHit(attacker, skill, BulletOf(skill), Result(prey, before));
    }

    /// <summary>
    /// Gives 0 for an unknown skill as well as for one without bullets.
    /// </summary>
    int BulletOf(int skill) => server.Tables.Skill(skill)?.iListBullets.FirstOrDefault() ?? 0;

    void Replace(SharedMonster dead)
    {
        // It comes back at its home, not where it fell. Clients drop the old serial before they
        // are shown the new one.
        var next = new SharedMonster(++lastSerial, dead.Kind, dead.Habits, dead.Home);
        monsters.Remove(dead);
        monsters.Add(next);
        var old = new S2CUdpRemoveUserScreen();
        old.monsterkeys.Add(dead.Serial);
        Tell(old);
        Tell(View([], [next]));
    }
}
