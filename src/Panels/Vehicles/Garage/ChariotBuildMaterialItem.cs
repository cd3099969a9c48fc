using Engine;

namespace Zell.UI;

/// <summary>One of the materials of a vehicle, which tells about itself on a click.</summary>
public sealed class ChariotBuildMaterialItem : UIComponent
{
    [UIWidget("item")] readonly SceneObject go_btn = null!;
    [UIWidget("item/text")] readonly Label lbl_count = null!;

    ItemCell cell = null!;

    public void RefreshData(int itemId, int held, int needed)
    {
        cell.Show(itemId);
        CommonDrawingUnlockPopWindow.ShowNeed(lbl_count, held, needed);
    }

    protected override void OnInit() => cell = new ItemCell(go_btn, "icon") { IsCost = true };
}
