using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Lets the benches of a home work, also while nobody plays, and sells the time that they take.</summary>
sealed class Benches : Feature
{
    const int UsualSecondsPerGold = 60;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => CatchUp(player);

    /// <summary>The client asks when a piece is due, but not when the last of the fire goes out.</summary>
    protected internal override void OnSecond(Player player)
    {
        foreach (var record in player.Get<HomeState>().Buildings)
        {
            if (record.MakingFunction is { lastBurningTime: > 0 } fire && Bench.Of(Server, player, record) is { } bench
                && fire.lastBurningTime == 0)
                bench.Tell();
        }
    }

    protected override void Listen()
    {
        OnLogic<ProtoHomeMakingFucntionInfoRequest>((player, request) => Find(player, request.buildSrl)?.Tell());
        OnLogic<ProtoHomeBuidingProduceFastFinishRequest>(FinishForGold);
        On<AdvertForMachine>(advert => advert.IsUsed = Hurry(advert.Player, advert.BuildSrl, advert.Seconds));
        On<HelperChanging>(change => Find(change.Player, change.BuildSrl));
        On<HomeShown>(shown => CatchUp(shown.Owner));
        On<HomeSleptThrough>(night => night.Owner.Get<HomeState>().Buildings.ForEach(record => Bench.Of(Server, night.Owner, record)?.Tell()));
    }

    Bench? Find(Player player, long serial) => Bench.Of(Server, player, player.Get<HomeState>().Find(serial));

    void CatchUp(Player player) => player.Get<HomeState>().Buildings.ForEach(record => Bench.Of(Server, player, record));

    /// <summary>Lets some seconds of work pass at once; false when the bench can't be hurried.</summary>
    bool Hurry(Player player, long serial, int seconds)
    {
        if (Find(player, serial) is not { CanBeHurried: true } bench)
            return false;

        bench.Run(Math.Min(seconds, bench.WorkLeft));
        bench.Tell();
        Server.SaveSoon();
        return true;
    }

    void FinishForGold(Player player, ProtoHomeBuidingProduceFastFinishRequest request)
    {
        if (Bench.Of(Server, player, player.BuildingAtHand(Server, request.buildSrl)) is not { CanBeHurried: true } bench)
            player.Tell("txt_server_bench_idle");
        else if (!player.SpendGold(BenchRules.PriceOf(bench.WorkLeft, Server.Tables.Global("GoldReduceProductTime", UsualSecondsPerGold))))
            player.Tell("txt_server_no_gold");
        else
            Hurry(player, request.buildSrl, bench.WorkLeft);
    }
}
