using Game.ServerCore.pb;
using Zell.GameData;

namespace Server;

/// <summary>Wears down what players use, as their clients do, until it breaks.</summary>
sealed class Wear(LocalServer server, Player player)
{
    const float Hundredths = 100;

    readonly Belongings own = player.Get<Belongings>();
    readonly Bags bags = new(server, player);

    /// <summary>The weapon in the hand, or a tool that is carried; null when it isn't there.</summary>
    public ProtoInventoryItem? Tool(long serial) =>
        serial == 0 ? own.Worn.GetValueOrDefault(WornAt.Weapon)
        : own.Worn.Values.Concat(own.Belt).Concat(own.Pocket).Concat(own.ExtraBag).FirstOrDefault(item => item.itemSrl == serial);

    public void Use(ProtoInventoryItem tool, float wear)
    {
        if (!Lose(tool, wear))
            return;

        if (own.Worn.FirstOrDefault(pair => pair.Value == tool) is { Value: not null } worn)
            Break(worn.Key);
        else if (bags.HolderOf(tool) is { } holder)
            holder.Remove(tool);
        bags.Tell();
    }

    /// <summary>Every piece of clothing takes a part of a hit.</summary>
    public void TakeHit()
    {
        foreach (var (position, item) in own.Worn.ToList())
        {
            if (server.Tables.Equipment(item.itemId) is { iDurability: > 0 } clothes && Lose(item, clothes.fDefenseTimesPerDurability))
                Break(position);
        }
    }

    /// <summary>Answers whether nothing is left.</summary>
    static bool Lose(ProtoInventoryItem item, float wear)
    {
        if (item.equipAttr is not { durabilityCurrent: > 0 } state)
            return false;

        state.durabilityCurrent = Math.Max(0, state.durabilityCurrent - (int)MathF.Round(wear * Hundredths));
        return state.durabilityCurrent == 0;
    }

    void Break(int position)
    {
        own.Worn.Remove(position);
        player.Send(new ProtoDelEquipResponse { equipPos = position });
        PlayerAttributes.Tell(server, player);
    }
}
