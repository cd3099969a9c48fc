using CSV;
using Game.ServerCore.pb;

namespace Zell.Character;

/// <summary>The hits of one frame, which travel to the server together.</summary>
public sealed class PendingMapResAttack
{
    /// <summary>For the hits of a fight.</summary>
    public PendingMapResAttack(int skillId, bool bSneak, int bulletId)
    {
        Request.skillId = skillId;
        Request.isLife = false;
        Request.isSneak = bSneak;
        Request.bulletId = bulletId;
    }

    /// <summary>For the strokes of a tool.</summary>
    public PendingMapResAttack(CSVMapCollectPoint collectData)
    {
        CollectData = collectData;
        Request.isLife = true;
        Request.isSneak = false;
    }

    /// <summary>What is gathered; null in a fight.</summary>
    public CSVMapCollectPoint? CollectData { get; }

    public C2SDungeonFightAction Request { get; } = new() { opFighter = new() { dungeonFighterType = FighterType.ROLE } };
}
