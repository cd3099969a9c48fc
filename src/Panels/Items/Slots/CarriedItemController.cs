using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A slot of the pocket or of the extra bag: the two into which things can be dropped.</summary>
public abstract class CarriedItemController : BagItemController;

/// <summary>A slot of the pocket.</summary>
public sealed class PocketItemController : CarriedItemController
{
    public override int myInventoryType => (int)InventoryTypes.CharacterPocket;

    internal override NetInvenBox? Box => Bags?.Pocket;

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnPocketItemClick;

    public override BlackMarketLocalCache? GetBlackMarketLocalCache() => NetData.Instance.HomeBlackMerchant?.PocketCache;
}

/// <summary>A slot of the extra bag.</summary>
public sealed class ExtraBagItemController : CarriedItemController
{
    public override int myInventoryType => (int)InventoryTypes.CharacterExtraBag;

    internal override NetInvenBox? Box => Bags?.ExtraBag;

    protected override UIMsg.MsgCode? ClickCode => UIMsg.MsgCode.OnExtraBagItemClick;

    public override BlackMarketLocalCache? GetBlackMarketLocalCache() => NetData.Instance.HomeBlackMerchant?.ExtraBagCache;
}
