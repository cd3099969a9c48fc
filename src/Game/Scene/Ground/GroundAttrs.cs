using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// Keeps what the player can collect from each ground cell of the scene. Its cells are those of the path grid on the same object.
/// </summary>
[Element("GroundAttrs")]
[StepOrder(-900)]
public sealed partial class GroundAttrs : Component
{
    /// <summary>Metres from which a dropped item is picked up.</summary>
    public const float DroppedItemRadius = 1.5f;

    const int CollectPoint = 1;
    const int DroppedItem = 2;
    const int BorderInset = 10;

    [ThreadStatic] static DataContainer? _instance;
    [ThreadStatic] static Bounds _Bounds;

    /// <summary>The side of a ground cell; 1 while no scene has ground data.</summary>
    public static float CellSize => _instance?.CellSize ?? 1;

    public static IGroundFocusProvider? FocusProvider => _instance;

    /// <summary>The ground cell of a position, which may lie outside the grid.</summary>
    public static void FormatPos(Vector3 position, out int x, out int z)
    {
        var offset = (position - (_instance?.Start ?? Vector3.Zero)) / CellSize;
        x = (int)MathF.Floor(offset.X);
        z = (int)MathF.Floor(offset.Z);
    }

    /// <summary>The middle of a ground cell.</summary>
    public static Vector3 GetPos(int x, int z) => (_instance?.Start ?? Vector3.Zero) + new Vector3(x + 0.5f, 0, z + 0.5f) * CellSize;

    public static bool IsGroundEmpty(int x, int z) => _instance is { } data && !data.HasAttr(x, z);

    /// <summary>Whether a position lies in the outermost cells of the ground, one more than the given number.</summary>
    public static bool IsGroundBorder(Vector3 position, int size)
    {
        if (_instance is not { } data)
            return false;

        FormatPos(position, out var x, out var z);
        return x <= size || x >= data.SizeX - 1 - size || z <= size || z >= data.SizeZ - 1 - size;
    }

    /// <summary>The low and the high corner of the ground within the border; the same place twice while no scene has ground data.</summary>
    public static (Vector2 Low, Vector2 High) WithinBorder(int size)
    {
        if (_instance is not { } data)
            return default;

        var start = new Vector2(data.Start.X, data.Start.Z);
        return (start + new Vector2(size + 1) * data.CellSize,
            start + new Vector2(data.SizeX - 1 - size, data.SizeZ - 1 - size) * data.CellSize);
    }

    /// <summary>A place a little inside the near or the left edge.</summary>
    public static Vector3 GetRandomBorderPos(Vector3 defaultPos)
    {
        if (_instance is not { } data)
            return defaultPos;

        var random = World.Current.Random;
        int a = random.Range(BorderInset, data.SizeX - BorderInset), b = random.Range(BorderInset, data.SizeZ - BorderInset);
        return random.Range(0, 2) == 1 ? GetPos(a, BorderInset) : GetPos(BorderInset, b);
    }

    public static Vector3 GetBoundCenter() => _Bounds.Center;

    public static Vector3 GetBoundSize() => _Bounds.Size;

    /// <summary>Of the things that are within reach of a place the one that lies nearest to it; null for none.</summary>
    public static CellAttr? FindNearest(Vector3 place) => _instance?.FindNearest(place);

    public static void RegisterAttr(long resSrl, Vector3 worldPos, CSVMapCollectPoint data) =>
        _instance?.Register(
            new CellAttr(resSrl, data.iCollectPointID, CollectPoint, worldPos, data.fItemActiveRange) { Tools = data.iListUseWeaponId });

    public static void RegisterAttr(long resSrl, Vector3 worldPos, CSVItemAll data) =>
        _instance?.Register(new CellAttr(resSrl, data.iItemID, DroppedItem, worldPos, DroppedItemRadius));

    public static void UnRegisterAttr(long srl) => _instance?.UnRegister(srl);

    protected override void OnCreated()
    {
        if (Object.Get<GridComponent>() is not { } component)
            MyLog.LogError($"\"{Name}\" has no grid component, which its ground attributes need.");
        else if (component.Grid is not { } grid)
            MyLog.LogError($"The grid of \"{Name}\" has no data: it must be baked first.");
        else
        {
            _instance = new DataContainer(grid);
            _Bounds = grid.Bounds;
        }
    }

    protected override void OnDestroyed() => _instance = null;
}
