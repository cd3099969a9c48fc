using Game.ServerCore.pb;

namespace Server;

/// <summary>What a player has bought and been offered, and how far the supply boxes are.</summary>
[Saved("shop")]
public sealed class ShopState
{
    public const int FirstCoupons = 6;

    /// <summary>How many of each good, pack and swap, by its id.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];

    /// <summary>The day of the players' calendar on which the limits were last renewed.</summary>
    public long Day { get; set; }

    /// <summary>How often the player's sun had risen when what is limited by the day was last brought.</summary>
    public long Morning { get; set; }

    /// <summary>The morning whose prices the player was told; 0 while he sees those of the table.</summary>
    public long PricesMorning { get; set; }

    public List<SupplyBox> Boxes { get; set; } = [];

    public int Coupons { get; set; } = FirstCoupons;

    /// <summary>All that were ever spent.</summary>
    public int CouponsSpent { get; set; }

    /// <summary>The timed gifts that have been offered.</summary>
    public List<ProtoGiftInfo> Gifts { get; set; } = [];

    /// <summary>A death that no gift has answered yet.</summary>
    public bool HasDied { get; set; }

    /// <summary>How many adverts of each kind have paid today.</summary>
    public Dictionary<int, int> Adverts { get; set; } = [];

    /// <param name="limitType">0 for no limit.</param>
    public bool MayBuy(int id, int limitType, int most) => limitType == 0 || Bought.GetValueOrDefault(id) < most;

    public PbShopMallInfo Count(int id) => new() { mallId = id, restrictNum = Bought[id] = Bought.GetValueOrDefault(id) + 1 };
}
