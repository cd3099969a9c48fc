using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One of the goods on a shelf.</summary>
public sealed class StoreGoodsCommonItemCtrl
{
    /// <summary>How much is seen of what is sold out.</summary>
    const float Faded = 0.4f;

    readonly SceneObject myRoot;
    readonly SceneObject select;
    readonly Sprite icon;
    readonly Sprite arrow;
    readonly Label name;
    readonly Label contentDes;
    readonly Label discount;
    readonly Label price;
    readonly Label count;

    public StoreGoodsCommonItemCtrl(SceneObject table)
    {
        myRoot = UIUtiliy.Make(PathDef.Store.PromotionItem, table);
        select = myRoot.Find("select")!;
        icon = myRoot.Find<Sprite>("icon");
        arrow = myRoot.Find<Sprite>("discount/arrow");
        name = myRoot.Find<Label>("name");
        contentDes = myRoot.Find<Label>("contentDes");
        discount = myRoot.Find<Label>("discount");
        price = myRoot.Find<Label>("price");
        count = myRoot.Find<Label>("count");
        myRoot.Find<Button>("clickBtn").Clicked = () => Post(UIMsg.MsgCode.SwitchSelectStoreGoods, this);
    }

    public int GoodsId { get; private set; }

    public int ItemId { get; private set; }

    /// <summary>How many items one purchase brings.</summary>
    public int SellNum { get; private set; }

    public int Price { get; private set; }

    public int LimitedType { get; private set; }

    public int RemainNum { get; private set; }

    public bool IsSoldOut => LimitedType != NetStoreGoodsData.LimitedType_0 && RemainNum <= 0;

    /// <param name="goods">Null hides the cell.</param>
    public void Show(NetStoreGoodsData? goods)
    {
        myRoot.SetActive(goods is not null);
        ShowSelect(false);
        if (goods is not { CsvStoreData: var row })
            return;

        GoodsId = row.iID;
        ItemId = row.iItemId;
        SellNum = row.iNum;
        LimitedType = row.iLimitedType;
        Price = goods.Price;
        RemainNum = goods.RemainNum;
        icon.Image = LocalData.Instance.ItemAll.GetValueOrDefault(ItemId)?.sIconPath ?? "";
        name.Text = row.sItemName;
        contentDes.Text = goods.ItemDes;
        price.Text = StoreCounter.Number(Price);
        count.Text = StoreCounter.Number(SellNum);
        ShowChange(goods.PricePercent);
        foreach (var piece in (Widget[])[icon, name, contentDes, price, count])
            piece.Alpha = IsSoldOut ? Faded : 1;
    }

    public void ShowSelect(bool isSelected) => select.SetActive(isSelected);

    void ShowChange(float percent)
    {
        discount.Object.SetActive(percent != 0);
        discount.Text = string.Create(CultureInfo.InvariantCulture, $"{percent:F2} %");
        discount.Color = arrow.Color = percent > 0 ? LocalData.Instance.NameLabelRed : LocalData.Instance.NameLabelGreen;
        arrow.FlipY = percent < 0;
    }
}
