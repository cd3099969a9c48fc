using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>Frees what the drawing device keeps for meshes and textures that nobody unloaded but nobody uses any more either.</summary>
sealed class DeviceTrash
{
    readonly ConcurrentQueue<Action> left = [];

    /// <summary>Notes from any thread how something is freed.</summary>
    public void Add(Action free) => left.Enqueue(free);

    /// <summary>Frees everything; only the thread that draws can.</summary>
    public void Empty()
    {
        while (left.TryDequeue(out var free))
            free();
    }
}
