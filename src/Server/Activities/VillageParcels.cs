using Game.ServerCore.pb;

namespace Server;

/// <summary>A player comes home, and whatever he is due without having to choose goes into one parcel.</summary>
public sealed record ParcelPacked(Player Owner, List<ProtoBaseItem> Items);

/// <summary>
/// Brings a player what he has earned by turning up and by what he has done anyway. Nobody has to fetch it piece by piece, and nobody hears of
/// it before he knows the village.
/// </summary>
sealed class VillageParcels : Feature
{
    protected override void Listen() => On<HomeShown>(shown =>
    {
        if (Server.Tables.KnowsVillage(shown.Owner))
            Bring(shown.Owner);
    });

    void Bring(Player player)
    {
        var parcel = new ParcelPacked(player, []);
        Server.Raise(parcel);
        var items = Goods.Sum(parcel.Items.Select(item => (item.itemId, item.itemCount)));
        if (items.Count == 0)
            return;

        PostOffice.Give(Server, player, Server.Text("txt_server_village_parcel"), items);
        Server.Feature<Remarks>().Say(player, "txt_server_village_brings", [Server.NamesOf(items)], isTimeless: true);
    }
}
