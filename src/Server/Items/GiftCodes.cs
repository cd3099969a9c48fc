using Game.ServerCore.pb;

namespace Server;

/// <summary>Gives each player, once, what a code stands for.</summary>
sealed class GiftCodes : Feature
{
    /// <summary>Wrong codes that a player may try within a while, so that nobody finds one by trying all.</summary>
    const int Guesses = 5;
    const long While = 10 * TimeSpan.MillisecondsPerMinute;

    protected override void Listen() => OnLogic<ProtoPlayerUseGiftCodeRequest>(Redeem);

    /// <summary>As tables write items; nothing for an unknown code.</summary>
    static string GiftsOf(string code) => code == "FERRY" ? $"{ItemAll.TinOfRings};1" : "";

    void Redeem(Player player, ProtoPlayerUseGiftCodeRequest request)
    {
        var now = Server.Clock.Now;
        var state = player.Get<UsedCodes>();
        state.Wrong.RemoveAll(time => now - time >= While);
        if (state.Wrong.Count >= Guesses)
        {
            player.Tell("txt_server_code_wait", (While - (now - state.Wrong[0])) / TimeSpan.MillisecondsPerMinute + 1);
            return;
        }

        var code = request.code.Trim().ToUpperInvariant();
        var used = state.Codes;
        var items = ItemTexts.Read(GiftsOf(code));
        if (items.Count == 0)
            state.Wrong.Add(now);
        var bags = new Bags(Server, player);
        var refusal = items.Count == 0 ? "txt_server_code_unknown" : used.Contains(code) ? "txt_server_code_used" : null;
        if (refusal is null && !bags.GiveAll(items))
            refusal = "txt_server_bags_full";
        if (refusal is not null)
        {
            player.Tell(refusal);
            return;
        }

        used.Add(code);
        bags.Tell();
        var answer = new ProtoPlayerUseGiftCodeResponse();
        answer.items.AddRange(items);
        player.Send(answer);
    }
}

/// <summary>The gift codes that a player has used.</summary>
[Saved("giftCodes")]
public sealed class UsedCodes
{
    public List<string> Codes { get; set; } = [];

    /// <summary>When he has tried one that there isn't, the earliest first.</summary>
    public List<long> Wrong { get; set; } = [];
}
