using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A texture's copy on the drawing device.</summary>
class DeviceTexture(uint id) : DeviceResource
{
    public uint Id { get; } = id;

    /// <summary>The version of the pixels that the device has.</summary>
    public int Version { get; set; } = -1;

    protected override void Free() => Rlgl.UnloadTexture(Id);
}
