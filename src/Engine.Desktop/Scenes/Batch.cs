namespace Engine.Desktop;

/// <summary>The instances of one mesh with one look that the current view sees.</summary>
sealed class Batch(Mesh mesh, Look look, int number)
{
    Instance[] instances = new Instance[4];

    public Mesh Mesh { get; } = mesh;

    public Look Look { get; } = look;

    /// <summary>Puts batches that are otherwise alike into a lasting order.</summary>
    public int Number { get; } = number;

    public int Count { get; private set; }

    public ReadOnlySpan<Instance> Instances => instances.AsSpan(0, Count);

    public void Add(in Instance instance)
    {
        if (Count == instances.Length)
            Array.Resize(ref instances, Count * 2);
        instances[Count++] = instance;
    }

    public void Clear() => Count = 0;
}
