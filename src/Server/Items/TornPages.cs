namespace Server;

/// <summary>Reads torn diary pages to whoever finds them, one after the other.</summary>
sealed class TornPages : Feature
{
    /// <summary>The texts are named "txt_page_1" and so on.</summary>
    const int Pages = 17;

    /// <summary>Milliseconds: he has closed the box by then.</summary>
    const int Pause = 1500;

    /// <summary>Several that lie together count as one.</summary>
    public void Read(Player player)
    {
        var diary = player.Get<FoundPages>();
        if (diary.Read < Pages)
            Server.Feature<Remarks>().Say(player, $"txt_page_{++diary.Read}", [], Pause, isTimeless: true);
    }
}

/// <summary>How many of the torn pages a player has read.</summary>
[Saved("tornPages")]
public sealed class FoundPages
{
    public int Read { get; set; }
}
