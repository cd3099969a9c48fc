namespace Server;

/// <summary>A player is about to spend coupons. Whoever knows why he may not names the text that says so.</summary>
public sealed record Ordering(Player Player, int ProductId)
{
    public string? Refusal { get; set; }
}

public sealed record CouponsSpent(Player Player, int ProductId, int Coupons) : Deed(Player);

/// <summary>A player has watched an advert to hurry a machine. It only counts when the machine could use it.</summary>
public sealed record AdvertForMachine(Player Player, long BuildSrl, int Seconds)
{
    public bool IsUsed { get; set; }
}
