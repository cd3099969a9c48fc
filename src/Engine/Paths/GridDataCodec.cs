namespace Engine;

/// <summary>Heights take two bytes a cell, in steps of a centimetre above the lowest one; blocked cells take one bit.</summary>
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
        var bits = reader.ReadArray<byte>();
        if (sizeX is < 1 or > GridData.MostCells || sizeZ is < 1 or > GridData.MostCells || !(cellSize > 0)
            || (steps.Length > 0 && steps.Length != sizeX * sizeZ) || bits.Length != (sizeX * sizeZ + 7) / 8)
            throw new InvalidDataException($"{steps.Length} heights and {bits.Length} bytes make no grid of {sizeX} x {sizeZ} cells.");

        float[]? heights = steps.Length == 0 ? null : [.. steps.Select(step => lowest + step * Step)];
        var data = new GridData(sizeX, sizeZ, cellSize, heights) { UsesClearance = clearance };
        for (var i = 0; i < data.Blocked.Length; i++)
            data.Blocked[i] = (bits[i / 8] & 1 << i % 8) != 0;
        return data;
    }

    protected override void Write(AssetWriter writer, GridData asset)
    {
        var lowest = asset.Heights?.Min() ?? 0;
        ushort[] steps = [.. (asset.Heights ?? []).Select(height => (ushort)Math.Min((height - lowest) / Step + 0.5f, ushort.MaxValue))];
        var bits = new byte[(asset.Blocked.Length + 7) / 8];
        for (var i = 0; i < asset.Blocked.Length; i++)
        {
            if (asset.Blocked[i])
                bits[i / 8] |= (byte)(1 << i % 8);
        }

        writer.Write(asset.SizeX);
        writer.Write(asset.SizeZ);
        writer.Write(asset.CellSize);
        writer.Write(asset.UsesClearance);
        writer.Write(lowest);
        writer.WriteArray<ushort>(steps);
        writer.WriteArray<byte>(bits);
    }
}
