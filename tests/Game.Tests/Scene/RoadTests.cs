using GameTests;
using Zell.GameData;
using Zell.Scene;

namespace Game.Tests.Scene;

public class RoadTests
{
    [GameFact]
    public void Who_logs_in_comes_home_through_the_loading_scene()
    {
        using var game = new ServedGame();
        var loaded = 0;
        SceneDefine.OnSwitchComplete += () => loaded++;
        game.EnterGame();
        game.Until(() => loaded == 1, "the home");

        var scenes = game.World.World.Scenes;
        Assert.Equal(LoadingConfig.homeland, scenes.Current.Name);
        Assert.Equal((false, 0, LocalData.DefaultHomeMapId), (LoadingSceneComponent.isLoading, LoadingSceneComponent.LoadedMapId, LoadingSceneComponent.LoadedCfg!.iMapID));
        Assert.Null(scenes.Find<LoadingSceneComponent>());
    }
}
