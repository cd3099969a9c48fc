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

    /// <summary>From when the next idea may come.</summary>
    internal long NextIdea { get; set; }

    /// <summary>What costs no points is known as soon as there is anything to know.</summary>
    public bool Knows(CSVDrawing blueprint) => Studied.ContainsKey(blueprint.iDrawingID) || (blueprint.iStudyNeedPoint == 0 && Has(blueprint));

    /// <summary>Whether a blueprint need not be received, or has been.</summary>
    public bool Has(CSVDrawing blueprint) => blueprint.iReceiveWay < 1 || Received.Contains(blueprint.iDrawingID);
}
