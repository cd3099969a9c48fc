using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The button in the bag with which the player reads again what he has found of heroes' letters.</summary>
public sealed class LettersButton : INUICtrl
{
    readonly Button button;
    readonly SceneObject redSign;

    /// <param name="button">It stays hidden from a player who has none.</param>
    /// <param name="window">Where the letters are shown.</param>
    public LettersButton(Button button, SceneObject window)
    {
        this.button = button;
        redSign = button.Object.Find("RedSign")!;
        button.Object.Find<Label>("Label").Text = "txt_letters_bag";
        button.Clicked = () => _ = new HeroBgDescribe(window);
        button.Object.SetActive(NewLetters.Writers.Count > 0);
    }

    public void OnUpdate() => redSign.SetActive(NetData.Instance.NewLetters?.Total > 0);
}
