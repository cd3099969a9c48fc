namespace Zell.Scene;

/// <summary>The chunks that are kept around a viewer. Chunks count from 1.</summary>
static class ChunkBlock
{
    public static int IndexOf(float distance, float chunkSize, int count) =>
        (int)Math.Clamp(MathF.Floor(distance / chunkSize) + 1, 1, Math.Max(count, 1));

    /// <summary>Fills a list with the ids of a chunk and its neighbours, by x and then by z.</summary>
    public static void Around(int x, int z, int countX, int countZ, List<int> ids)
    {
        ids.Clear();
        for (var column = Math.Max(x - 1, 1); column <= Math.Min(x + 1, countX); column++)
        {
            for (var row = Math.Max(z - 1, 1); row <= Math.Min(z + 1, countZ); row++)
                ids.Add(CellId.Pack(column, row));
        }
    }
}
