namespace Zell.Messages;

/// <summary>A tip about a building.</summary>
public sealed class BuildTipData(string text, int buildId)
{
    public string Text { get; set; } = text;

    public int BuildId { get; set; } = buildId;
}
