using System.Numerics;
using CSV;

namespace Zell.Character;

/// <summary>What a unit's mind needs to know of it.</summary>
public interface IAIData
{
    string Name { get; }

    CSVMonsterAI? aiData { get; }

    /// <summary>The places that the unit patrols; null when it has none.</summary>
    Queue<Vector3>? pathNodes { get; }
}
