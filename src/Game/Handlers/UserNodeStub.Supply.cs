using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>What lies ready on the player's belt has changed. One unit less was eaten, drunk or used.</summary>
    protected override void OnProtoUpdateAssistItemBagResponse(PBCMD code, ProtoUpdateAssistItemBagResponse ret)
    {
        if (SupplySlot is { } slot)
            UpdateSupply(slot, ret.inventory.FirstOrDefault());
        RunItemCallback(ret);
        Post(UIMsg.MsgCode.OnReplaceEquip, NetEquipmentSlot.supply);
        EndWait();
    }

    static void UpdateSupply(NetEquipmentSlot slot, ProtoInventoryItem? data)
    {
        if (data is null || data.itemCount == 0)
        {
            slot.UnWear();
        }
        else if (slot.WearingItem is NetItem worn && worn.ItemSrl == data.itemSrl && worn.ItemCount == data.itemCount + 1)
        {
            worn.Consume();
            TellConsumed(worn);
            PlayMeal((ItemTypes)worn.csvData.iItemType);
        }
        else if (IsSupply(data.itemId))
        {
            slot.UnWear();
            slot.Wear(NetCharacterInfo.MakeSupply(data));
        }
        else
        {
            MyLog.LogError($"OnProtoUpdateAssistItemBagResponse 时试图装备不支持的道具类型 ：{data.itemId}");
        }
    }

    static void PlayMeal(ItemTypes kind)
    {
        if (kind == ItemTypes.Food)
            PlaySound(PathDef.UISoundGroup.UISoundClipPath_Eat);
        else if (kind == ItemTypes.Water)
            PlaySound(PathDef.UISoundGroup.UISoundClipPath_Drink);
    }
}
