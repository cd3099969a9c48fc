using System.Numerics;
using Engine;
using Stage.Scripts;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Steps;

/// <summary>How a script looks at maps.</summary>
static class ValleySteps
{
    const float PhotoAngle = 31;
    const float PhotoDistance = 21;

    /// <summary>Turns the device's clock on, or back, by so many seconds. The sun goes by it.</summary>
    [Step("later")]
    static void Later(Play play, Line line)
    {
        World.Current.Clock.UtcOffset += TimeSpan.FromSeconds(line.Number(0));
        play.Game.Frame();
    }

    /// <summary>"visit 5000" shows the scene of a map without asking the server, so with nothing on it that the server keeps.</summary>
    [Step("visit")]
    static void Visit(Play play, Line line)
    {
        var map = LocalData.Instance.MapConfig[(int)line.Number(0)];
        LoadingSceneComponent.StartLoad(map.iMapID, 0);
        play.Run($"until scene = \"{map.sMapRes}\"");
    }

    /// <summary>
    /// "photo quarry 2 3" is a picture without the interface, from lower down, of the place 2 m east and 3 m north of the player.
    /// Before a player is there, it shows the first screen's scene.
    /// </summary>
    [Step("photo", IsOutside = true)]
    static void Photo(Play play, Line line)
    {
        SceneObject? widgets = null;
        play.Seat.Run(() =>
        {
            widgets = World.Current.Scenes.Current.Find<UIRoot>()?.Object;
            widgets?.SetActive(false);
            play.Game.Frame();
            if (SceneUnitContainer.MainPlayer is not { } player)
                return;

            var camera = Camera.Main!.Transform;
            camera.Rotation = Rotation.Euler(PhotoAngle, 0, 0);
            camera.Position = player.Position + new Vector3(
                (float)line.Number(1, 0), 1.5f, (float)line.Number(2, 0)) - camera.Forward * PhotoDistance;
        });
        play.Window?.Save(play.Seat, line[0]);
        play.Seat.Run(() =>
        {
            if (SceneUnitContainer.MainPlayer is not null)
                Camera.Main!.Transform.Reset();
            widgets?.SetActive(true);
        });
    }
}
