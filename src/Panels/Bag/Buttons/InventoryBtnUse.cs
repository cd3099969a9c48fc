using System.Numerics;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

// The rest is not built yet.
public sealed class InventoryBtnUse
{
    /// <summary>Lets the player see that the server has used an item up.</summary>
    public sealed record UseItemCallBack(string ItemName, Vector3 Pos, int ItemId, long ItemSrl) : IUseItemCallback
    {
        public void Run() => Post(UIMsg.MsgCode.UseItemTips, new UITipsData(ItemName, Pos));
    }
}
