using CSV;

namespace Zell.GameData;

/// <summary>A blueprint, and how far the player has come with it.</summary>
public sealed class NetDrawingData(int drawingId, bool isNew, bool isStudy, CSVDrawing? draw)
{
    public int DrawingId { get; } = drawingId;

    public bool IsNew { get; set; } = isNew;

    public bool IsStudy { get; set; } = isStudy;

    /// <summary>Null for floors and walls, which need no blueprint: their id is that of the model.</summary>
    public CSVDrawing? Draw { get; } = draw;

    public EBuildDrawingState BuildDrawingState { get; set; }

    public int ItemId => Draw?.iItemID ?? DrawingId;

    public int DisplayOrder => Draw?.iDisplayOrder ?? 0;
}
