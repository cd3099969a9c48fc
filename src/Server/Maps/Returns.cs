using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Tells a player who comes back to a place what wasn't there the last time, where it is, and what there is to be said of it.</summary>
sealed class Returns : Feature
{
    /// <summary>As many as there are texts for them; the next one is for the middle.</summary>
    const int Ways = 8;

    /// <summary>Metres around the middle of a place that lie in none of its corners.</summary>
    const float Middle = 10;

    /// <summary>The milliseconds until he hears of the first, and until he has had time for it and hears of the next.</summary>
    const long First = 4000, Next = 80_000;

    protected override void Listen()
    {
        On<Arrived>(arrival => TellWhatIsNew(arrival.Player));
        On<Unpacked>(deed =>
        {
            if (Field.Of(Server, deed.Player)?.IsThereByTurns(deed.Serial) == true)
                deed.Player.News($"txt_found_{deed.PointId}");
        });
    }

    void TellWhatIsNew(Player player)
    {
        if (Field.Of(Server, player) is not { } field)
            return;

        foreach (var (number, news) in field.News.Index())
        {
            var place = number == 0 ? WayFromStart(field, news) : PartOfMap(field, news);
            Server.Feature<Remarks>().Say(player, $"txt_turn_{news.resDataId}", [place], First + number * Next, () => !news.isDone);
        }
    }

    /// <summary>He still stands where he has arrived.</summary>
    string WayFromStart(Field field, ProtoMapResource thing) =>
        Server.Text("txt_turn_to", Name(field.PlaceOf(thing) - ConfigText.ToV2(field.Map.sGameStart)));

    /// <summary>By now he may be anywhere.</summary>
    string PartOfMap(Field field, ProtoMapResource thing) => Server.Text("txt_turn_in", Name(field.PlaceOf(thing), Middle));

    string Name(Vector2 way, float near = 0)
    {
        var number = (int)MathF.Round(MathF.Atan2(way.X, way.Y) / MathF.Tau * Ways + Ways) % Ways;
        return Server.Text($"txt_turn_way_{(way.Length() < near ? Ways : number)}");
    }
}
