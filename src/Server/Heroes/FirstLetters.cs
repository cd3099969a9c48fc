using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>
/// Lets a player who is still alone come upon the letters of his first companion one by one, among what else he picks up: he should know who
/// writes before she comes. The first lie near his home and last him for two nights, the others further off.
/// </summary>
[After(typeof(Heroes))]
sealed class FirstLetters : Feature
{
    /// <summary>How many lie near home.</summary>
    const int Near = 5;

    /// <summary>Seconds of play for which each of those lasts, so that nobody has read them all after a lucky day.</summary>
    const int Lasts = 20 * 60;

    /// <summary>The least seconds of play from one letter to the next.</summary>
    const int Pause = 7 * 60;

    /// <summary>Maps that open from this level on are far enough for the others: all but Willow Bank.</summary>
    const int FarLevel = 2;

    /// <summary>Whether something is a letter that no box brings yet: luck only counts for the second companion.</summary>
    public static bool AreEarned(TableSet tables, Player player, int item) =>
        WriterFor(tables, player) is not null && tables.CSVHeroInfo.Exists(hero => hero.iFragmentItemID == item);

    /// <summary>
    /// Whether a letter is one of those that nobody carries or keeps, since the player comes upon them by and by. Nobody else writes before the
    /// first has come.
    /// </summary>
    public static bool AreCounted(TableSet tables, Player player, int letter) => AreEarned(tables, player, letter)
        && (WriterFor(tables, player)?.iFragmentItemID != letter || player.Get<Roster>().Letters.GetValueOrDefault(letter) < Near);

    protected override void Listen() => On<Collected>(find => LookFor(find.Player));

    /// <summary>Whoever has a companion already looks for letters himself.</summary>
    static CSVHeroInfo? WriterFor(TableSet tables, Player player) =>
        player.Get<Roster>().Heroes.Count == 0 ? tables.CSVHeroInfo.FirstOrDefault() : null;

    void LookFor(Player player)
    {
        var roster = player.Get<Roster>();
        var time = player.Get<PlayTime>().Seconds;
        if (WriterFor(Server.Tables, player) is not { iListRequiredFragments: [var needed, ..] } writer || time < roster.LetterFound + Pause)
            return;

        var found = roster.Letters.GetValueOrDefault(writer.iFragmentItemID);
        if (found >= needed || time < Math.Min(found, Near) * Lasts || (found >= Near && !IsFarOff(player)))
            return;

        roster.LetterFound = time;
        new Bags(Server, player).Give(writer.iFragmentItemID, 1);
        var gain = new PBItemAchiveResponse();
        gain.items.Add(new ProtoBaseItem { itemId = writer.iFragmentItemID, itemCount = 1 });
        player.Send(gain);
    }

    bool IsFarOff(Player player) => Server.Tables.Map(player.Get<LocationState>().Map)?.iOpenLv >= FarLevel;
}
