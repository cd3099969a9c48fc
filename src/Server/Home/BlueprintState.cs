using CSV;

namespace Server;

/// <summary>The blueprints that a player has learnt.</summary>
[Saved("blueprints")]
public sealed class BlueprintState
{
    /// <summary>The points that were paid, by blueprint. They come back when he forgets all.</summary>
    public Dictionary<int, int> Studied { get; set; } = [];

    /// <summary>Those that no level brings, but that he has come by.</summary>
    public List<int> Received { get; set; } = [];

    /// <summary>What costs no points is known from the start.</summary>
    public bool Knows(CSVDrawing blueprint) => blueprint.iStudyNeedPoint == 0 || Studied.ContainsKey(blueprint.iDrawingID);
}
