/*
 * Shows one material with its icon, the amount held against the amount needed, and a tooltip on a
 * click. InitStuff has to run first, because it finds the controls and wires the button;
 * UpdateInfo then fills them. The stored item id decides whether a click opens a tooltip.
 */
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A material that a role costs, and how much of it the player has. A tap tells what it is.</summary>
public sealed class SelectRoleStuffItemCtrl : Component
{
    const float TipTime = 2;

    SceneObject? _SelfTrans;
    Sprite? _ItemIcon;
    Label? _ItemNumber;
    string _ItemName = "";
    string _ItemDesc = "";
    int _ItemId;

    public void InitStuff(SceneObject node)
    {
        _SelfTrans = node;
        _ItemIcon = node.Find<Sprite>("ItemIcon");
        _ItemNumber = node.Find<Label>("ItemNumber");
        node.Find<Button>("").Clicked = OnTooltipClick;
    }

    /// <summary>Shows a material; tells whether the player has enough of it.</summary>
    public bool UpdateInfo(int itemId, int itemCount)
    {
        _ItemId = itemId;
        // An item missing from the table counts as enough, and icon and number are left alone.
        if (!LocalData.Instance.ItemAll.TryGetValue(itemId, out var item))
            return true;

        _ItemName = item.sItemName;
        _ItemDesc = item.sDesc;
        _ItemIcon?.Picture = ResourceManager.Instance.UIAsset?.GetSprite(item.sIconPath);
        var held = NetData.Instance.GetStockCount(itemId);
        // Holding 3 of 5 gives "[ff0000]3[-]/5", with the 3 in red; holding exactly 5 already
        // gives white.
        _ItemNumber?.Text = $"[{(held < itemCount ? "ff0000" : "ffffff")}]{held}[-]/{itemCount}";
        return held >= itemCount;
    }

    /// <summary>Lets the picture fly again.</summary>
    public void PlayTween()
    {
        // Without a node or an ItemIcon1 the loop has nothing to run over.
        foreach (var tween in _SelfTrans?.Find("ItemIcon1")?.Components.OfType<Tween>() ?? [])
        {
            tween.ResetToBeginning();
            tween.PlayForward();
        }
    }

    public void ClearInfo()
    {
        _ItemId = 0;
        _ItemIcon?.Picture = null;
        _ItemNumber?.Text = "";
    }

    void OnTooltipClick()
    {
        // After ClearInfo the id is 0, so a click only hides an open tooltip.
        if (_ItemId < 1 || _SelfTrans is null)
        {
            Tooltip.HideCurrent();
            return;
        }

        UIItemToolTipManager.ReCreatUIToolTip(
            UIItemToolTipManager.Join(_ItemName, _ItemDesc), TooltipPlace.Beside(_SelfTrans), PathDef.CommonGroup.UIItemTip, _ItemId,
            true, TipTime);
    }
}
