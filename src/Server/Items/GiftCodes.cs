using Game.ServerCore.pb;

namespace Server;

/// <summary>Gives each player, once, what a code stands for.</summary>
sealed class GiftCodes : Feature
{
    protected override void Listen() => OnLogic<ProtoPlayerUseGiftCodeRequest>(Redeem);

    /// <summary>As tables write items; nothing for an unknown code.</summary>
    static string GiftsOf(string code) => code == "FERRY" ? $"{ItemAll.TinOfRings};1" : "";

    void Redeem(Player player, ProtoPlayerUseGiftCodeRequest request)
    {
        var code = request.code.Trim().ToUpperInvariant();
        var used = player.Get<UsedCodes>().Codes;
        var items = ItemTexts.Read(GiftsOf(code));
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
}
