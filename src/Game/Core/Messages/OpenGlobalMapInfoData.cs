namespace Zell.Messages;

/// <summary>A map of a nation whose information is asked for.</summary>
public sealed class OpenGlobalMapInfoData(int mapId, int nationId)
{
    public int MapId { get; set; } = mapId;

    public int NationId { get; set; } = nationId;
}
