namespace Server;

/// <summary>Reads torn diary pages to whoever finds them, one after the other. All that he has read lie together in his postbox.</summary>
sealed class TornPages : Feature
{
    /// <summary>The texts are named "txt_page_1" and so on.</summary>
    const int Pages = 17;

    /// <summary>Milliseconds: he has closed the box by then.</summary>
    const int Pause = 1500;

    /// <summary>
    /// Several that lie together count as one. Whoever has read them all finds the last once more if he has thrown his letter away.
    /// </summary>
    public void Read(Player player)
    {
        var diary = player.Get<FoundPages>();
        var isNew = diary.Read < Pages;
        if (isNew)
            diary.Read++;
        var isFirst = PostOffice.Keep(Server, player, Server.Text("txt_pages"), string.Join("\n\n", Enumerable.Range(1, diary.Read).Select(TextOf)));
        if (isNew || isFirst)
            Server.Feature<Remarks>().Say(player, isFirst ? "txt_first_page" : "txt_page", [TextOf(diary.Read)], Pause, isTimeless: true);
    }

    string TextOf(int page) => Server.Text($"txt_page_{page}");
}

/// <summary>How many of the torn pages a player has read.</summary>
[Saved("tornPages")]
public sealed class FoundPages
{
    public int Read { get; set; }
}
