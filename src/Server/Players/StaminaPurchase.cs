/*
 * Sells a player all the stamina he lacks in one purchase, at a price chosen by how many he has
 * made that day. Both the snapshot and the purchase get the count through StateOf, which first
 * sets it back to 0 when the day has changed.
 */
using Game.ServerCore.pb;

namespace Server;

/// <summary>Sells players their breath back, dearer each time on the same day.</summary>
sealed class StaminaPurchase : Feature
{
    static readonly string[] Prices = ["FirstBuyPowerNeedGod", "SecondBuyPowerNeedGod", "ThirdBuyPowerNeedGod", "FourthBuyPowerNeedGod"];

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.player.physicalPowerBuyTimes = StateOf(player).BreathBought;

    protected override void Listen() => OnLogic<ProtoPhysicalPowerBuyRequest>((player, _) =>
    {
        var state = StateOf(player);
        var most = Server.Tables.Role(player.Get<RoleState>().Type)?.iMaxStamina ?? 0;
        var missing = most - player.Get<VitalState>().Stamina;
        // Asked before any gold is spent, so a full player pays nothing. From the fourth purchase
        // on the price name stays the same: with 5 bought, Math.Min(5, 3) still picks the last.
        if (missing <= 0)
            player.Tell("txt_server_stamina_full");
        else if (!player.SpendGold(Server.Tables.Global(Prices[Math.Min(state.BreathBought, Prices.Length - 1)], int.MaxValue)))
            player.Tell("txt_server_no_gold");
        else
        {
            state.BreathBought++;
            new Vitals(Server, player).AddStamina(missing);
        }
    });

    VitalState StateOf(Player player)
    {
        var state = player.Get<VitalState>();
        if (state.BreathDay != Server.Today)
        {
            state.BreathDay = Server.Today;
            state.BreathBought = 0;
        }
        return state;
    }
}
