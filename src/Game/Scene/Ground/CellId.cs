namespace Zell.Scene;

/// <summary>
/// Packs the column and the row of a cell into one number, sixteen bits each. Every grid of the game numbers its cells so.
/// </summary>
public static class CellId
{
    public static int Pack(int x, int z) => x << 16 | (z & 0xFFFF);

    public static (int X, int Z) Unpack(int id) => (id >> 16, (short)id);
}
