using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows what is in a slot, and lets the player take it off or fit one of the parts that he owns.</summary>
public sealed class ChariotPartSelectView : UIComponent
{
    [UIWidget("detail/Introduce/Icon")] readonly Sprite img_icon = null!;
    [UIWidget("detail/Introduce/Label")] readonly Label lbl_name = null!;
    [UIWidget("detail/Introduce/btn")] readonly Button go_btn_unwear = null!;
    [UIWidget("detail/Text")] readonly Label lbl_des = null!;
    [UIWidget("detail/Empty")] readonly SceneObject noPart = null!;
    [UIWidget("Item/ScrollView/Table")] readonly Table table = null!;
    [UIWidget("Item/Hint")] readonly SceneObject noChoice = null!;
    [UIWidget("CloseBtn")] readonly Button go_btn_close = null!;
    [UIWidget("CancelBtn")] readonly Button go_btn_cancel = null!;
    [UIWidget("ConfirmBtn")] readonly Button go_btn_confirm = null!;

    readonly List<ChariotPartItem> mPartList = [];
    int mSlotIndex;
    int mChariotId;
    ChatiotPartItemData? mSelect;

    public void RefreshData(List<ChatiotPartItemData> parts, int slot, int chariotId, ProtoHomeCarPart? worn)
    {
        mSlotIndex = slot;
        mChariotId = chariotId;
        ShowRows(mPartList, parts.Count, PathDef.Chariot.ChariotPartItem, table, (row, i) => row.RefreshData(parts[i], i + 1, SetData));
        table.Object.GetAbove<ScrollView>()?.ResetPosition();
        noChoice.SetActive(parts.Count == 0);
        SetData(null, 0);

        var item = LocalData.Instance.ItemAll.GetValueOrDefault(worn?.itemId ?? 0);
        img_icon.Image = item?.sIconPath ?? "";
        lbl_name.Text = item?.sItemName ?? "";
        lbl_des.Text = item?.sDesc ?? "";
        noPart.SetActive(item is null);
        go_btn_unwear.Object.Get<Sprite>()?.SetGrey(item is null);
    }

    /// <param name="part">What is chosen; null for nothing.</param>
    /// <param name="row">Its row, from 1.</param>
    public void SetData(ChatiotPartItemData? part, int row)
    {
        mSelect = part;
        for (var i = 0; i < mPartList.Count; i++)
            mPartList[i].Select(i + 1 == row);
        go_btn_confirm.Object.Get<Sprite>()?.SetGrey(part is null);
    }

    protected override void OnInit()
    {
        go_btn_close.Clicked = go_btn_cancel.Clicked = OnClickClose;
        go_btn_confirm.Clicked = OnConfirm;
        go_btn_unwear.Clicked = OnUnwear;
    }

    void OnClickClose() => SetActive(false);

    void OnConfirm()
    {
        if (mSelect is not { } part)
            return;

        NetGarageData.Own?.SendWearPart(mChariotId, mSlotIndex, part.InventoryType, part.SrcSrl, part.Item.ItemSrl);
        OnClickClose();
    }

    void OnUnwear()
    {
        NetGarageData.Own?.SendUnwearPart(mChariotId, mSlotIndex);
        OnClickClose();
    }
}
