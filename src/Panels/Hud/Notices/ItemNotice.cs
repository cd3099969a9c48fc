using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows an item that the player lacks, with a button that leads to where it can be had.</summary>
public abstract class ItemNotice
{
    protected ItemNotice(SceneObject uiRoot, int itemId)
    {
        ItemId = itemId;
        SelfTran = UIUtiliy.Make(PathDef.Drawing.DrawingNoti, uiRoot);
        SelfTran.Find<Button>("Mask").Clicked = OnBtnCloseClick;
        SelfTran.Find<Button>("CancelBtn").Clicked = OnBtnCloseClick;
        SelfTran.Find<Button>("ConfirmBtn").Clicked = Confirm;
        SelfTran.Find<Label>("Headline/Title").Text = LocalData.Instance.GetString(Heading);
        SelfTran.Find<Label>("ConfirmBtn/Label").Text = LocalData.Instance.GetString(WayText);
        OpenSelf();
    }

    public int ItemId { get; }

    protected virtual string Heading => "txt_notice_lacking";

    /// <summary>Where the button leads.</summary>
    protected abstract string WayText { get; }

    protected SceneObject SelfTran { get; }

    public void OpenSelf()
    {
        if (!LocalData.Instance.ItemAll.TryGetValue(ItemId, out var item))
            return;

        SelfTran.Find<Sprite>("ItemIcon").Picture = ResourceManager.Instance.UIAsset?.GetSprite(item.sIconPath);
        SelfTran.Find<Label>("ItemName").Text = item.sItemName;
        SelfTran.Find<Label>("ItemDesc").Text = Describe(item);
    }

    public abstract void OnBtnCloseClick();

    protected abstract void Confirm();

    protected abstract string Describe(CSVItemAll item);
}
