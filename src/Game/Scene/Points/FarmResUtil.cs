using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Fills the scene with what the server has placed on the map, and shows only the points that are near the player.</summary>
public static partial class FarmResUtil
{
    /// <summary>The index of the cell at the map's origin, so that no index is negative.</summary>
    public const int ZoneCenterOffset = 10000;

    /// <summary>The side of a cell, in metres.</summary>
    const float mVisibleCellRange = 12;

    /// <summary>The cell of the player first, then the eight around it.</summary>
    static readonly (int X, int Z)[] block = [(0, 0), (1, 1), (1, 0), (1, -1), (-1, 1), (-1, 0), (-1, -1), (0, 1), (0, -1)];

    [ThreadStatic] static int mPrevPlayerPosId;

    /// <summary>What appears where the player stands pushes him aside: he has moved again before all is shown.</summary>
    [ThreadStatic] static bool isShowing;

    /// <summary>The least and the greatest index so far, of columns and rows alike.</summary>
    [ThreadStatic] static (int Low, int High)? mCellIdxSize;

    /// <summary>The models that no unit shows at the moment, by their paths.</summary>
    [field: ThreadStatic] public static Dictionary<string, Queue<SceneObject>> qResGoPools => field ??= [];

    /// <summary>The serials of the units that were put into each cell. Those of units that are gone stay.</summary>
    [field: ThreadStatic] static Dictionary<int, List<int>> mQuadTree => field ??= [];

    [field: ThreadStatic] static List<int> mCurVisibleCells => field ??= [];

    [field: ThreadStatic] static List<int> mlTemp => field ??= [];

    static (int Low, int High) IndexRange => mCellIdxSize ?? (ZoneCenterOffset, ZoneCenterOffset);

    static NetFarmMapResource? State => NetData.Instance.FarmMapResource;

    public static int FormatQuadTreeId(Vector3 position)
    {
        int x = IndexOf(position.X), z = IndexOf(position.Z);
        var (low, high) = IndexRange;
        mCellIdxSize = (Math.Min(low, Math.Min(x, z)), Math.Max(high, Math.Max(x, z)));
        return CellId.Pack(x, z);
    }

    public static void AddUnit(int srl, Vector3 pos)
    {
        var cell = FormatQuadTreeId(pos);
        if (!mQuadTree.TryGetValue(cell, out var serials))
            mQuadTree[cell] = serials = [];
        serials.Add(srl);
    }

    public static void CreateVisibleSets(int cellId, List<int> set)
    {
        var (x, z) = CellId.Unpack(cellId);
        set.Clear();
        foreach (var (right, ahead) in block)
            set.Add(CellId.Pack(x + right, z + ahead));
    }

    /// <summary>Shows what is near a place, and hides the rest.</summary>
    public static void PostMainPlayerMoved(Vector3 pos)
    {
        if (mQuadTree.Count == 0)
            return;

        var cell = FormatQuadTreeId(pos);
        var visible = mCurVisibleCells;
        var next = mlTemp;
        if (isShowing || (visible.Count > 0 && cell == mPrevPlayerPosId))
            return;

        isShowing = true;
        mPrevPlayerPosId = cell;
        CreateVisibleSets(cell, next);
        try
        {
            foreach (var id in next)
            {
                if (!visible.Remove(id))
                    Activate(id, true);
            }

            foreach (var id in visible)
                Activate(id, false);
        }
        finally
        {
            isShowing = false;
        }

        visible.Clear();
        visible.AddRange(next);
    }

    /// <summary>Adds the units of the cells that are shown.</summary>
    public static void GetShownUnits(List<FarmResUnit> into)
    {
        foreach (var cell in mCurVisibleCells)
        {
            foreach (var srl in SerialsIn(cell))
            {
                if (SceneUnitContainer.GetUnit(srl) is FarmResUnit unit)
                    into.Add(unit);
            }
        }
    }

    /// <param name="mbIsReconnect">The map stays with its rooms and doors; only its things are made anew.</param>
    public static void Clear(bool mbIsReconnect)
    {
        if (mbIsReconnect)
            RemoveUnits();
        mQuadTree.Clear();
        mCurVisibleCells.Clear();
        isShowing = false;
        mCellIdxSize = null;
        ClearRooms(mbIsReconnect);
        foreach (var model in qResGoPools.Values.SelectMany(pool => pool))
            model.OrNull()?.Destroy();
        qResGoPools.Clear();
        SceneUnitContainer.GetUnit(myCarUnitSrl)?.DestroySelf();
        myCarUnitSrl = 0;
    }

    internal static void PoolModel(string path, SceneObject model)
    {
        if (!qResGoPools.TryGetValue(path, out var pool))
            qResGoPools[path] = pool = [];
        model.SetActive(false);
        model.SetParent(ResourceManager.Instance.ResSceneContainer);
        pool.Enqueue(model);
    }

    internal static SceneObject? TakeModel(string path)
    {
        while (qResGoPools.TryGetValue(path, out var pool) && pool.TryDequeue(out var model))
        {
            if (model.Exists())
                return model;
        }

        return null;
    }

    /// <summary>What a lost connection hasn't taken away would stand there twice.</summary>
    static void RemoveUnits()
    {
        foreach (var srl in mQuadTree.Values.SelectMany(serials => serials))
            SceneUnitContainer.GetUnit(srl)?.DestroySelf();
    }

    static int IndexOf(float coordinate) => Math.Max(0, (int)MathF.Floor(coordinate / mVisibleCellRange) + ZoneCenterOffset);

    static ReadOnlySpan<int> SerialsIn(int cell) => CollectionsMarshal.AsSpan(mQuadTree.GetValueOrDefault(cell));

    static void Activate(int cell, bool isActive)
    {
        foreach (var srl in SerialsIn(cell))
            SceneUnitContainer.GetUnit<FarmResUnit>(srl)?.SetActive(isActive);
    }
}
