using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Pays for adverts that were begun and ended, so often a day.</summary>
sealed class Adverts : Feature
{
    const int Pack = 1;
    const int Machine = 2;
    const int Stamina = 3;
    const int Shown = 1;
    const int Ended = 2;
    const int UsualLimit = 5;

    /// <summary>The kind of advert that each player has before him.</summary>
    readonly Dictionary<long, int> watching = [];

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => snapshot.player.param.AddRange(
        player.Get<ShopState>().Adverts.Select(pair => new PBIntIntValue { type = pair.Key, value = pair.Value }));

    protected internal override void OnLeft(Player player) => watching.Remove(player.Id);

    protected internal override void OnNewDay(Player player)
    {
        var used = player.Get<ShopState>().Adverts;
        foreach (var kind in used.Keys)
            player.Send(new S2CGetAdvertisementReward { id = kind });
        used.Clear();
    }

    protected override void Listen() => OnLogic<C2SGetAdvertisementReward>((player, request) =>
    {
        var wasShown = watching.Remove(player.Id, out var kind) && kind == request.id;
        if (request.type == Shown)
            watching[player.Id] = request.id;
        else if (request.type == Ended)
            Reward(player, request, wasShown);
    });

    void Reward(Player player, C2SGetAdvertisementReward request, bool wasShown)
    {
        var used = player.Get<ShopState>().Adverts;
        var refusal = wasShown ? Pay(player, request, used.GetValueOrDefault(request.id)) : "txt_server_advert_unseen";
        if (refusal is null)
            used[request.id] = used.GetValueOrDefault(request.id) + 1;
        else
            player.Tell(refusal);
        var count = used.GetValueOrDefault(request.id);
        player.Send(new S2CGetAdvertisementReward { id = request.id, result = refusal is null, count = count });
    }

    /// <summary>The pack that a player gets for watching; null when there is none left for him.</summary>
    CSVCashStore? PackFor(Player player)
    {
        var shop = player.Get<ShopState>();
        return Server.Tables.CSVCashStore.Find(pack => pack.iPayType == ShopRows.ForAdvert && Server.Offers(player, pack)
            && shop.MayBuy(pack.iGiftPackID, pack.iLimitType, pack.iLimitParameter));
    }

    /// <summary>Answers why not; null when it has paid.</summary>
    string? Pay(Player player, C2SGetAdvertisementReward request, int used)
    {
        var row = Server.Tables.CSVRewardVideoAd.Find(row => row.iID == request.id);
        var amount = Numbers.IntOrZero(row?.sValue);
        switch (request.id)
        {
            case Pack when PackFor(player) is { } pack:
                if (PostOffice.Refusal(Server, player, ItemTexts.Read(pack.sPackItem)) is { } refusal)
                    return refusal;

                Server.Feature<Payments>().GivePack(player, pack);
                var bought = player.Get<ShopState>().Bought[pack.iGiftPackID];
                player.Send(new PurchaseMallResponse { mallInfo = new() { mallId = pack.iGiftPackID, restrictNum = bought } });
                return null;
            case Machine when used < Server.Tables.Global("AdBoostCraftingCount", UsualLimit):
                var advert = new AdvertForMachine(player, request.srlId, amount);
                Server.Raise(advert);
                return advert.IsUsed ? null : "txt_server_nothing_to_hurry";
            case Stamina when used < Server.Tables.Global("AdRocoverStrengthCount", UsualLimit):
                if (player.Get<VitalState>().Stamina >= Server.Tables.Role(player.Get<RoleState>().Type)?.iMaxStamina)
                    return "txt_server_stamina_full";

                new Vitals(Server, player).AddStamina(amount);
                return null;
            default:
                return "txt_ads_tips_countout";
        }
    }
}
