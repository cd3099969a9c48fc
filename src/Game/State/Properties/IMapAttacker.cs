using Game.ServerCore.pb;
using Zell.Scene;

namespace Zell.Character;

/// <summary>The main player's unit, which reports all its hits of one frame together.</summary>
public interface IMapAttacker : ICharacterUnit
{
    void AppendMapResAttackRequst(int skillId, bool bSneak, ProtoDungeonHitFighter atkInfo, int bulletId);
}
