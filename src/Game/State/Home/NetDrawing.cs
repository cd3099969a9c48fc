namespace Zell.GameData;

/// <summary>The blueprints that the player knows.</summary>
public sealed partial class NetDrawing
{
    /// <summary>Lists the blueprints anew, for another role.</summary>
    public void ResetDrawingList()
    {
    }
}
