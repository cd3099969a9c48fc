/*
 * Plays a new player's whole way once: login, choice of the second role, a name, and the arrival
 * at home. Every step waits for what the one before it brings about, since scenes load and the
 * role list glides while real time passes.
 */
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Game.Tests.UI;

public class RoadTests
{
    [GameFact]
    public void A_new_player_gets_from_the_first_picture_to_the_home_with_mouse_and_keys()
    {
        using var game = new GameDriver();
        game.GoToTheGate();
        game.Type("edda");
        game.Press(Key.Enter);
        game.Until(() => NetData.Instance.LoginInfo is { CurState: NetLoginInfo.State.None }, "the login");
        game.Press(Key.Enter);
        game.Until(() => game.Scene == LoadingConfig.selectRole, "the choice of a role");
        // The scene is already current while the loading picture still covers it.
        game.Until(() => !LoadingSceneComponent.isLoading, "the end of the loading picture");

        // The first role rests further to the left than the others, to leave room for the figure.
        game.Until(() => IsAtRest(game, 0, 200), "the first role in its place");
        game.Click("SelectRolePanel(Clone)/RoleScrollView/Table/Role_1/mask");
        game.Until(() => IsAtRest(game, 1, 0), "the second role in its place");

        // Set directly and not typed: a line break alone must count as no name.
        game.Seen("SelectRolePanel(Clone)/Input")!.Get<InputField>()!.Text = "\n";
        game.Click("SelectRolePanel(Clone)/CreateBtn");
        game.Until(() => game.TextOf("MsgBoxYes(Clone)/MsgBox/txt_content") == "Give yourself a name first.", "the request for a name");
        game.Click("MsgBoxYes(Clone)/MsgBox/btn_yes");
        game.Click("SelectRolePanel(Clone)/Input");
        game.Type("Edda");
        game.Click("SelectRolePanel(Clone)/CreateBtn");
        game.Until(() => game.Scene == LoadingConfig.homeland && !LoadingSceneComponent.isLoading, "the home");
        Assert.True(NetData.Instance.LoginInfo!.IsCanReconnected);
        // Role_1 is the second entry counted from 0, and types count from 1, hence 2.
        Assert.Equal(("Edda", 2), (NetData.Instance.MainPlayerData!.Name, NetData.Instance.MainPlayerData.RoleType));
    }

    /// <summary>
    /// At rest the view's offset equals the role's place plus the extra, within 0.01, and the role
    /// has grown to full size. A role at 300 with an extra of 0 needs an offset of 300. The panel
    /// must already be shown.
    /// </summary>
    static bool IsAtRest(GameDriver game, int role, float extra)
    {
        var view = game.Seen("SelectRolePanel(Clone)/RoleScrollView")!;
        var place = view.Find($"Table/Role_{role}")!.Transform;
        return MathF.Abs(view.Get<Panel>()!.ClipOffset.X - place.LocalPosition.X - extra) < 0.01f && place.LocalScale.X > 0.99f;
    }
}
