using CSV;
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

    protected override void Listen()
    {
        OnLogic<ProtoUseItemRequest>(Use);
        OnLogic<ProtoUseSupplyEquipRequest>((player, _) =>
        {
            var belt = new Bags(Server, player).Belt;
            UseOne(player, belt, belt.Items.Count > 0 ? belt.Items[0] : null);
        });
    }

    void Use(Player player, ProtoUseItemRequest request)
    {
        var srl = request.itemSrl;
        var kind = request.inventoryType;
        if (new Bags(Server, player).Find(kind, request.resId) is { } container
            && (request.heroId == 0
                ? UseOne(player, container, container.Find(srl))
                : Server.Feature<HeroCare>().Give(player, request.heroId, container, container.Find(srl))))
            player.Send(new ProtoUseItemResponse { itemSrl = srl, inventoryType = kind, resId = request.resId });
        else
            player.Tell("txt_server_no_use");
    }

    /// <summary>Answers whether the item is of any use by itself.</summary>
    bool UseOne(Player player, Container container, ProtoInventoryItem? item)
    {
        if (item is null || Server.Tables.Item(item.itemId) is not { } row
            || !player.IsUp() || player.Get<RoleState>().Level < row.iUseLevel)
            return false;

        var isPresent = (ItemTypes)row.iItemType == ItemTypes.Gift2;
        var inside = isPresent ? Server.Draw([row.iParamValue]) : [];
        var isOfUse = isPresent ? inside.Count > 0 : Apply(player, row);
        if (!isOfUse)
            return false;

        container.Grow(item, -1);
        container.Tell();

        // The wrapping has left its place to what was in it.
        if (isPresent)
            Unwrap(player, row.sItemName, inside);
        return true;
    }

    bool Apply(Player player, CSVItemAll row)
    {
        var vitals = new Vitals(Server, player);
        if (Server.Tables.Supply(row.iItemID) is { } supply)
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
                vitals.AddStamina(row.iParamValue);
                return true;
            case ItemTypes.SupplyBox:
                return Server.Feature<SupplyBoxes>().Bring(player, row.iParamValue);
            default:
                return false;
        }
    }

    /// <summary>What finds no room goes by post, or unwrapping again and again would choose the best.</summary>
    void Unwrap(Player player, string present, List<ProtoBaseItem> items)
    {
        if (!PostOffice.Give(Server, player, present, items))
            return;

        var found = new S2CCilentItemGet();
        found.items.AddRange(items);
        player.Send(found);
    }
}
