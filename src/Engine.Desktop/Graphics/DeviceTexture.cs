using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A texture's copy on the drawing device.</summary>
class DeviceTexture(uint id) : IDisposable
{
    readonly DeviceTrash trash = World.Current.Get<DeviceTrash>();

    ~DeviceTexture() => trash.Add(Dispose);

    public uint Id { get; private set; } = id;

    /// <summary>The version of the pixels that the device has.</summary>
    public int Version { get; set; } = -1;

    public virtual void Dispose()
    {
        if (Id != 0)
            Rlgl.UnloadTexture(Id);
        Id = 0;
        GC.SuppressFinalize(this);
    }
}
