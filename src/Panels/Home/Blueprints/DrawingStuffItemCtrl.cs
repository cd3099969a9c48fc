using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>One material of a blueprint: how many it takes and how many the player has.</summary>
public sealed class DrawingStuffItemCtrl(SceneObject slot)
{
    readonly ItemCell cell = new(slot) { IsCost = true };
    readonly Label name = slot.Find<Label>("Name");

    /// <summary>The copy of the icon that flies off when making begins.</summary>
    readonly Sprite img_itemIcon = slot.Find<Sprite>("ItemIcon1");

    /// <summary>Tells whether there is enough. A material that no table knows isn't asked for.</summary>
    public bool UpdateInfo(int itemId, int needed)
    {
        var held = NetData.Instance.GetStockCount(itemId);
        img_itemIcon.Image = "";
        var count = ItemCell.NeedText(held, needed);
        cell.Show(itemId, held < needed && Stores.CountOutOfReach(itemId) is > 0 and var atHome
            ? LocalData.Instance.Format("txt_drawing_at_home", count, atHome)
            : count);
        name.Text = cell.Row?.sItemName ?? "";
        slot.SetActive(cell.Row is not null);
        return cell.Row is null || held >= needed;
    }

    /// <summary>Shows that a click leads to where it is made.</summary>
    public void ShowMakeable(bool isMakeable) => slot.Find("Make")?.SetActive(isMakeable);

    /// <summary>Lets a click do something else. Where that doesn't apply, it tells about the material.</summary>
    public void OnClick(Func<bool> instead)
    {
        var button = slot.Get<Button>()!;
        var tell = button.Clicked;
        button.Clicked = () =>
        {
            if (!instead())
                tell?.Invoke();
        };
    }

    public void ClearInfo()
    {
        cell.Clear();
        slot.SetActive(false);
    }

    public void PlayTween(Vector3 goal)
    {
        var flight = img_itemIcon.Object.Find<TweenPosition>("");
        flight.From = slot.Find("ItemIcon")!.Transform.LocalPosition;
        flight.To = slot.Transform.ToLocal(goal);
        img_itemIcon.Image = cell.Row?.sIconPath ?? "";
        foreach (var tween in img_itemIcon.Object.GetAllBelow<Tween>())
        {
            tween.ResetToBeginning();
            tween.PlayForward();
        }
    }
}
