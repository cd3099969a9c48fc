namespace Server;

/// <summary>A player's settings: 1 is on, and the picture has qualities from 1 to 3, or 0 until one is chosen.</summary>
[Saved("settings")]
public sealed class SettingsState
{
    public int Music { get; set; } = 1;

    public int Sounds { get; set; } = 1;

    public int Picture { get; set; }
}
