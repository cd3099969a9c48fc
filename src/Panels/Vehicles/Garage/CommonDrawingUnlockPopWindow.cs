using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks whether the player gives papers for something.</summary>
public sealed class CommonDrawingUnlockPopWindow : UIComponent
{
    [UIWidget("CloseBtn")] readonly Button go_close = null!;
    [UIWidget("CancelBtn")] readonly Button go_cancel = null!;
    [UIWidget("ConfirmBtn")] readonly Button go_confirm = null!;
    [UIWidget("Draw/ChariotDrawingItem/item/icon")] readonly Sprite img_icon = null!;
    [UIWidget("Draw/ChariotDrawingItem/item/Text")] readonly Label lbl_item_name = null!;
    [UIWidget("Draw/ChariotDrawingItem/item/Num")] readonly Label lbl_count = null!;
    [UIWidget("Title")] readonly Label lbl_title = null!;

    /// <summary>"3 / 5", in red while it isn't enough.</summary>
    public static void ShowNeed(Label label, int held, int needed)
    {
        label.Text = $"{held} / {needed}";
        label.Color = held < needed ? new Color(1, 0, 0) : Color.White;
    }

    /// <summary>Without an action of its own the close button cancels.</summary>
    public void RefreshData(int itemId, int held, int needed, Action confirm, Action cancel, Action? close = null, string? title = null)
    {
        go_confirm.Clicked = confirm;
        go_cancel.Clicked = cancel;
        go_close.Clicked = close ?? cancel;
        if (!LocalData.Instance.ItemAll.TryGetValue(itemId, out var row))
        {
            MyLog.LogError($"不存在该道具 {itemId}");
            return;
        }

        img_icon.Image = row.sIconPath;
        lbl_item_name.Text = row.sItemName;
        lbl_title.Text = title ?? "";
        ShowNeed(lbl_count, held, needed);
        go_confirm.Object.Get<Sprite>()?.SetGrey(held < needed);
    }

    /// <summary>The template also holds a plain question, and shows that one at first.</summary>
    protected override void OnInit()
    {
        foreach (var piece in UIObj!.Children)
            piece.SetActive(piece.Name != "MsgBox");
    }
}
