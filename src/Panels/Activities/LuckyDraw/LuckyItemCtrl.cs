/*
 * Dresses one cell of the ring for its prize: a ground by quality, the icon and the count.
 * OpenSelf fills the cell, and LuckyItemRandomCtrl then switches its border on and off as the
 * light passes.
 */
using CSV;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>One prize in the ring of the lucky draw.</summary>
public sealed class LuckyItemCtrl(SceneObject root)
{
    public const int Item_BG_Gold = 0;
    public const int Item_BG_Blue = 1;
    public const int Item_BG_White = 2;

    readonly SceneObject mSpriteBorder = root.Find("Border")!;

    public void OpenSelf(CSVArsenalInfo prize)
    {
        // Just one ground matches the quality; a value outside the three constants shows none.
        root.Find("BgGold")!.SetActive(prize.iItemQuality == Item_BG_Gold);
        root.Find("Sign")!.SetActive(prize.iItemQuality == Item_BG_Gold);
        root.Find("BgBlue")!.SetActive(prize.iItemQuality == Item_BG_Blue);
        root.Find("BgWhite")!.SetActive(prize.iItemQuality == Item_BG_White);
        SetHighLightState(false);
        GetItemInfo(prize);
        // Follows GetItemInfo, as both work on ItemIcon.
        root.Find<Sprite>("ItemIcon").SetGrey(NetData.Instance.HasAllForHome(prize.Prize.ItemId));
    }

    public void SetHighLightState(bool isLit) => mSpriteBorder.SetActive(isLit);

    void GetItemInfo(CSVArsenalInfo prize) => new ItemCell(root, "ItemIcon", "Number").Show(prize.Prize.ItemId, prize.Prize.Count);
}
