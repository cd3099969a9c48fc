using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>
/// Lays what the player carries into a storage box or luggage. While something in there has its like in his bags, the button lays only that with it.
/// </summary>
sealed class StoreButtons : INUICtrlMsg
{
    readonly Button go_store_all;
    readonly Button go_stack_part;
    readonly long box;

    public StoreButtons(SceneObject root, long box)
    {
        this.box = box;
        go_store_all = root.Find<Button>("BtnGiveAll");
        go_store_all.Clicked = () => Send(BoxInteraction.StoreAll);
        go_stack_part = root.Find<Button>("BtnGiveSame");
        go_stack_part.Clicked = () => Send(BoxInteraction.StoreSame);
    }

    static NetInventory? Bags => NetData.Instance.MainPlayerData?.Inventory;

    static bool CarriesNothing => Bags is null or { Pocket.Empty: true, ExtraBag.Empty: true };

    /// <summary>There is more than the outfit with which he goes out again.</summary>
    static bool CarriesGoods => Bags is { } bags && bags.Pocket.Items.Concat(bags.ExtraBag.Items)
        .Any(static item => !NetHomeBuildBox.IsOutfit(item));

    public void Send(BoxInteraction type)
    {
        if (!CarriesNothing && ItemController.MayDeposit())
            type.Send(box);
    }

    /// <param name="content">What lies in there; null when the player may lay nothing with it.</param>
    public void Show(NetInvenBox? content)
    {
        var hasSame = content is not null && NetHomeBuildBox.HasSameInBag(content);
        go_stack_part.Object.SetActive(hasSame);
        go_store_all.Object.SetActive(!hasSame && content is not null);
        go_store_all.Object.Get<Sprite>()?.SetGrey(CarriesNothing);
        ShowKey();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is UIMsg.MsgCode.RefreshPocket or UIMsg.MsgCode.RefreshExtraBag)
            ShowKey();
    }

    public void OnUpdate()
    {
    }

    /// <summary>Nobody lays down his dressings by pressing a key once too often.</summary>
    void ShowKey()
    {
        foreach (var button in (ReadOnlySpan<Button>)[go_store_all, go_stack_part])
        {
            button.Object.Get<HotKey>()?.Enabled = CarriesGoods;
            button.Object.Find("Key")?.SetActive(CarriesGoods);
        }
    }
}
