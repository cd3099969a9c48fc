using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>The way to the buildings of the home that is shown.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public static partial class HomeSceneContainer
{
    [field: ThreadStatic] public static Template? RoofTemplate { get; set; }

    /// <summary>Builds the roofs anew from their template.</summary>
    public static void RefreshRoofModels()
    {
    }

    /// <summary>Builds the home that the state holds.</summary>
    public static void InitScene()
    {
    }

    /// <summary>Shows the rooms that the player is in.</summary>
    public static void OnMainPlayerMoved(Vector3 position)
    {
    }

    public static void UpdateBuildState(long buildSrl)
    {
    }

    public static void ReplaceBuildModelColor(NetHomeBuild data)
    {
    }

    public static void AssignFarmRes2Cells(Vector3 center, long inMapSrl)
    {
    }

    public static void OnUpdate()
    {
    }

    public static void ClearScene()
    {
    }
}
