using System.Globalization;
using System.Numerics;
using Engine;
using Zell.Scene;

namespace Zell.UI;

/// <summary>A mark on the small map. This one stands where its unit stands and points where it looks.</summary>
public abstract class MiniMapIcon
{
    protected MiniMapIcon(string template, IModelUnit? unit, SceneObject parent, int depth)
    {
        Unit = unit;
        myRoot = UIUtiliy.Make(template, parent);
        _IconImg = myRoot.Get<Sprite>();
        if (unit is not null)
            myRoot.Name = unit.Srl.ToString(CultureInfo.InvariantCulture);
        UpdateDepth(depth);
    }

    /// <summary>Null for borders and buildings.</summary>
    public IModelUnit? Unit { get; }

    public SceneObject myRoot { get; }

    /// <summary>Pixels by which the mark makes room for another.</summary>
    public Vector3 Aside { get; set; }

    protected Sprite? _IconImg { get; }

    /// <summary>The place on the map of a place in the world.</summary>
    /// <param name="pixelRate">Pixels a metre.</param>
    public static Vector3 ToMap(Vector3 position, Vector3 mapCenter, float pixelRate) =>
        new Vector3(position.X - mapCenter.X, position.Z - mapCenter.Z, 0) * pixelRate;

    /// <param name="offsetAngle">The degrees by which the map is turned, for marks that stay upright.</param>
    public virtual void Update(Vector3 mapCenter, float pixelRate, float offsetAngle)
    {
        if (Unit is { } unit and not EngineObject { IsDestroyed: true })
            Place(ToMap(unit.Position, mapCenter, pixelRate) + Aside, GetAngle());
    }

    /// <param name="pixelPerfect">The mark takes the size that belongs to the picture.</param>
    public virtual void ChangeIcon(string iconPath, bool pixelPerfect)
    {
        if (_IconImg is null || iconPath == "" || FieldUIController.miniIocnManager is not { } pictures
            || pictures.GetSpriteFromName(iconPath, out var size) is not { } picture)
            return;

        _IconImg.Picture = picture;
        if (pixelPerfect)
            _IconImg.Size = size;
    }

    /// <summary>The turn on the screen, counter-clockwise in degrees, that shows the unit's heading.</summary>
    public float GetAngle() => Unit is { Direction: var ahead } ? -((MathF.Atan2(ahead.X, ahead.Z) * Rotation.ToDegrees + 360) % 360) : 0;

    public void UpdateDepth(int depth) => _IconImg?.Depth = depth;

    protected void Place(Vector3 position, float degrees)
    {
        var place = myRoot.Transform;
        var turn = Rotation.Euler(0, 0, degrees);
        if (place.LocalPosition != position || place.LocalRotation != turn)
        {
            place.LocalPosition = position;
            place.LocalRotation = turn;
        }
    }
}
