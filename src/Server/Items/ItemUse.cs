using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Lets players eat, drink and use what they carry.</summary>
sealed class ItemUse : Feature
{
    /// <summary>An attribute that only the tables of items name.</summary>
    const int Pollution = 5000;
    const int GoldInside = 5;
    const int SmallStamina = 30;
    const int LargeStamina = 60;
    const int ExperienceOfPage = 50;

    protected override void Listen()
    {
        OnLogic<ProtoUseItemRequest>(Use);
        OnLogic<ProtoUseSupplyEquipRequest>((player, _) =>
            UseOne(player, InventoryTypes.EquipSupplyBag, player.Get<Belongings>().Belt.FirstOrDefault()));
    }

    void Use(Player player, ProtoUseItemRequest request)
    {
        var (srl, kind) = (request.itemSrl, request.inventoryType);
        var bags = new Bags(Server, player);
        if (request.heroId == 0 && UseOne(player, (InventoryTypes)kind, bags[kind]?.Find(srl)))
            player.Send(new ProtoUseItemResponse { itemSrl = srl, inventoryType = kind, resId = request.resId });
        else
            bags.Refuse();
    }

    bool UseOne(Player player, InventoryTypes kind, ProtoInventoryItem? item)
    {
        if (item is null || !Apply(player, item.itemId))
            return false;

        var container = new Bags(Server, player)[(int)kind]!;
        container.Grow(item, -1);
        container.Tell();
        return true;
    }

    /// <summary>Answers whether the item is of any use by itself.</summary>
    bool Apply(Player player, int itemId)
    {
        if (Server.Tables.Item(itemId) is not { } row || !player.IsUp())
            return false;

        var vitals = new Vitals(Server, player);
        if (Server.Tables.Supply(itemId) is { } supply)
        {
            vitals.AddHunger(supply.iAddHunger);
            vitals.AddThirst(supply.iAddThirsty);
            vitals.AddMind(supply.iAddBrain);
            vitals.AddHealth(supply.iAddHp);
            foreach (var effect in Server.Tables.Attributes.Parse(supply.sAttribute))
            {
                if (effect.Id == (int)EAttrType.Infect)
                    vitals.AddInfection((int)effect.Value);
                else if (effect.Id == Pollution)
                    vitals.AddPollution((int)effect.Value);
            }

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
