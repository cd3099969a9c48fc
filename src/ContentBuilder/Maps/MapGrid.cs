using System.Numerics;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>Makes what walkers need of a map: heights, and the cells where nobody can walk.</summary>
static class MapGrid
{
    const float CellSize = 0.5f;

    /// <summary>Half the width of somebody who walks.</summary>
    const float Elbow = 0.2f;

    /// <summary>What ends lower than this is stepped over.</summary>
    const float Step = 0.35f;

    /// <summary>Nobody wades through deeper water.</summary>
    const float Ford = 0.2f;

    /// <summary>Nobody climbs more from one cell to the next.</summary>
    const float Cliff = 0.6f;

    public static GridData Make(MapText map, Land land, IEnumerable<PlacedModel> things)
    {
        var reach = map.Walked;
        int sizeX = (int)(reach.X * 2 / CellSize), sizeZ = (int)(reach.Y * 2 / CellSize);
        var data = new GridData(sizeX, sizeZ, CellSize, new float[sizeX * sizeZ]);
        for (var i = 0; i < data.Blocked.Length; i++)
        {
            var place = PlaceOf(data, i);
            var ground = land.At(place);
            var height = land.HeightAt(place, ground);
            data.Heights![i] = height;
            data.Blocked[i] = ground.Shut > 0.5f || IsDeep(map, place, height);
        }

        BlockEdges(data, map);
        foreach (var (box, matrix, isFrail) in things.SelectMany(static thing => thing.Obstacles()).OrderBy(static obstacle => obstacle.IsFrail))
            Block(data, box, matrix, isFrail);

        return data;
    }

    /// <summary>The ground that rays hit, a metre between its points.</summary>
    public static HeightField MakeHeights(Land land)
    {
        var corner = LowCorner(land);
        int sizeX = (int)-corner.X * 2, sizeZ = (int)-corner.Y * 2;
        var heights = new float[(sizeX + 1) * (sizeZ + 1)];
        for (var i = 0; i < heights.Length; i++)
        {
            var (z, x) = Math.DivRem(i, sizeX + 1);
            heights[i] = land.HeightAt(corner + new Vector2(x, z));
        }

        return new HeightField(sizeX, sizeZ, 1, heights);
    }

    /// <summary>Where the heights begin.</summary>
    public static Vector2 LowCorner(Land land) => -Vector2.Truncate(land.Reach);

    public static (int X, int Z) CellOf(Vector2 place, GridData data) =>
        ((int)MathF.Floor(place.X / data.CellSize + data.SizeX / 2f), (int)MathF.Floor(place.Y / data.CellSize + data.SizeZ / 2f));

    static bool IsDeep(MapText map, Vector2 place, float height) => map.WaterAt(place) - height > Ford && !map.RunsOff(place);

    /// <summary>Closes cliffs, and banks that fall away into deep water: whoever stood at the edge of such a cell would stand in it.</summary>
    static void BlockEdges(GridData data, MapText map)
    {
        for (var cell = 0; cell < data.Blocked.Length; cell++)
        {
            if (cell % data.SizeX > 0)
                BlockBetween(cell, cell - 1);
            if (cell >= data.SizeX)
                BlockBetween(cell, cell - data.SizeX);
        }

        void BlockBetween(int one, int other)
        {
            float here = data.Heights![one], there = data.Heights[other], edge = (here + there) / 2;
            if (MathF.Abs(here - there) > Cliff || (IsDeep(map, PlaceOf(data, one), edge) && IsDeep(map, PlaceOf(data, other), edge)))
                data.Blocked[one] = data.Blocked[other] = true;
        }
    }

    static Vector2 PlaceOf(GridData data, int cell)
    {
        var (z, x) = Math.DivRem(cell, data.SizeX);
        return new Vector2(x + 0.5f - data.SizeX / 2f, z + 0.5f - data.SizeZ / 2f) * data.CellSize;
    }

    static void Block(GridData data, Bounds box, Matrix4x4 matrix, bool isFrail)
    {
        var around = box.Transformed(matrix);
        if (around.Size.Y < Step || !Matrix4x4.Invert(matrix, out var inverse))
            return;

        var isLow = around.Size.Y < GridData.WallHeight;

        var room = box.Extents + new Vector3(Elbow) / matrix.GetRow(0).AsVector3().Length();
        var low = Cell(around.Min - new Vector3(Elbow), data);
        var high = Cell(around.Max + new Vector3(Elbow), data);
        for (var z = Math.Max(low.Z, 0); z <= Math.Min(high.Z, data.SizeZ - 1); z++)
        {
            for (var x = Math.Max(low.X, 0); x <= Math.Min(high.X, data.SizeX - 1); x++)
            {
                var cell = z * data.SizeX + x;
                var place = PlaceOf(data, cell);
                var local = Vector3.Abs(Vector3.Transform(new Vector3(place.X, around.Center.Y, place.Y), inverse) - box.Center);
                if (local.X >= room.X || local.Z >= room.Z)
                    continue;

                data.Low[cell] = isLow && (data.Low[cell] || !data.Blocked[cell]);
                data.Frail[cell] |= isFrail && !data.Blocked[cell];
                data.Blocked[cell] = true;
            }
        }
    }

    static (int X, int Z) Cell(Vector3 place, GridData data) => CellOf(new Vector2(place.X, place.Z), data);
}
