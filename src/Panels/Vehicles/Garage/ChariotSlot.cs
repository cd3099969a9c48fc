using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

public enum EChariotSlotState
{
    Lock,

    /// <summary>Open and empty.</summary>
    Add,
    Wear,
}

/// <summary>One slot of a vehicle, with the part in it.</summary>
public sealed class ChariotSlot : UIComponent
{
    [UIWidget("btn")] readonly Button go_btn = null!;
    [UIWidget("lock")] readonly SceneObject go_lock = null!;
    [UIWidget("add")] readonly SceneObject go_add = null!;
    [UIWidget("wear")] readonly SceneObject go_wear = null!;
    [UIWidget("wear/icon")] readonly Sprite img_icon = null!;
    [UIWidget("wear/till1")] readonly Sprite img_fill = null!;
    [UIWidget("name")] readonly Label lbl_name = null!;

    int mSlotIndex;
    EChariotSlotState mState;

    /// <summary>How much is left of a part; one that doesn't wear has -1.</summary>
    public static float ShareLeft(int durability, float most) => durability == -1 ? 1 : most > 0 ? durability / most : 0;

    /// <summary>A slot that the vehicle doesn't have is hidden.</summary>
    public void RefreshData(ProtoHomeCarPart? part, int slot, int slotType)
    {
        SetActive(part is not null);
        if (part is null)
            return;

        var tables = LocalData.Instance;
        mSlotIndex = slot;
        mState = !part.isLock ? EChariotSlotState.Lock : part.itemId != 0 ? EChariotSlotState.Wear : EChariotSlotState.Add;
        go_lock.SetActive(mState == EChariotSlotState.Lock);
        go_add.SetActive(mState == EChariotSlotState.Add);
        go_wear.SetActive(mState == EChariotSlotState.Wear);

        var worn = mState == EChariotSlotState.Wear ? tables.CarParts.GetValueOrDefault(part.itemId) : null;
        lbl_name.Text = worn?.sAccName ?? tables.CarSolts.GetValueOrDefault(slotType)?.sSlotType ?? "";
        img_icon.Image = tables.ItemAll.GetValueOrDefault(part.itemId)?.sIconPath ?? "";
        img_fill.Fill = ShareLeft(part.durability, worn?.iDurab ?? 0);
    }

    protected override void OnInit() => go_btn.Clicked = () => Messenger.Post((int)UIMsg.MsgCode.OnChariotSlotClick, mState, mSlotIndex);
}
