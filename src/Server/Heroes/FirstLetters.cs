using Game.ServerCore.pb;

namespace Server;

/// <summary>
/// Lets a player who is still alone come upon the letters of his first companion one by one, among what else he picks up: he should know who
/// writes before she comes.
/// </summary>
[After(typeof(Heroes))]
sealed class FirstLetters : Feature
{
    /// <summary>Seconds of play from one letter to the next.</summary>
    const int Pause = 180;

    protected override void Listen() => On<Collected>(find => LookFor(find.Player));

    void LookFor(Player player)
    {
        var roster = player.Get<Roster>();
        var time = player.Get<PlayTime>().Seconds;
        if (roster.Heroes.Count > 0 || time < roster.LetterFound + Pause
            || Server.Tables.CSVHeroInfo is not [{ iListRequiredFragments: [var needed, ..] } writer, ..]
            || roster.Letters.GetValueOrDefault(writer.iFragmentItemID) >= needed)
        {
            return;
        }

        roster.LetterFound = time;
        new Bags(Server, player).Give(writer.iFragmentItemID, 1);
        var gain = new PBItemAchiveResponse();
        gain.items.Add(new ProtoBaseItem { itemId = writer.iFragmentItemID, itemCount = 1 });
        player.Send(gain);
    }
}
