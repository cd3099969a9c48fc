using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The player's own arrow.</summary>
public sealed class PlayerMiniMapIcon(IModelUnit unit, SceneObject parent, int depth)
    : MiniMapIcon(PathDef.MainCity.MiniIconMainPlayer, unit, parent, depth);

/// <summary>Anybody else who walks about.</summary>
public sealed class MonsterMiniMapIcon(IModelUnit unit, SceneObject parent, int depth)
    : MiniMapIcon(PathDef.MainCity.MiniIconMonster, unit, parent, depth);

/// <summary>A point, a chest or a vehicle: it stands upright however the map is turned.</summary>
public sealed class FarmMiniMapIcon(IModelUnit unit, SceneObject parent, int depth)
    : MiniMapIcon(PathDef.MainCity.MiniIconFarm, unit, parent, depth)
{
    public override void Update(Vector3 mapCenter, float pixelRate, float offsetAngle)
    {
        if (Unit is { } unit and not EngineObject { IsDestroyed: true })
            Place(ToMap(unit.Position, mapCenter, pixelRate), -offsetAngle);
    }
}

/// <summary>Stands upright at a fixed place, wherever its unit is.</summary>
public sealed class NpcBuildMiniMapIcon(IModelUnit? unit, SceneObject parent, int depth, Vector3 _Center)
    : MiniMapIcon(PathDef.MainCity.MiniIconFarm, unit, parent, depth)
{
    public override void Update(Vector3 mapCenter, float pixelRate, float offsetAngle) =>
        Place(ToMap(_Center, mapCenter, pixelRate), -offsetAngle);
}

/// <summary>A plain ground under the whole map.</summary>
public sealed class BgMiniMapIcon : MiniMapIcon
{
    const int MaskBorderSize = 220;

    readonly Sprite ground;

    public BgMiniMapIcon(Vector3 center, Vector3 size, float pixelRate, SceneObject parent, int depth)
        : base(PathDef.MainCity.MiniIconBorder, null, parent, depth)
    {
        myRoot.Name = "bg";
        ground = new SceneObject("ground", myRoot) { Layer = myRoot.Layer }.Add<Sprite>();
        ground.Size = new((int)(size.X * pixelRate) + MaskBorderSize, (int)(size.Z * pixelRate) + MaskBorderSize);
        ground.Depth = depth;
        Place(ToMap(center, Vector3.Zero, pixelRate), 0);
    }

    public override void ChangeIcon(string iconPath, bool pixelPerfect)
    {
        if (iconPath != "" && FieldUIController.miniIocnManager?.GetSpriteFromName(PathDef.MiniMapBuildFloor) is { } picture)
            ground.Picture = picture;
    }
}
