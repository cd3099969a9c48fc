using Engine;
using Zell.GameData;

namespace Zell.Scene;

partial class HomeContainer
{
    /// <summary>Seconds between two looks at which walls are in the way.</summary>
    const double WallPause = 0.1;

    readonly LowMeshes lowMeshes = new();
    double lastWallLook = double.NegativeInfinity;

    /// <summary>What the player has to see whole, though a wall stands before it; null for nothing.</summary>
    protected virtual Predicate<HomeCell>? RoomsToSee =>
        PlayerPlace is { } place && Ground.IsIndoors(place) ? static cell => cell.HasRoof : null;

    /// <summary>Lets the player look over the walls between the camera and the room that he is in, or that he furnishes.</summary>
    protected void LookOverWalls()
    {
        if (Time.Now - lastWallLook < WallPause || CameraDriven.Main is null || Camera.Main is not { Transform.Forward: var view })
            return;

        lastWallLook = Time.Now;
        var isRoom = RoomsToSee;
        foreach (var building in NetBuildings.Values)
        {
            if (building.ModelData.iType == NetHomeBuild.type_base
                && SceneUnitContainer.GetUnit<HomeUnitInfra>(building.UnitSrl) is { IsWall: true } wall)
                wall.ShowLow(isRoom is not null && wall.HidesRoom(view, isRoom), lowMeshes);
        }
    }
}
