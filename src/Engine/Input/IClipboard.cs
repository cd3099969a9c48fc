namespace Engine;

public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>A clipboard of the program's own, for when there is no system to ask.</summary>
public sealed class MemoryClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
