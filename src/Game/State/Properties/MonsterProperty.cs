using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>A monster. Its attributes come from elsewhere.</summary>
public class MonsterProperty : CreatureProperty
{
    /// <summary>Two monsters of a kind run at speeds that differ by up to a tenth.</summary>
    const int SpeedSpread = 10;

    /// <summary>The hit points of those whom a player won't meet often.</summary>
    const int Great = 300;

    public MonsterProperty(int generatorId, Queue<Vector3>? pns) : base(generatorId, pns) =>
        ChaseSpeed *= 1 + World.Current.Random.Range(-SpeedSpread, SpeedSpread) / 100f;

    public override EFaction Faction => EFaction.Monster;

    /// <summary>It is to be dared, and leaves more than others.</summary>
    public bool IsGreat => CsvGenerator is { iMaxHP: >= Great };

    /// <summary>A monster without a mind sees nobody.</summary>
    public override float CombatSight => aiData?.fEyeSight ?? 0;
}
