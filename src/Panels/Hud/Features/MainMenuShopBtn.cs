using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks for the store, which opens with the answers. Its red sign also tells of a supply box that is free.</summary>
public sealed class MainMenuShopBtn : MenuButton
{
    const int FramesBetweenLooks = 60;

    public MainMenuShopBtn(SceneObject parent) : base(parent, PathDef.MainCity.MainMenuShop, "txt_MainMenuBtn_Shop") =>
        EnableShowRedSign(State.NetStoreData is { IsShowStoreSubTypeActivityRedSign: true });

    public override void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks == 0 && State is { SuplyBox: { } boxes, NetStoreData.IsShowStoreSubTypeActivityRedSign: false })
            EnableShowRedSign(boxes.HasFreeBox);
    }

    protected override void OnPressed() => StoreOpening.AskForPacks();
}
