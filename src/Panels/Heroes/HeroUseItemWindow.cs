using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lets the player choose the hero who gets an item.</summary>
public sealed class HeroUseItemWindow(SceneObject parent) : HeroChoice(parent, "确定", UIMsg.MsgCode.CloseHeroAddEnergyPopWindow)
{
    int SelectId = Heroes?.OnlyHero ?? 0;
    NetItem? mNetItem;
    InventoryTypes mInventoryTypes;
    UIItemClickData? mClickData;

    public void OpenSelf(InventoryTypes kind, UIItemClickData click)
    {
        if (kind is InventoryTypes.CharacterEquip or > InventoryTypes.ChariotBag)
        {
            MyLog.LogError("使用位置有误");
            return;
        }

        mInventoryTypes = kind;
        mClickData = click;
        mNetItem = Find(kind, click);
        RefreshIcon();
    }

    public override void ClickHeroIcon(int id)
    {
        SelectId = id;
        RefreshHighLightIcon();
    }

    /// <summary>The window closes with the last one that the player carried.</summary>
    public void RefreshEnergtyCount()
    {
        if (mInventoryTypes is not (InventoryTypes.CharacterPocket or InventoryTypes.CharacterExtraBag) || mClickData is not { } click)
            return;

        mNetItem = Find(mInventoryTypes, click);
        if (mNetItem is not { ItemCount: > 0 })
            Post(UIMsg.MsgCode.CloseHeroAddEnergyPopWindow);
    }

    protected override void RefreshHighLightIcon()
    {
        foreach (var cell in mHeroIconList)
        {
            cell.SetSelect(cell.HeroId == SelectId, HeroDetailsIcon.ForItem);
            cell.SetUseItemId(mNetItem?.csvData.iItemID ?? 0);
        }
    }

    protected override void OnBtnConfirmClick()
    {
        if (Heroes?.GetHeroWithId(SelectId) is not { } hero)
        {
            ShowTip("未选择任何英雄");
        }
        else if (mNetItem?.csvData is not { } row || mClickData is not { } click)
        {
            ShowTip("数量不足");
        }
        else
        {
            var request = new ProtoUseItemRequest
            {
                itemSrl = click.ItemSrl,
                inventoryType = (int)mInventoryTypes,
                resId = click.InMapSrl,
                heroId = hero.NetSrl,
            };
            NetworkManager.Instance.Ask<ProtoUseItemResponse>(
                new InventoryBtnUse.UseItemCallBack(row.sItemName, click.ItemPosition, row.iItemID, click.ItemSrl),
                server => server.ProtoUseItemRequest(request));
        }
    }

    static NetItem? Find(InventoryTypes kind, UIItemClickData click) => (kind switch
    {
        InventoryTypes.CharacterPocket => NetData.Instance.MainPlayerData?.Inventory?.Pocket,
        InventoryTypes.CharacterExtraBag => NetData.Instance.MainPlayerData?.Inventory?.ExtraBag,
        InventoryTypes.MapBox => NetData.Instance.FarmMapResource?.GetFarmInMapBox(click.InMapSrl),
        InventoryTypes.Car or InventoryTypes.Bike => Buildings.Find<NetHomeBuildDriven>(click.InMapSrl)?.ItemBox,
        InventoryTypes.ChariotBag => NetGarageData.Own?.GetCurChariotBag(),
        _ => (NetInvenBox?)Buildings.Find<NetHomeBuildBox>(click.InMapSrl)?.ItemBox,
    })?.GetItem<NetItem>(click.ItemSrl);
}
