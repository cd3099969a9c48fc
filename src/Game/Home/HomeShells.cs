using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

// The rest is not built yet.

/// <summary>A building as it stands in the home that is shown.</summary>
public sealed class HomeNetBuildProp(NetHomeBuild info, CSVHomeBuildModel model, Vector3 center) : IGroundFocus
{
    public NetHomeBuild BuildInfo => info;

    public CSVHomeBuildModel ModelData => model;

    public long BuildSrl => info.BuildSrl;

    public int UnitSrl { get; set; }

    public Vector3 Center => center;

    public float Radius => 0;
}

/// <summary>A wall of a raided home at which the player stands.</summary>
public sealed record RobHomeWall(Vector3 Center, HomeNetBuildProp Info) : IGroundFocus
{
    public float Radius => Info.Radius;
}

public sealed class HomeUnitFence : Component
{
    public bool mbMainPlayerIn { get; set; }
}

public sealed class HomeUnitMine : Component
{
    public void SetBlast()
    {
    }
}

partial class HomeSceneContainer
{
    public static IGroundFocusProvider? _Container => null;

    public static Dictionary<long, HomeNetBuildProp> NetBuildings => [];

    public static void DelBuild(long srl)
    {
    }

    public static void OnAttackBuild(int skillId, long srl)
    {
    }
}
