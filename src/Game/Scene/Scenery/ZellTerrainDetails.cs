/*
 * Shows the recorded details of the cells around a viewer and hides the rest. OnCreated sorts the
 * details by cell and works out how many cells the range spans; OnFrame then compares the window
 * of cells wanted now with the one shown. Cells that drop out give their objects back to pools,
 * and cells that come in draw from those pools before anything new is instantiated. There is one
 * pool per prototype for the light and one for the shade.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Keeps objects for the grass, flowers and pebbles near the camera, and uses them again as it moves on.</summary>
[Element("ZellTerrainDetails")]
public sealed partial class ZellTerrainDetails : Component
{
    const int FramesBetween = 8;
    const float LeastRange = 10;
    const float MostRange = 100;

    [NotCopied] readonly Dictionary<long, RuntimePatch> mActivePatches = [];
    /// <summary>
    /// The details of each cell by its key, filled once in OnCreated. A cell without details has no
    /// entry and so never gets a patch.
    /// </summary>
    [NotCopied] readonly Dictionary<long, List<DetailObjectInfo>> mDictInfo = [];
    [NotCopied] Queue<SceneObject>[] mlObjPool = [];
    [NotCopied] Queue<SceneObject>[] mlObjPoolShadow = [];
    Vector2 mCellSize = Vector2.One;
    int mActivePatch_x = 1;
    int mActivePatch_z = 1;
    /// <summary>
    /// Counts objects made, not objects shown: it doesn't go down when they return to a pool.
    /// </summary>
    int mnCreatedGameObj;
    Window shown = Window.None;

    /// <summary>Streams around <see cref="ViewCenter"/> instead of the main camera.</summary>
    [field: ThreadStatic] public static bool RealTimeViewCenter { get; set; }

    [field: ThreadStatic] public static Vector3 ViewCenter { get; set; }

    /// <summary>Where the light came from when the details were recorded.</summary>
    public Vector3 LightAngle { get; set; } = -Vector3.UnitY;

    /// <summary>No more objects are ever made.</summary>
    public int maxInstanceCount { get; set; } = 2048;

    public DetailInfo? mDetailData { get; set; }

    /// <summary>
    /// Indexed by protoIdx. Where an entry is null or the list too short, InitPatch leaves the
    /// detail out.
    /// </summary>
    public Template?[] prototypeList { get; set; } = [];

    /// <summary>What stands in for each prototype in the shade.</summary>
    public Template?[] shadowPrototypeList { get; set; } = [];

    /// <summary>
    /// Read in OnCreated only, which caps it at MostRange; a later change doesn't move the window's
    /// edges.
    /// </summary>
    public float ActiveRange { get; set; } = 30;

    public int DetailProtoTypeCount => mDetailData?.prototypes.Length ?? 0;

    /// <summary>
    /// The column fills the upper 32 bits, so no two cells share a key: column 1, row 2 gives
    /// 4294967296 + 2.
    /// </summary>
    public static long GetKey(int x, int z) => ((long)x << 32) + z;

    protected override void OnCreated()
    {
        mlObjPool = [.. Enumerable.Range(0, DetailProtoTypeCount).Select(_ => new Queue<SceneObject>())];
        mlObjPoolShadow = [.. mlObjPool.Select(_ => new Queue<SceneObject>())];
        ActiveRange = MathF.Min(ActiveRange, MostRange);
        // Without data by now mDictInfo stays empty, and details set later are not shown.
        if (mDetailData is not { } data)
            return;

        mCellSize = new Vector2(data.terrainSize.X / data.detailWidth, data.terrainSize.Z / data.detailHeight);
        // Rounded up so that the whole range is covered: a range of 30 over cells of 4 gives 8
        // cells to each side of the viewer's own.
        mActivePatch_x = (int)MathF.Ceiling(MathF.Max(ActiveRange, LeastRange) / mCellSize.X);
        mActivePatch_z = (int)MathF.Ceiling(MathF.Max(ActiveRange, LeastRange) / mCellSize.Y);
        foreach (var cell in data.details.GroupBy(detail => detail.dataKey))
            mDictInfo[cell.Key] = [.. cell];
    }

    protected override void OnFrame()
    {
        if (Time.Frame % FramesBetween != 0 || mDetailData is not { } data)
            return;

        // Cells are counted in the terrain's own space, so the viewer's world position is
        // converted first.
        var viewer = Transform.ToLocal(RealTimeViewCenter ? ViewCenter : Camera.Main?.Transform.Position ?? Vector3.Zero);
        var (left, right) = Around(viewer.X / mCellSize.X, mActivePatch_x, data.detailWidth);
        var (near, far) = Around(viewer.Z / mCellSize.Y, mActivePatch_z, data.detailHeight);
        var wanted = new Window(left, right, near, far);
        if (wanted == shown)
            return;

        // Cells leave first, so that those that enter can have their objects.
        Visit(shown, wanted, isEntering: false);
        // The cells in both windows are skipped by both visits and keep their objects.
        Visit(wanted, shown, isEntering: true);
        shown = wanted;
    }

    static (int From, int To) Around(float place, int reach, int count)
    {
        // A long, so that taking the reach from int.MinValue below can't overflow. A place that
        // isn't finite lands far outside and yields no cells.
        var cell = float.IsFinite(place) ? (long)(int)MathF.Floor(place) : int.MinValue;
        // The ends are clamped differently so that a viewer far off gets an empty range. With 10
        // cells and a reach of 3, cell 2 gives 0 to 5, but cell 20 gives 10 to 9, which the loops
        // in Visit pass over.
        return ((int)Math.Clamp(cell - reach, 0, count), (int)Math.Clamp(cell + reach, -1, count - 1));
    }

    void Visit(Window cells, Window except, bool isEntering)
    {
        for (var x = cells.Left; x <= cells.Right; x++)
        {
            for (var z = cells.Near; z <= cells.Far; z++)
            {
                if (except.Holds(x, z))
                    continue;

                if (isEntering)
                    AddNewPatch(GetKey(x, z));
                else
                    RemovePatch(GetKey(x, z));
            }
        }
    }

    void AddNewPatch(long key)
    {
        if (!mActivePatches.ContainsKey(key) && mDictInfo.TryGetValue(key, out var details))
            mActivePatches[key] = InitPatch(key, details);
    }

    RuntimePatch InitPatch(long key, List<DetailObjectInfo> details)
    {
        var patch = new RuntimePatch(key, DetailProtoTypeCount);
        foreach (var detail in details)
        {
            // As uint a negative index becomes huge, so one comparison covers both ends and guards
            // the pools and the patch's lists.
            if ((uint)detail.protoIdx >= DetailProtoTypeCount)
                continue;

            if (!PoolOf(detail.protoIdx, detail.isInShadow).TryDequeue(out var item))
            {
                // The limit counts only when the pool is empty. The rest of the cell is then left
                // out until it leaves the window and enters again.
                if (mnCreatedGameObj >= maxInstanceCount)
                    break;
                if ((detail.isInShadow ? shadowPrototypeList : prototypeList).ElementAtOrDefault(detail.protoIdx) is not { } template)
                    continue;

                item = template.Instantiate(Object);
                mnCreatedGameObj++;
            }

            // A pooled object still has the place and size of its last detail, so all of them are
            // set anew.
            item.SetActive(true);
            item.Transform.LocalPosition = detail.localPos;
            item.Transform.LocalRotation = detail.localRot;
            item.Transform.LocalScale = new Vector3(detail.width, detail.height, detail.width);
            patch.lObjPool[detail.protoIdx].Add(new CachedObjet(item, detail.isInShadow));
        }

        return patch;
    }

    void RemovePatch(long key)
    {
        if (!mActivePatches.Remove(key, out var patch))
            return;

        for (var prototype = 0; prototype < patch.lObjPool.Length; prototype++)
        {
            foreach (var (item, isShadow) in patch.lObjPool[prototype])
            {
                // It stays a child of the terrain, merely inactive, and goes back to the pool of
                // its own template.
                item.SetActive(false);
                PoolOf(prototype, isShadow).Enqueue(item);
            }
        }
    }

    Queue<SceneObject> PoolOf(int prototype, bool isShadow) => (isShadow ? mlObjPoolShadow : mlObjPool)[prototype];

    readonly record struct CachedObjet(SceneObject Go, bool IsShadow);

    /// <summary>The cells from one column and row to another, both included.</summary>
    readonly record struct Window(int Left, int Right, int Near, int Far)
    {
        /// <summary>
        /// The right end lies before the left, so Visit finds no cell in it and Holds is false for
        /// all.
        /// </summary>
        public static Window None => new(0, -1, 0, -1);

        public bool Holds(int x, int z) => x >= Left && x <= Right && z >= Near && z <= Far;
    }

    /// <summary>The objects of a cell that is shown, by prototype.</summary>
    sealed class RuntimePatch(long key, int prototypes)
    {
        public long PatchKey { get; } = key;

        public List<CachedObjet>[] lObjPool { get; } = [.. Enumerable.Range(0, prototypes).Select(_ => new List<CachedObjet>())];
    }
}
