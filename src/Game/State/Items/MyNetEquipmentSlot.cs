namespace Zell.GameData;

/// <summary>A place of the main player's body. Tools that he wears can be used to gather.</summary>
public sealed class MyNetEquipmentSlot(int equipPos, MainPlayerInfo owner) : NetEquipmentSlot(equipPos)
{
    static RobNetHomeLand? RaidedHome => NetData.Instance.HomeData as RobNetHomeLand;

    public override void Wear(ISlotItem? equip)
    {
        base.Wear(equip);
        if (equip is not NetItem item)
            return;

        owner.UpdateCollectTool(item, true);
        RaidedHome?.OnItemAdded(item.ItemSrl);
    }

    public override void UnWear()
    {
        var worn = WearingItem;
        base.UnWear();
        if (worn is not NetItem item)
            return;

        owner.UpdateCollectTool(item, false);
        RaidedHome?.OnItemRemoved(item);
    }
}
