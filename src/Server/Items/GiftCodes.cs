using Game.ServerCore.pb;

namespace Server;

/// <summary>Gives each player, once, what a code stands for.</summary>
sealed class GiftCodes : Feature
{
    /// <summary>The gifts of each code, as tables write items.</summary>
    static readonly Dictionary<string, string> gifts = new() { ["FERRY"] = "1210;1" };

    protected override void Listen() => OnLogic<ProtoPlayerUseGiftCodeRequest>(Redeem);

    void Redeem(Player player, ProtoPlayerUseGiftCodeRequest request)
    {
        var code = request.code.Trim().ToUpperInvariant();
        var used = player.Get<UsedCodes>().Codes;
        var items = ItemTexts.Read(gifts.GetValueOrDefault(code, ""));
        var bags = new Bags(Server, player);
        var refusal = items.Count == 0 ? "txt_server_code_unknown"
            : used.Contains(code) ? "txt_server_code_used"
            : bags.GiveAll(items) ? null : "txt_server_bags_full";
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
