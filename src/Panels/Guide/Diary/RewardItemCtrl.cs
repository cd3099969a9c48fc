using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One item of a chapter's reward. A click tells what it is.</summary>
public sealed class RewardItemCtrl
{
    const float TipDrop = 30;
    const float TipSeconds = 2;

    readonly SceneObject myRoot;
    readonly Label mNumLabel;
    readonly Sprite mIconSpr;
    string mItemName = "";
    string mItemDesc = "";
    int mItemId;

    public RewardItemCtrl(SceneObject root)
    {
        myRoot = root;
        mNumLabel = root.Find<Label>("NumLbl");
        mIconSpr = root.Find<Sprite>("");
        root.Find<Button>("").Clicked = OnTooltipClick;
    }

    /// <param name="reward">Null when the chapter has no reward for this place.</param>
    public void Init(DiaryChapterRewardItemParseData? reward)
    {
        myRoot.SetActive(reward is not null);
        if (reward is null)
            return;

        mNumLabel.Text = $"{reward.mCount}";
        if (!LocalData.Instance.ItemAll.TryGetValue(reward.mItemId, out var item))
        {
            MyLog.LogError($"道具表中不包含这个道具ID ; {reward.mItemId}");
            return;
        }

        mItemId = reward.mItemId;
        mItemName = item.sItemName;
        mItemDesc = item.sDesc;
        mIconSpr.Picture = ResourceManager.Instance.UIAsset?.GetSprite(item.sIconPath);
    }

    void OnTooltipClick()
    {
        if (mItemId < 1)
        {
            Tooltip.HideCurrent();
        }
        else if (UIRoot.CameraOf(myRoot.Layer) is { } camera)
        {
            var middle = camera.ToScreen(myRoot.Transform.ToWorld(new Vector3((mIconSpr.Low + mIconSpr.High) / 2, 0)));
            UIItemToolTipManager.ReCreatUIToolTip(
                UIItemToolTipManager.Join(mItemName, mItemDesc), middle - Vector3.UnitY * TipDrop,
                PathDef.CommonGroup.DiaryUIItemTip, mItemId, true, TipSeconds);
        }
    }
}
