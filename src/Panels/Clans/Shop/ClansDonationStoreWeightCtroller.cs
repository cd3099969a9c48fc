using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The clan's two shops, which sell clothes and weapons for contribution.</summary>
public sealed class ClansDonationStoreWeightCtroller(SceneObject subWidget, ContributionDisplay donation)
    : ClanView(PathDef.Clans.ClansDonationStoreWeight, subWidget)
{
    List<DonateStoreItemCtrl> _CellList = [];

    public override void OpenSelf()
    {
        if (NetData.Instance is not { ClanShop: { } shop, MyClan: not null })
            return;

        ResetTabs(shop);
        donation.Show();
        _CellList = new ClanList(_SelfTran, "ScrollView").Fill(
            PathDef.Clans.DonateStoreItem, shop.lItems, (cell, goods) => new DonateStoreItemCtrl(cell, shop, goods));
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.OnClanShopItemClicked)
        {
            foreach (var cell in _CellList)
                cell.Select(msg.Data as NetClanShopItem);
        }
        else if (msg.Code == UIMsg.MsgCode.ClanUpdateShop)
        {
            donation.Show();
            _CellList.ForEach(cell => cell.Refresh());
        }
    }

    static void EquipmentBtnClick() => AskFor(NetClanBuilds.Func_Equip);

    static void WeaponsBtnClick() => AskFor(NetClanBuilds.Func_Weapon);

    static void AskFor(int shopId)
    {
        ClanParts.Lobby?.ProtoGentesShopInfoRequest(new() { shopId = shopId });
        StartWait();
    }

    void ResetTabs(NetClanShop shop)
    {
        ResetTab("EquipmentBtn", EquipmentBtnClick, shop.FuncId == NetClanBuilds.Func_Equip);
        ResetTab("WeaponsBtn", WeaponsBtnClick, shop.FuncId == NetClanBuilds.Func_Weapon);
    }

    void ResetTab(string path, Action click, bool isChosen)
    {
        var tab = _SelfTran.Bind(path, click);
        tab.Find<Sprite>("ChoseBg").Object.SetActive(isChosen);
        tab.Find<Sprite>("NormalBg").Object.SetActive(!isChosen);
    }
}
