namespace Zell.Messages;

/// <summary>The blueprint that was chosen.</summary>
public sealed class UIDrawItemData(int drawingId, bool isStudy)
{
    public int DrawingId { get; set; } = drawingId;

    public bool IsStudy { get; set; } = isStudy;
}
