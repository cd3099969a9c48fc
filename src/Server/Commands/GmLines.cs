using Game.ServerCore.pb;

namespace Server;

/// <summary>Carries out the lines with which developers change a player. Each feature brings its own words.</summary>
public sealed class GmLines : Feature
{
    readonly SortedDictionary<string, Action<Player, GmWords>> words = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether clients may send such lines.</summary>
    public bool IsOpen { get; set; }

    /// <summary>Throws a <see cref="GmException"/> when the line is refused.</summary>
    public void Run(Player player, string line)
    {
        var parts = line.Split([':', ' '], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0 || !words.TryGetValue(parts[0], out var act))
            throw new GmException($"the words are {string.Join(", ", words.Keys)}");

        act(player, new GmWords(parts[1..]));
    }

    internal void Add(string word, Action<Player, GmWords> act) => words.Add(word, act);

    protected override void Listen() => OnLobby<ProtoGmRequest>(Answer);

    void Answer(Player player, ProtoGmRequest request)
    {
        if (!IsOpen)
        {
            player.Tell("txt_server_gm_closed");
            return;
        }

        try
        {
            Run(player, request.param);
        }
        catch (GmException refusal)
        {
            player.Tell("txt_server_gm_refused", refusal.Message);
        }
    }
}
