using Game.ServerCore.pb;

namespace Server;

/// <summary>Puts into words, once, what the red sign over the weapon says.</summary>
sealed class WearSign : Feature
{
    const float Hundredths = 100;

    /// <summary>From this part on the sign is red.</summary>
    const float NearlyWornOut = 0.3f;

    protected internal override void OnSecond()
    {
        foreach (var player in Server.Players.All)
        {
            if (player.IsPlaying && player.Get<KnownSigns>() is { Wear: false } known
                && player.Get<Belongings>().Worn.Values.FirstOrDefault(item => IsNearlyWornOut(item) && !HasSpare(player, item)) is { } item)
            {
                known.Wear = true;
                Server.Feature<Remarks>().Say(player, "txt_server_nearly_worn", [Server.Tables.Item(item.itemId)?.sItemName ?? ""],
                    isTrue: () => player.Get<Belongings>().Worn.ContainsValue(item));
            }
        }
    }

    /// <summary>A player who carries another good weapon needs no advice. What is made for trees and stones is none.</summary>
    bool HasSpare(Player player, ProtoInventoryItem worn) =>
        Server.Tables.Weapon(worn.itemId) is not null && player.Get<Belongings>() is var own && own.Pocket.Concat(own.ExtraBag)
            .Any(item => Server.Tables.Weapon(item.itemId) is { fAttackTimesPerDurability: <= 1 } && !IsNearlyWornOut(item));

    bool IsNearlyWornOut(ProtoInventoryItem item) =>
        (Server.Tables.Equipment(item.itemId)?.iDurability ?? Server.Tables.Weapon(item.itemId)?.iDurability) is > 0 and var most
        && item.equipAttr is { } state && state.durabilityCurrent <= most * Hundredths * NearlyWornOut;
}

/// <summary>The signs of the screen that a player has been told the meaning of.</summary>
[Saved("signs")]
public sealed class KnownSigns
{
    public bool Wear { get; set; }
}
