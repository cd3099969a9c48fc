/*
 * Serves two simple offers: a single gift of gold, remembered in ActivityState, and the list of
 * festival weapons now in season. The weapons are sent on entering and on request; the gift is
 * told and taken by requests of its own.
 */
using Game.ServerCore.pb;

namespace Server;

/// <summary>The activities that ask nothing of a player: the opening gift, and the new weapons that the store has.</summary>
sealed class Showcase : Activity
{
    const int OpeningGold = 30;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.activity.newWeaponActivitys.AddRange(Weapons(player));

    protected override void Listen()
    {
        OnLogic<C2STapGoldRequest>((player, _) => TellGift(player));
        OnLogic<C2STapGoldReciveRequest>((player, _) => TakeGift(player));
        OnLogic<PBNewWeaponActivityInfoRequest>((player, _) =>
        {
            var answer = new PBNewWeaponActivityInfoResponse();
            answer.activitys.AddRange(Weapons(player));
            player.Send(answer);
        });
    }

    static void TellGift(Player player) => player.Send(new S2CTapGoldResponse { result = player.Get<ActivityState>().HasOpeningGift });

    static void TakeGift(Player player)
    {
        // Matches only while the gift is untaken, so a repeated request adds no gold and still
        // gets the current state from TellGift.
        if (player.Get<ActivityState>() is { HasOpeningGift: false } state)
        {
            state.HasOpeningGift = true;
            player.AddGold(OpeningGold);
            player.Tell("txt_added_gold", OpeningGold);
        }

        TellGift(player);
    }

    /// <summary>
    /// The table's season decides whether a weapon is listed, but the times sent are those of the
    /// player's own round.
    /// </summary>
    IEnumerable<PBNewWeaponActivity> Weapons(Player player) =>
        from row in Server.Tables.CSVFestivalWeapon
        where Server.IsInSeason(row.sTimes)
        let round = Round.Of(Server, player)
        select new PBNewWeaponActivity { activityId = row.iID, startTime = round.Start, overTime = round.End };
}
