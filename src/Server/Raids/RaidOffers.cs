using Game.ServerCore.pb;

namespace Server;

/// <summary>The homes that a player may raid. So far only a GM word offers one: a likeness of the player's own.</summary>
// The rest is not built yet.
sealed class RaidOffers : Feature
{
    const int OfferTime = 3600;

    readonly Dictionary<(long Player, int Map), RobberyPlyaerInfo> offers = [];

    public bool IsOffered(Player player, int mapId) => offers.ContainsKey((player.Id, mapId));

    protected override void Listen()
    {
        OnLogic<GetRobberyPlyaerRequest>((player, _) =>
        {
            var answer = new GetRobberyPlyaerResponse();
            answer.robberyPlyaers.AddRange(offers.Where(offer => offer.Key.Player == player.Id).Select(offer => offer.Value));
            player.Send(answer);
        });
        OnLogic<RefreshRobberyRequest>((player, _) => player.Tell("txt_server_not_yet"));
        OnLogic<EnterRobberyPlyaerRequest>((player, _) => player.Tell("txt_server_not_yet"));
        OnWord("raidOffer", (player, words) => Offer(player, words.Int(0), words.Int(1, 0) > 0));
    }

    void Offer(Player player, int mapId, bool isRaided)
    {
        var offer = offers[(player.Id, mapId)] = new RobberyPlyaerInfo
        {
            mapId = mapId,
            otherPlayerName = player.Get<RoleState>().Name,
            roleId = player.Get<RoleState>().Type,
            npcNation = 1,
            isRobbery = isRaided,
            cdTime = isRaided ? OfferTime : 0,
            cdMatchTime = OfferTime,
            refreshCount = 1,
            systemTime = Server.Clock.Now,
            robberyPlyaerHomeBuilding = new(),
        };
        offer.robberyPlyaerHomeBuilding!.homeBuildings.AddRange(player.Get<HomeState>().Buildings);
        player.Send(new RefreshRobberyResponse { robberyPlyaer = offer });
    }
}
