using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Kinds of fighters, as the server numbers them.</summary>
static class FighterType
{
    public const int ROLE = 1;
    public const int HERO = 2;
    public const int CAR = 3;
    public const int FRIEND_NPC = 4;
    public const int RES = 5;

    /// <summary>Names a monster of the map or a hero to the server; null for anybody else.</summary>
    public static ProtoDungeonFighter? Of(ICProperty? property) => property switch
    {
        FarmNetMonsterProperty monster => new() { dungeonFighterType = RES, dataid = monster.ResSrl },
        HeroProperty hero => new() { dungeonFighterType = HERO, dataid = hero.NetSrl },
        _ => null,
    };

    /// <summary>A hit on something of the map. Its place goes in whole metres, without the height.</summary>
    public static ProtoDungeonHitFighter HitOnMap(long resSrl, Vector3? place)
    {
        var hit = new ProtoDungeonHitFighter { fighter = new ProtoDungeonFighter { dungeonFighterType = RES, dataid = resSrl } };
        if (place is { } at)
            hit.pos.AddRange([(int)at.X, (int)at.Z]);
        return hit;
    }
}
