using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// What the drawing device keeps for an asset. Assets are unloaded or collected on any thread, but only the one that draws may call the
/// device: so they wait for its next picture.
/// </summary>
abstract class DeviceResource : IDisposable
{
    static readonly ConcurrentQueue<DeviceResource> Unused = [];

    bool isDisposed;

    ~DeviceResource() => Unused.Enqueue(this);

    public static void FreeUnused()
    {
        while (Unused.TryDequeue(out var resource))
            resource.Free();
    }

    public void Dispose()
    {
        if (isDisposed)
            return;

        isDisposed = true;
        GC.SuppressFinalize(this);
        Unused.Enqueue(this);
    }

    protected abstract void Free();
}
