using System.Numerics;
using CSV;

namespace Zell.Scene;

/// <summary>Where a building is shown: its cells, its middle and the way it faces.</summary>
public abstract class HomeBuildPropBase
{
    /// <summary>The cell on the far side of a door; -1 for none.</summary>
    public int DoorConnectCellId { get; set; } = -1;

    public int Orientation { get; private set; }

    /// <summary>The cell of its corner with the lowest x and z.</summary>
    public int CellId { get; private set; }

    /// <summary>0 until its unit is in the scene.</summary>
    public int UnitSrl { get; private set; }

    public Vector3 Center { get; private set; }

    /// <summary>Those of its cells that lie on the grid.</summary>
    public List<int> OccupyCells { get; } = [];

    public Quaternion Rotation { get; set; }

    public int BuildID => ModelData.iBuildID;

    public abstract CSVHomeBuildModel ModelData { get; }

    public virtual int CurHP => int.MaxValue;

    public float Radius => HomeCell.CellSize * ModelData.iSize;

    public static Quaternion Facing(int ori) => Engine.Rotation.Yaw((ori - 1) * 90);

    public void RefreshOccupyCells()
    {
        OccupyCells.Clear();
        var size = ModelData.iSize;
        for (var i = 0; i < size * size; i++)
        {
            var x = HomeGround.GetCellX(CellId) + i / size;
            var z = HomeGround.GetCellZ(CellId) + i % size;
            if (HomeCell.ValidX(x) && HomeCell.ValidZ(z))
                OccupyCells.Add(HomeCell.FormatCellId(x, z));
        }
        Center = HomeSceneContainer.ResolveCreatureCenter(OccupyCells);
    }

    public void ResetCell(int cellId)
    {
        CellId = cellId;
        RefreshOccupyCells();
    }

    /// <summary>Turns what is shown. The building's own record keeps what the server has said.</summary>
    public void ResetOri(int ori)
    {
        Orientation = ori;
        Rotation = Facing(ori);
    }

    public void PostUnitSpawned(int unitSrl) => UnitSrl = unitSrl;
}
