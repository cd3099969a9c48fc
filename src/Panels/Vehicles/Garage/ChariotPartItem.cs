using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A part that could be fitted.</summary>
public sealed class ChariotPartItem : UIComponent
{
    [UIWidget("item")] readonly Button btn = null!;
    [UIWidget("item/Light")] readonly SceneObject go_select = null!;
    [UIWidget("item/till1")] readonly Sprite img_fill = null!;
    [UIWidget("item/icon")] readonly Sprite img_icon = null!;
    [UIWidget("item/Text")] readonly Label lbl_name = null!;

    public void RefreshData(ChatiotPartItemData part, int row, Action<ChatiotPartItemData, int> chosen)
    {
        var item = part.Item.csvData;
        lbl_name.Text = item.sItemName;
        img_icon.Image = item.sIconPath;
        img_fill.Fill = ChariotSlot.ShareLeft(
            part.Item.Proto?.equipAttr?.durabilityCurrent ?? -1,
            LocalData.Instance.CarParts.GetValueOrDefault(item.iItemID)?.fAccLife ?? 0);
        btn.Clicked = () => chosen(part, row);
    }

    public void Select(bool isChosen) => go_select.SetActive(isChosen);

    protected override void OnInit() => Select(false);
}
