using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Shows the player's copper. Beside it, a tap on the gold does nothing.</summary>
public sealed class CharacterCopperCtrl : MoneyCtrl
{
    public CharacterCopperCtrl(SceneObject uiRoot) : base(uiRoot, "CharacterCoppers/GoldValue") =>
        uiRoot.Find("CharacterGold/Bg")?.Get<Button>()?.Clicked = OnBuyGoldClick;

    public void OnBuyGoldClick()
    {
    }

    private protected override long Amount(MainPlayerInfo player) => player.Copper;
}
