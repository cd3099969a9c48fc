using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>A cell of a home, and the side to which a building on it faces: 0 left, 1 ahead, 2 right, 3 behind.</summary>
public readonly record struct Spot(int X, int Z, int Side = 1)
{
    public int CellId => X << 16 | (Z & 0xFFFF);

    /// <summary>The same edge, seen from the cell across it.</summary>
    public Spot OtherSide => HomeRules.Across(X, Z, Side) is var (x, z) ? new(x, z, HomeRules.Opposite(Side)) : this;

    public static Spot Of(int cellId, int side) => new(cellId >> 16, cellId & 0xFFFF, side);

    public static Spot Of(ProtoHomeBuilding building) => Of(building.buildPos, building.buildDir);

    /// <summary>What a record would print never ends, since each side has another.</summary>
    public override string ToString() => $"{X},{Z}";

    /// <summary>The cells of a building of some size that stands here.</summary>
    public IEnumerable<(int X, int Z)> Square(int size)
    {
        for (var i = 0; i < size * size; i++)
            yield return (X + i / size, Z + i % size);
    }
}
