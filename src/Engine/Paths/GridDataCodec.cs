namespace Engine;

/// <summary>Heights take two bytes a cell, in steps of a centimetre above the lowest one; blocked, low and frail cells take a bit each.</summary>
sealed class GridDataCodec : AssetCodec<GridData>
{
    const float Step = 0.01f;

    protected override GridData Read(AssetReader reader)
    {
        int sizeX = reader.ReadInt(), sizeZ = reader.ReadInt();
        var cellSize = reader.ReadFloat();
        var clearance = reader.ReadBool();
        var lowest = reader.ReadFloat();
        var steps = reader.ReadArray<ushort>();
        var blocked = reader.ReadArray<byte>();
        var low = reader.ReadArray<byte>();
        var frail = reader.ReadArray<byte>();
        if (sizeX is < 1 or > GridData.MostCells || sizeZ is < 1 or > GridData.MostCells || !(cellSize > 0)
            || (steps.Length > 0 && steps.Length != sizeX * sizeZ) || blocked.Length != (sizeX * sizeZ + 7) / 8
            || low.Length != blocked.Length || frail.Length != blocked.Length)
            throw new InvalidDataException(
                $"{steps.Length} heights and {blocked.Length} + {low.Length} bytes make no grid of {sizeX} x {sizeZ} cells.");

        float[]? heights = steps.Length == 0 ? null : [.. steps.Select(step => lowest + step * Step)];
        var data = new GridData(sizeX, sizeZ, cellSize, heights) { UsesClearance = clearance };
        Unpack(blocked, data.Blocked);
        Unpack(low, data.Low);
        Unpack(frail, data.Frail);
        return data;
    }

    protected override void Write(AssetWriter writer, GridData asset)
    {
        var lowest = asset.Heights?.Min() ?? 0;
        ushort[] steps = [.. (asset.Heights ?? []).Select(height => (ushort)Math.Min((height - lowest) / Step + 0.5f, ushort.MaxValue))];
        writer.Write(asset.SizeX);
        writer.Write(asset.SizeZ);
        writer.Write(asset.CellSize);
        writer.Write(asset.UsesClearance);
        writer.Write(lowest);
        writer.WriteArray<ushort>(steps);
        writer.WriteArray<byte>(Pack(asset.Blocked));
        writer.WriteArray<byte>(Pack(asset.Low));
        writer.WriteArray<byte>(Pack(asset.Frail));
    }

    static byte[] Pack(bool[] cells)
    {
        var bits = new byte[(cells.Length + 7) / 8];
        for (var i = 0; i < cells.Length; i++)
        {
            if (cells[i])
                bits[i / 8] |= (byte)(1 << i % 8);
        }

        return bits;
    }

    static void Unpack(byte[] bits, bool[] cells)
    {
        for (var i = 0; i < cells.Length; i++)
            cells[i] = (bits[i / 8] & 1 << i % 8) != 0;
    }
}
