/*
 * Copies purse and papers into the snapshot as a player enters a map, so the client starts with
 * full amounts; later changes of gold and silver are sent by Gains.
 */
using Game.ServerCore.pb;

namespace Server;

/// <summary>Tells players who enter what they own.</summary>
sealed class MoneySnapshot : Feature
{
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var purse = player.Get<Purse>();
        snapshot.player.gold = purse.Gold;
        snapshot.player.silver = purse.Silver;
        snapshot.player.conversion = purse.Copper;
        snapshot.player.phone = purse.Phone;
        snapshot.player.point = purse.Points;
        snapshot.player.drawingItems.AddRange(player.Get<Papers>().Items);
    }
}
