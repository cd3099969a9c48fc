/*
 * Shows what is worn at one position of the body and takes it off on a double click. InitItemCtrl
 * stores the position in ItemEquipPos, by which Place, the faint placeholder picture and the way
 * of taking off are then chosen. The supply position is emptied through SendToBags, while the
 * others go through TakeOff, which picks a bag and asks the server.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A place of the player's body. While nothing is worn there, it shows what belongs there.</summary>
public sealed class EquipItemController : ItemController
{
    public const int WeaponToSupply = 1;
    public const int SupplyToWeapon = 2;

    const float Faint = 0.45f;

    public override ItemPlace Place => new(ItemEquipPos == WornAt.Supply ? InventoryTypes.EquipSupplyBag : InventoryTypes.CharacterEquip);

    protected override bool ShowsName => false;

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnEquipItemClick;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, int idx)
    {
        InitItemCtrl(dragPanel, parentGo);
        ItemEquipPos = idx;
        ChangeSize(border: 144, touch: 136, bar: 130, barY: -62);
        _ItemIcon.Size = new Vector2(128);
        _ItemNumber.FontSize = 28;
        if (idx is WornAt.Supply or WornAt.ExtraBag)
            _ItemNumber.Transform.LocalPosition = new Vector3(20, -60, 0);
    }

    public override void DefaultItemIcon()
    {
        var roleType = Player?.csvData.iRoleType ?? 0;
        if (!LocalData.Instance.DefaultCharacters.TryGetValue(roleType, out var role))
            MyLog.LogError($"ItemControll中的DefaultItemIcon的roleType有错，不存在该角色{roleType}");
        else if (role.sListEquipSoltNoneIocnPath.Count < ItemEquipPos)
            MyLog.LogError($"ItemControll中的角色的默认武器icon长度不对:{role.sName}");
        else
        {
            // Positions count from 1 and the list from 0: position 3 reads entry 2, so the check
            // above wants at least 3 entries.
            _ItemIcon.Image = role.sListEquipSoltNoneIocnPath[ItemEquipPos - 1];
            _ItemIcon.Alpha = Faint;
        }
    }

    /// <summary>Takes off what is worn here, into the first bag with room.</summary>
    public override void DoubleClickEquipItem()
    {
        // The extra bag comes off only if IsExtraBagFree agrees; without bags nothing happens.
        if (ItemEquipPos == WornAt.Supply)
            SendToBags(Place);
        else if (Bags is { } bags && (ItemEquipPos != WornAt.ExtraBag || IsExtraBagFree()))
            TakeOff(bags);
    }

    /// <summary>Only weapons change between the hand and the belt.</summary>
    public bool CanExchangeSupplyWeapon(ItemController surfaceItemCtrl) => IsWeapon(this) && surfaceItemCtrl.ItemEquipPos switch
    {
        WornAt.Weapon => true,
        WornAt.Supply => surfaceItemCtrl.IsEmpty || IsWeapon(surfaceItemCtrl),
        _ => false,
    };

    void TakeOff(NetInventory bags)
    {
        // The extra bag can't go into itself, so when it is what comes off, only room in the
        // pocket counts.
        var takesExtraBag = ItemEquipPos != WornAt.ExtraBag && !bags.ExtraBag.Full;
        if (bags.Pocket.Full && !takesExtraBag)
        {
            Refuse("txt_bag_full");
            return;
        }

        // The pocket goes first. If it is full here, the check above has already made sure that
        // the extra bag has room.
        var bag = bags.Pocket.Full ? InventoryTypes.CharacterExtraBag : InventoryTypes.CharacterPocket;
        AskToWear<ProtoUnWearEquipResponse>(
            server => server.ProtoUnWearEquipRequest(new() { equipPos = ItemEquipPos, inventoryType = (int)bag }));
    }

    static bool IsWeapon(ItemController slot) => (ItemTypes)slot.ItemType == ItemTypes.Weapon;
}
