using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Kinds of fighters, as the server numbers them.</summary>
static class FighterType
{
    public const int ROLE = 1;
    public const int HERO = 2;
    public const int CAR = 3;
    public const int FRIEND_NPC = 4;
    public const int RES = 5;

    /// <summary>Names a monster, a hero, a stranger's guard dog or a person in trouble to the server; null for anybody else.</summary>
    public static ProtoDungeonFighter? Of(ICProperty? property) => property switch
    {
        FarmNetMonsterProperty monster => new() { dungeonFighterType = RES, dataid = monster.ResSrl },
        SyncNetMonsterProperty late => new() { dungeonFighterType = RES, dataid = late.NetSrl },
        HeroProperty hero => new() { dungeonFighterType = HERO, dataid = hero.NetSrl },
        RobHomePetProperty dog => new() { dungeonFighterType = FRIEND_NPC, dataid = dog.HomeBuildSrl },
        FarmFriendNpcProperty friend => new() { dungeonFighterType = FRIEND_NPC, dataid = friend.ResSrl },
        _ => null,
    };

    /// <summary>Tells the server what a monster or a hero has done to somebody on the player's side.</summary>
    public static void Report(int attackerSrl, int skillId, int bulletId, ICProperty target)
    {
        var attacker = SceneUnitContainer.GetUnit(attackerSrl) is ICharacterUnit unit ? Of(unit.CProperty) : null;
        if (attacker is null)
            return;

        var request = new C2SDungeonFightAction { opFighter = attacker, skillId = skillId, bulletId = bulletId };
        request.hits.Add(new ProtoDungeonHitFighter { fighter = Of(target)! });
        NetworkManager.Instance.MapProxy?.C2SDungeonFightAction(request);
    }

    /// <summary>Tells the server whom of the map a hero, somebody in trouble, the player's car or somebody's last breath has hit.</summary>
    public static void ReportCompany(ICharacterUnit attacker, int skillId, int bulletId, ProtoDungeonHitFighter hit)
    {
        var fighter = attacker is ChariotComponent or ChariotPart
            ? new ProtoDungeonFighter { dungeonFighterType = CAR, dataid = NetData.Instance.MainPlayerData?.MyCar?.GarageSrl ?? 0 }
            : Of(attacker.CProperty is HeroProperty or FarmNetMonsterProperty or FarmFriendNpcProperty ? attacker.CProperty : null);
        if (fighter is null)
            return;

        var request = new C2SDungeonFightAction
        {
            opFighter = fighter,
            skillId = skillId,
            bulletId = bulletId,
            position = (attacker as ChariotPart)?.Slot ?? 0,
        };
        request.hits.Add(hit);
        NetworkManager.Instance.MapProxy?.C2SDungeonFightAction(request);
    }

    /// <summary>Tells the server that somebody has hit a monster, unless a player's dog has, who has words of his own.</summary>
    public static void ReportHit(long resSrl, int monsterSrl, int attackerSrl, int skillId, bool bSneak, int bulletId)
    {
        if (SceneUnitContainer.GetUnit(attackerSrl) is not ICharacterUnit attacker)
            return;

        var hit = HitOnMap(resSrl, SceneUnitContainer.GetUnit(monsterSrl)?.Position);
        if (attacker is MainPlayerComponent player)
            player.AppendMapResAttackRequst(skillId, bSneak, hit, bulletId);
        else
            ReportCompany(attacker, skillId, bulletId, hit);
    }

    /// <summary>A hit on something of the map. Its place goes in whole metres, without the height.</summary>
    public static ProtoDungeonHitFighter HitOnMap(long resSrl, Vector3? place)
    {
        var hit = new ProtoDungeonHitFighter { fighter = new ProtoDungeonFighter { dungeonFighterType = RES, dataid = resSrl } };
        if (place is { } at)
            hit.pos.AddRange([(int)at.X, (int)at.Z]);
        return hit;
    }
}
