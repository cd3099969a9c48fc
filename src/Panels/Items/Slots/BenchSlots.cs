using System.Globalization;
using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>A slot of a building that makes things.</summary>
public abstract class BenchItemController(ProductionItemTypes part) : BuildingItemController
{
    public override ItemPlace Place => Buildings.Place(BuildSrl, InventoryTypes.HomeProduct, part);

    protected override bool ShowsName => false;

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnProductItemClick;

    /// <summary>
    /// Takes the whole stack out, onto one of its kind that has room for all of it or into a free cell; in full bags, as much as fits. What finds
    /// no room there goes into a crate.
    /// </summary>
    public override void DoubleClickEquipItem() => TakeOut();

    /// <summary>Does what a double click does, and answers whether there was any room.</summary>
    public bool TakeOut()
    {
        if (Bags is not { } bags)
            return false;

        (NetInvenBox Box, ItemPlace Place)[] goals =
            [(bags.Pocket, new(InventoryTypes.CharacterPocket)), (bags.ExtraBag, new(InventoryTypes.CharacterExtraBag))];
        return SendWhole(goals) || SendToFirst(Place, goals) || PutIntoCrate();
    }

    /// <summary>Takes one of the sizes that the benches' cells have; any other number leaves the template's.</summary>
    protected void ChangeSize(int sizeIndex)
    {
        (float Touch, float Border, float BarY)? size = sizeIndex switch
        {
            2 => (142, 150, -72),
            3 => (110, 120, -52),
            4 => (120, 130, -58),
            5 => (90, 100, -43),
            8 => (100, 110, -48),
            9 => (80, 90, -38),
            _ => null,
        };
        if (size is var (touch, border, barY))
            ChangeSize(border, touch, touch, barY);
        if (sizeIndex == 9)
            _ItemNumber.Transform.LocalPosition = new Vector3(-10, -35, 0);
    }

    bool PutIntoCrate()
    {
        var crate = SendToCrate();
        if (crate is null)
            ShowTip("背包空余不足");
        else
            ShowTip("txt_server_into_crate", crate.Name);
        return crate is not null;
    }

    protected void ShowCount(NetItem item) => _ItemNumber.Text = item.ItemCount.ToString(CultureInfo.InvariantCulture);
}

/// <summary>A slot for what goes into the making.</summary>
public sealed class ProductNeedItemController() : BenchItemController(ProductionItemTypes.NeedItem)
{
    internal override NetInvenBox? Box => Buildings.Find<NetHomeBuildProduction>(BuildSrl)?.NeedItemBox;

    internal override bool IsGone => Buildings.Find<NetHomeBuildProduction>(BuildSrl) is null;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, int idx, int sizeIndex)
    {
        InitItemCtrl(dragPanel, parentGo);
        ItemIndex = idx;
        ChangeSize(sizeIndex);
    }

    public override void InitItem(NetItem? data)
    {
        base.InitItem(data);
        if (ItemData is { } item)
            ShowCount(item);
    }
}

/// <summary>The slot for what burns.</summary>
public sealed class FuelItemController() : BenchItemController(ProductionItemTypes.FuelItem)
{
    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnFuelItemClick;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, int sizeIndex)
    {
        InitItemCtrl(dragPanel, parentGo);
        Object.Get<Button>()!.Clicked = Choose;
        if (sizeIndex is 3 or 5 or 9)
            ChangeSize(sizeIndex);
    }

    /// <summary>A click on the empty grate fetches something to burn.</summary>
    void Choose()
    {
        if (!IsEmpty)
            OnItemClick();
        else if (Buildings.Find<NetHomeBuildProduction>(BuildSrl) is { } bench && NetData.Instance.HomeData is { IsMyHome: true })
            RecipeSupply.LightFire(bench);
    }
}

/// <summary>A slot for what is made.</summary>
public sealed class ProductItemController() : BenchItemController(ProductionItemTypes.ProductItem)
{
    const int Large = 2;

    public new void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo)
    {
        base.InitItemCtrl(dragPanel, parentGo);
        ChangeSize(Large);
    }

    /// <summary>Whoever is hungry or thirsty eats and drinks at the fire. Anything else he takes.</summary>
    protected override void OnBtnRightClick()
    {
        if (ItemData?.csvData is { } row && NetData.Instance.MainPlayerData is { } player
            && LocalData.Instance.Supply.TryGetValue(row.iItemID, out var supply) && SupplyRule.Helps(TableSet.Current, supply, player.Lacks))
        {
            var request = new ProtoUseItemRequest { itemSrl = ItemSrl, inventoryType = (int)InventoryTypes.HomeProduct, resId = BuildSrl };
            NetworkManager.Instance.Ask<ProtoUseItemResponse>(
                new InventoryBtnUse.UseItemCallBack(row.sItemName, Object.Transform.Position, row.iItemID, ItemSrl),
                server => server.ProtoUseItemRequest(request));
            return;
        }

        base.OnBtnRightClick();
    }

    /// <summary>Shows faintly what will come.</summary>
    public void InitItemIcon(int itemId)
    {
        ShowPicture(itemId, "InitItemIcon有不存在的道具id=");
        ForgetItem();
        _ItemIcon.Alpha = 0.5f;
    }

    public void RecoverItemAlpha(NetItem? item)
    {
        if (item is not { ItemCount: > 0 })
            return;

        _ItemIcon.Alpha = 1;
        ShowCount(item);
    }
}
