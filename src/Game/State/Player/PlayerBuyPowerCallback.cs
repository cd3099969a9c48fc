using Zell.GameData;
using Zell.Network;

namespace Zell.Character;

/// <summary>Counts a purchase of stamina once the server has added it.</summary>
public class PlayerBuyPowerCallback(int gold, bool isGoldBuy = true) : IUseItemCallback
{
    /// <summary>The price.</summary>
    public int mGold { get; } = gold;

    public virtual void Run()
    {
        if (isGoldBuy)
            NetData.Instance.MainPlayerData?.PostBoughtStamina();
    }
}
