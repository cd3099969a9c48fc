using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Lets players eat, drink and use what they carry.</summary>
sealed class Meals : Feature
{
    const int GoldInside = 5;
    const int SmallStamina = 30;
    const int LargeStamina = 60;
    const int ExperienceOfPage = 50;

    protected override void Listen()
    {
        OnLogic<ProtoUseItemRequest>(Use);
        OnLogic<ProtoUseSupplyEquipRequest>((player, _) => UseOne(player, (int)InventoryTypes.EquipSupplyBag, player.Get<Belongings>().Belt.FirstOrDefault()));
    }

    void Use(Player player, ProtoUseItemRequest request)
    {
        var item = new Bags(Server, player)[request.inventoryType]?.Find(request.itemSrl);
        if (request.heroId == 0 && UseOne(player, request.inventoryType, item))
            player.Send(new ProtoUseItemResponse { itemSrl = request.itemSrl, inventoryType = request.inventoryType, resId = request.resId });
    }

    bool UseOne(Player player, int kind, ProtoInventoryItem? item)
    {
        if (item is null || !Apply(player, item.itemId))
            return false;

        var container = new Bags(Server, player)[kind]!;
        container.Grow(item, -1);
        container.Tell();
        return true;
    }

    /// <summary>Answers whether the item is of any use by itself.</summary>
    bool Apply(Player player, int itemId)
    {
        if (Server.Tables.Item(itemId) is not { } row)
            return false;

        var vitals = new Vitals(Server, player);
        if (Server.Tables.Supply(itemId) is { } supply)
        {
            vitals.AddHunger(supply.iAddHunger);
            vitals.AddThirst(supply.iAddThirsty);
            vitals.AddMind(supply.iAddBrain);
            vitals.AddHealth(supply.iAddHp);
            vitals.AddInfection((int)Server.Tables.Attributes.Parse(supply.sAttribute).Where(pair => pair.Id == (int)EAttrType.Infect).Sum(pair => pair.Value));
            return true;
        }

        switch ((ItemTypes)row.iItemType)
        {
            case ItemTypes.GoldCoinBox when row.iParamType == GoldInside:
                player.AddGold(row.iParamValue);
                return true;
            case ItemTypes.Strength:
                vitals.AddStamina(SmallStamina);
                return true;
            case ItemTypes.Strength_1:
                vitals.AddStamina(LargeStamina);
                return true;
            case ItemTypes.Exp:
                player.AddExperience(Server, ExperienceOfPage);
                return true;
            default:
                return false;
        }
    }
}
