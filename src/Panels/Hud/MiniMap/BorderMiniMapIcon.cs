using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The ground of the small map: its picture, the dark edge around it, and black blocks over the rooms that are closed.</summary>
/// <param name="_PixlMeter">Pixels a metre.</param>
public sealed class BorderMiniMapIcon(float _PixlMeter)
{
    const int MaskBorderSize = 400;
    const int borderMultiple = 64;
    const int MostMultiples = 999;

    /// <summary>
    /// The pixels by which the dark reaches into the map. Where two of its bars meet at the middle of a row of pixels, the map shines through:
    /// so they meet beside it.
    /// </summary>
    const float Inset = 20.25f;
    const int SyncInset = 24;

    static readonly (int MapId, string Path, string Key)[] placeNames =
    [
        (5005, "bg1/Label1", "txt_MinMap_Gobi_Desert"),
        (5005, "bg1/Label2", "txt_MinMap_Desert_town"),
        (5005, "bg1/Label3", "txt_MinMap_Small_camp"),
        (5005, "bg1/Label4", "txt_MinMap_petrol_station"),
        (5000, "bg1/Label", "txt_MiniMap_youtian"),
        (5000, "bg3/Label", "txt_MinMap_smilePlane"),
    ];

    SceneObject? myRoot;
    SceneObject? _Bg;
    Sprite? _MapBg;

    public static int GetMaxBorderSize(int size) =>
        Math.Clamp((size + borderMultiple - 1) / borderMultiple, 0, MostMultiples) * borderMultiple;

    /// <summary>Answers the next free depth.</summary>
    public int InitBorder(Vector3 center, Vector3 size, SceneObject parent, int depth)
    {
        var map = PixelsOf(size);
        var side = GetMaxBorderSize((int)MathF.Max(map.X, map.Y) + MaskBorderSize);
        var a = (side - map.X) / 2 + Inset;
        var b = (side - map.Y) / 2 + Inset;
        Frame(PathDef.MainCity.MiniIconBorder, center, parent, depth, new(a, side - 2 * b), (side - a) / 2, new(side, b), (side - b) / 2);
        return depth + 4;
    }

    public void InitSyncBorder(Vector3 center, Vector3 size, SceneObject parent, int depth)
    {
        const int Overhang = 200;
        var whole = PixelsOf(size) + new Vector2(MaskBorderSize);
        Frame(PathDef.MainCity.MiniIconBorder1, center, parent, depth,
            new(MaskBorderSize, whole.Y), whole.X / 2 - SyncInset, new(whole.X + Overhang, MaskBorderSize), whole.Y / 2 - SyncInset);
    }

    /// <param name="offset">In pixels, as is the size.</param>
    public void AddMapBg(string path, Vector3 offset, int width, int height)
    {
        if (path == "")
            return;

        _Bg = UIUtiliy.Make(path, myRoot);
        _Bg.Name = "bg";
        _Bg.Transform.LocalPosition = offset;
        _MapBg = _Bg.Find("bg4")?.Get<Sprite>();
        _MapBg?.Size = new(width, height);
        _MapBg?.Depth = 0;
    }

    /// <summary>Answers the marks beyond which the map can't be dragged.</summary>
    public Transform[] AddSyncMapBg(string path, Vector3 offset, int width, int height, int mapId)
    {
        AddMapBg(path, offset, width, height);
        if (_Bg is not { } ground)
            return [];

        foreach (var sprite in ground.GetAllBelow<Sprite>())
        {
            sprite.Size = new(width, height);
            sprite.Depth = 0;
        }
        foreach (var (_, label, key) in placeNames.Where(name => name.MapId == mapId))
            ground.Find<Label>(label).Text = LocalData.Instance.GetString(key);
        return [.. "1234".Select(name => ground.Find($"{name}")?.Transform).OfType<Transform>()];
    }

    /// <summary>Null when the map has no picture.</summary>
    public SceneObject? AddBlackRoom(Bounds room, Vector3 mapCenter, string roomName, int depthIndex)
    {
        if (_Bg is null || myRoot is null)
            return null;

        var block = UIUtiliy.Make(PathDef.MainCity.MiniIconBlackRoom, _Bg);
        block.Name = $"block_{roomName}";
        var sprite = block.Find<Sprite>("");
        sprite.Size = PixelsOf(room.Size);
        sprite.Depth = depthIndex + (_MapBg?.Depth ?? 0);
        block.Transform.LocalPosition =
            MiniMapIcon.ToMap(room.Center, mapCenter, _PixlMeter) - myRoot.Transform.LocalPosition - _Bg.Transform.LocalPosition;
        return block;
    }

    /// <summary>Shows the ground without the water that has run off.</summary>
    public void ShowDrained() => _Bg?.Find("bg4/Drained")?.SetActive(true);

    Vector2 PixelsOf(Vector3 size) => new((int)(size.X * _PixlMeter), (int)(size.Z * _PixlMeter));

    /// <summary>Lays four dark bars around the map: the upright ones so far to each side, the level ones so far up and down.</summary>
    void Frame(string template, Vector3 center, SceneObject parent, int depth, Vector2 upright, float x, Vector2 level, float y)
    {
        var frame = myRoot = UIUtiliy.Make(template, parent);
        frame.Name = "border";
        frame.Transform.LocalPosition = MiniMapIcon.ToMap(center, Vector3.Zero, _PixlMeter);
        Lay("Left", upright, -x, 0);
        Lay("Right", upright, x, 0);
        Lay("Top", level, 0, y);
        Lay("Down", level, 0, -y);

        void Lay(string name, Vector2 size, float right, float up)
        {
            var bar = frame.Find<Sprite>(name);
            bar.Size = size;
            bar.Depth = depth++;
            bar.Transform.LocalPosition = new(right, up, 0);
        }
    }
}
