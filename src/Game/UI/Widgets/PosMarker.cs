using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>An arrow at the edge of the screen that points at a place which the camera doesn't show.</summary>
public class PosMarker
{
    /// <summary>The part of the screen that markers of the field keep from its edges.</summary>
    protected const float FieldMargin = 0.05f;

    const float Middle = 0.5f;

    readonly SceneObject mGo;
    readonly Transform mIconT;
    readonly Camera? mUICam;
    readonly Vector2 low;
    readonly Vector2 high;
    Vector3 goal;

    /// <summary>The margins are parts of the screen, from the left and from the bottom. An icon without a path takes the colour.</summary>
    public PosMarker(
        SceneObject parent, Camera? uiCam, string path, Color color,
        float marginX, float marginYmin, float marginYmax, string? iconPath = null)
    {
        mUICam = uiCam;
        low = new(marginX, marginYmin);
        high = new(1 - marginX, marginYmax);
        mGo = UIUtiliy.Make(path, parent);
        var icon = mGo.Find<Sprite>("icon");
        mIconT = icon.Transform;
        if (string.IsNullOrWhiteSpace(iconPath))
            icon.Color = color;
        else
            icon.Picture = ResourceManager.Instance.UIAsset?.GetSprite(iconPath);
        mGo.Find<Sprite>("pos").Color = color;
        mGo.Find<Button>("pos").Clicked += OnBGClicked;
        onClicked = null;
    }

    public delegate void OnClicked();

    /// <summary>Without it the marker lets clicks through to the buttons that it passes over.</summary>
    public OnClicked? onClicked
    {
        get;
        set => mGo.Find<BoxCollider>("pos").Enabled = (field = value) is not null;
    }

    /// <summary>A marker for somebody on a map.</summary>
    public static PosMarker InField(SceneObject parent, Camera? uiCam, Color color, string? iconPath = null) =>
        new(parent, uiCam, PathDef.MainCity.MapPosMarker, color, FieldMargin, FieldMargin, 1 - FieldMargin, iconPath);

    /// <summary>Lets a click lead the player to the place at which the marker points.</summary>
    public PosMarker Leading()
    {
        onClicked = () => Post(UIMsg.MsgCode.WalkToPlace, goal);
        return this;
    }

    public void Scale(float size) => mGo.Transform.LocalScale = new Vector3(size, size, 1);

    public void SetActive(bool active) => mGo.OrNull()?.SetActive(active);

    /// <summary>Shows the marker pointing at a place; hides it for none.</summary>
    public void Follow(Vector3? worldPos)
    {
        SetActive(worldPos is not null);
        if (worldPos is { } place)
            OnUpdate(place);
    }

    public void OnUpdate(Vector3 worldPos)
    {
        goal = worldPos;
        if (Camera.Main is not { } main || mUICam.Missing() || mGo.Missing())
            return;

        var seen = main.ToViewport(worldPos);
        var isAhead = seen.Z > 0;
        var edge = ClearArea.FindBeside(
            EdgeTowards(isAhead ? new(seen.X - Middle, seen.Y - Middle) : AsSeen(main, worldPos - main.Transform.Position)), low, high, mUICam);
        var way = AsSeen(main, worldPos - (isAhead ? main.FromViewport(new(edge, seen.Z)) : main.Transform.Position));
        var angle = way.Length() > Rotation.Smallest ? MathF.Atan2(way.X, -way.Y) * Rotation.ToDegrees : 0;
        mGo.Transform.LocalRotation = Rotation.Euler(0, 0, angle);
        mIconT.LocalRotation = Rotation.Euler(0, 0, -angle);
        mGo.Transform.Position = mUICam.FromViewport(new(edge, 1)) with { Z = 0 };
    }

    public void DestroySelf() => mGo.OrNull()?.Destroy();

    /// <summary>A way over the ground as the camera sees it, which may have been turned: to the right, and ahead.</summary>
    static Vector2 AsSeen(Camera camera, Vector3 way)
    {
        var right = camera.Transform.Right.HorizonDirection().Normalized();
        return new(Vector3.Dot(way, right), way.Z * right.X - way.X * right.Z);
    }

    /// <summary>Where a way from the middle of the screen ends, or leaves it.</summary>
    Vector2 EdgeTowards(Vector2 way)
    {
        var length = MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y));
        return Vector2.Clamp(new Vector2(Middle) + way * (Middle / MathF.Max(length, Middle)), low, high);
    }

    void OnBGClicked() => onClicked?.Invoke();
}
