using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks for the store, which opens with the answers. Its red sign also tells of a supply box that is free.</summary>
public sealed class MainMenuShopBtn : MenuButton
{
    const int FirstTab = 1;
    const int FirstTabWithoutPay = 3;
    const int FramesBetweenLooks = 60;

    public MainMenuShopBtn(SceneObject parent) : base(parent, PathDef.MainCity.MainMenuShop, "txt_MainMenuBtn_Shop") =>
        EnableShowRedSign(State.NetStoreData is { IsShowStoreSubTypeActivityRedSign: true });

    public override void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks == 0 && State is { SuplyBox: { } boxes, NetStoreData.IsShowStoreSubTypeActivityRedSign: false })
            EnableShowRedSign(boxes.lBox.Exists(box => box is { BoxState: 0, TimeLeft: 0 }));
    }

    protected override void OnPressed()
    {
        State.NetStoreData?.StoreTabType = GameDefine.IsBlockedPay ? FirstTabWithoutPay : FirstTab;
        CharacterGoldCtrl.AwakeRequestGoods();
    }
}
