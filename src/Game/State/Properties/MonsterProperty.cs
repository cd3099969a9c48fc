using System.Numerics;
using Engine;
using Rules;

namespace Zell.Character;

/// <summary>A monster. Its attributes come from elsewhere.</summary>
public class MonsterProperty : CreatureProperty
{
    /// <summary>Two monsters of a kind run at speeds that differ by up to a tenth.</summary>
    const int SpeedSpread = 10;

    public MonsterProperty(int generatorId, Queue<Vector3>? pns) : base(generatorId, pns) =>
        ChaseSpeed *= 1 + World.Current.Random.Range(-SpeedSpread, SpeedSpread) / 100f;

    public override EFaction Faction => EFaction.Monster;

    public bool IsGreat => CsvGenerator?.IsGreat() == true;

    /// <summary>A monster without a mind sees nobody.</summary>
    public override float CombatSight => aiData?.fEyeSight ?? 0;
}
