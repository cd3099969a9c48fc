using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Game.Tests.UI;

public class RoadTests
{
    [GameFact]
    public void A_new_player_gets_from_the_first_picture_to_the_home_with_mouse_and_keys()
    {
        using var game = new PlayedGame();
        game.GoToTheGate();
        game.Type("edda");
        game.Press(Key.Enter);
        game.Until(() => game.Scene == LoadingConfig.selectRole, "the choice of a role");
        game.Until(() => !LoadingSceneComponent.isLoading, "the end of the loading picture");

        game.Click("SelectRolePanel(Clone)/CreateBtn");
        game.Until(() => game.TextOf("MsgBoxYes(Clone)/MsgBox/txt_content") == "Give yourself a name first.", "the request for a name");
        game.Click("MsgBoxYes(Clone)/MsgBox/btn_yes");
        game.Click("SelectRolePanel(Clone)/Input");
        game.Type("Edda");
        game.Click("SelectRolePanel(Clone)/CreateBtn");
        game.Until(() => game.Scene == LoadingConfig.homeland && !LoadingSceneComponent.isLoading, "the home");
        Assert.Equal("Edda", NetData.Instance.MainPlayerData!.Name);
    }
}
