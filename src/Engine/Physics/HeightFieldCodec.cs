/*
 * Stores a height field as cell counts, cell size and corner heights; Read and Write must keep the
 * same order.
 */
namespace Engine;

sealed class HeightFieldCodec : AssetCodec<HeightField>
{
    protected override HeightField Read(AssetReader reader)
    {
        int cellsX = reader.ReadInt(), cellsZ = reader.ReadInt();
        var cellSize = reader.ReadFloat();
        var heights = reader.ReadArray<float>();
        // The sum is done in long, so huge counts can't wrap round to a matching int; 2 x 3 cells
        // need 3 * 4 = 12 heights.
        return cellsX > 0 && cellsZ > 0 && cellSize > 0 && (cellsX + 1L) * (cellsZ + 1L) == heights.Length
            ? new HeightField(cellsX, cellsZ, cellSize, heights)
            : throw new InvalidDataException($"{heights.Length} heights make no ground of {cellsX} x {cellsZ} cells.");
    }

    protected override void Write(AssetWriter writer, HeightField asset)
    {
        writer.Write(asset.CellsX);
        writer.Write(asset.CellsZ);
        writer.Write(asset.CellSize);
        writer.WriteArray<float>(asset.Heights);
    }
}
