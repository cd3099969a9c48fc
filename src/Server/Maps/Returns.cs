using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>Tells a player who comes back to a place what wasn't there the last time, where it is, and what there is to be said of it.</summary>
sealed class Returns : Feature
{
    /// <summary>The milliseconds until he hears of the first, and until he has had time for it and hears of the next.</summary>
    const long First = 4000, Next = 80_000;

    protected override void Listen()
    {
        On<Arrived>(arrival => TellWhatIsNew(arrival.Player));
        On<Unpacked>(deed =>
        {
            Server.Feature<Remarks>().TakeBack();
            if (Field.Of(Server, deed.Player)?.IsThereByTurns(deed.Serial) == true)
                deed.Player.Aside($"txt_found_{deed.PointId}");
        });
    }

    void TellWhatIsNew(Player player)
    {
        if (Field.Of(Server, player) is not { } field)
            return;

        var remarks = Server.Feature<Remarks>();
        foreach (var (number, news) in field.News.Index())
        {
            var key = $"txt_turn_{news.resDataId}";
            if (number == 0)
                remarks.Say(player, key, [WayFromStart(field, news)], First, () => !news.isDone, isPassing: true);
            else
                remarks.Say(player, "txt_turn_later", [Server.Text(key, Server.Text("txt_turn_about"))], First + number * Next, () => !news.isDone);
        }
    }

    /// <summary>He still stands where he has arrived. Later he may be anywhere, and no direction would be true.</summary>
    string WayFromStart(Field field, ProtoMapResource thing)
    {
        var way = field.PlaceOf(thing) - ConfigText.ToV2(field.Map.sGameStart);
        return Server.Text("txt_turn_to", Server.Text($"txt_turn_way_{Compass.WayTowards(new(way.X, 0, way.Y))}"));
    }
}
