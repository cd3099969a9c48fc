using Zell.Network;

namespace Zell.GameData;

partial class NetInventory
{
    /// <summary>A box of the main player, which tells the rest of the game what comes and goes.</summary>
    public sealed class MyInvenBox(int maxCount) : NetInvenBox(maxCount)
    {
        static NetData State => NetData.Instance;

        static RobNetHomeLand? RaidedHome => State.HomeData as RobNetHomeLand;

        /// <summary>What disappears with a blow left in it, while the player does nothing with it, was thrown or put away.</summary>
        static bool WasUsed(NetWeaponItem weapon) => weapon.CurDurability <= 0 || NetworkManager.Instance.IsInUse(weapon);

        protected override void OnItemRemoved(NetItem removed)
        {
            if (removed is NetWeaponItem weapon)
            {
                State.MainPlayerData?.UpdateCollectTool(removed, false);
                if (weapon.IsWornOut && WasUsed(weapon) && State.MainPlayerData?.IsWearing(removed.ItemSrl) != true)
                    weapon.TellDestroyed();
            }

            State.FarmMapResource?.OnCollectAutoConditionChanged();
            State.GuideInfo?.OnInvetoryUpdated();
            State.HomeBlackMerchant?.OnItemRemove(removed);
            RaidedHome?.OnItemRemoved(removed);
        }

        protected override void OnItemAdded(NetItem added)
        {
            if (added is NetWeaponItem)
                State.MainPlayerData?.UpdateCollectTool(added, true);
            State.GuideInfo?.OnInvetoryUpdated();
            State.HomeBlackMerchant?.OnItemAdd(added);
            RaidedHome?.OnItemAdded(added.ItemSrl);
        }

        protected override void OnItemUpdated(NetItem oldItem, NetItem updated)
        {
            State.GuideInfo?.OnInvetoryUpdated();
            State.HomeBlackMerchant?.OnItemUpdated(updated);
            if (updated.ItemCount < oldItem.ItemCount)
                RaidedHome?.OnItemConsume(oldItem.ItemSrl, oldItem.csvData.iItemID);
        }
    }
}
