using System.Numerics;
using CSV;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>The place of a building that the server knows.</summary>
public class HomeNetBuildProp : HomeBuildPropBase, IGroundFocus
{
    public HomeNetBuildProp(NetHomeBuild buildInfo)
    {
        BuildInfo = buildInfo;
        RestoreEdit();
    }

    public NetHomeBuild BuildInfo { get; }

    public long BuildSrl => BuildInfo.BuildSrl;

    public sealed override CSVHomeBuildModel ModelData => BuildInfo.ModelData;

    /// <summary>A wall is turned to where it stands, at the edge of its cell.</summary>
    Vector3 IGroundFocus.Center => IsWall ? SceneUnitContainer.GetUnit<HomeUnitInfra>(UnitSrl)?.WallPlace ?? Center : Center;

    float IGroundFocus.Radius => IsWall ? 0 : Radius;

    bool IsWall => NetHomeBuild.IsWall(ModelData);

    /// <summary>The server has told what is left of the building.</summary>
    public virtual void OnAttacked(int hp)
    {
    }

    /// <summary>Goes back to where the server has it, and faces as it did.</summary>
    public void RestoreEdit()
    {
        ResetOri(BuildInfo.Orientation);
        ResetCell(BuildInfo.CellId);
    }
}
