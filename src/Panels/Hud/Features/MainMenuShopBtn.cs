using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks for the store, which opens with the answers. Its red sign also tells of a supply box that is free.</summary>
public sealed class MainMenuShopBtn : MenuButton
{
    const int FramesBetweenLooks = 60;

    public MainMenuShopBtn(SceneObject parent) : base(parent, PathDef.MainCity.MainMenuShop, "txt_MainMenuBtn_Shop") =>
        RefreshRedSign();

    public override void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks == 0)
            RefreshRedSign();
    }

    protected override void OnPressed() => StoreOpening.AskForPacks();

    /// <summary>Also on a new map it is lit from the beginning: to the board, a sign that lights up is news.</summary>
    void RefreshRedSign() =>
        EnableShowRedSign(State is { NetStoreData.IsShowStoreSubTypeActivityRedSign: true } or { SuplyBox.HasFreeBox: true });
}
