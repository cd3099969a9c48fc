namespace Engine.Desktop;

/// <summary>Keeps one batch for each pair of mesh and look, and forgets those that nobody used for a while.</summary>
sealed class BatchStore
{
    const int FramesBetweenCleanings = 1000;

    readonly Dictionary<(Mesh, Look), Batch> batches = [];
    int nextCleaning = FramesBetweenCleanings;
    Scene? scene;

    /// <summary>Grows when batches were forgotten, so that nobody goes on using them.</summary>
    public int Version { get; private set; }

    public Batch Find(Mesh mesh, in Look look)
    {
        if (!batches.TryGetValue((mesh, look), out var batch))
            batches[(mesh, look)] = batch = new Batch(mesh, look, batches.Count);
        return batch;
    }

    /// <summary>Forgets all batches now and then, and with their scene; the things still in use ask for theirs again.</summary>
    public void Clean()
    {
        nextCleaning--;
        if (nextCleaning > 0 && scene == World.Current.Scenes.Current)
            return;

        nextCleaning = FramesBetweenCleanings;
        scene = World.Current.Scenes.Current;
        batches.Clear();
        Version++;
    }
}
