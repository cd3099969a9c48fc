using System.Globalization;
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A building on the small map. In somebody else's home, what stands under a roof is hidden.</summary>
public sealed class BuildMiniMapIcon : MiniMapIcon
{
    readonly HomeBuildPropBase _Property;
    readonly HomeCell? _Cell;
    Vector3 _CenterPos;

    public BuildMiniMapIcon(HomeBuildPropBase property, SceneObject parent, int depth)
        : base(PathDef.MainCity.MiniIconFarm, null, parent, depth)
    {
        _Property = property;
        _Cell = HomeSceneContainer.Ground?.GetCell(property.CellId);
        _CenterPos = property.Center;
        myRoot.Name = property.UnitSrl.ToString(CultureInfo.InvariantCulture);
    }

    public bool IsFloor => NetHomeBuild.IsFloor(_Property.ModelData);

    /// <summary>Only defences stay upright; all else turns with the ground.</summary>
    public bool IsUpright => _Property.ModelData.iType == NetHomeBuild.type_defence;

    /// <summary>A wall lies along its side of the cell.</summary>
    public void InitPose(Vector3 mapCenter, float pixelRate, float offsetAngle)
    {
        var half = HomeCell.CellSize / 2 * pixelRate;
        var isWall = _Property.ModelData.iType == NetHomeBuild.type_base && !IsFloor;
        var (shift, turn) = _Property.Orientation switch
        {
            _ when !isWall => (Vector3.Zero, -offsetAngle),
            NetHomeBuild.ori_left => (new(-half, 0, 0), 90),
            NetHomeBuild.ori_right => (new(half, 0, 0), 90),
            NetHomeBuild.ori_fwd => (new(0, half, 0), 0),
            _ => (new(0, -half, 0), 0),
        };
        Place(ToMap(_CenterPos, mapCenter, pixelRate) + shift, turn);
    }

    public override void Update(Vector3 mapCenter, float pixelRate, float offsetAngle)
    {
        if (!IsFloor && NetData.Instance.HomeData is { IsMyHome: false } && _Cell is { } cell && myRoot.ActiveSelf == cell.HasRoof)
            myRoot.SetActive(!cell.HasRoof);
    }

    public void ChangeCenterPos(Vector3 position) => _CenterPos = position;
}
