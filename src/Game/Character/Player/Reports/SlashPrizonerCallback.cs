using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.Character;

/// <summary>Tells the player when a slash at a prisoner has used up what he slashed with.</summary>
public sealed class SlashPrizonerCallback(int itemId, int count) : IUseItemCallback
{
    public int WipeItemId => itemId;

    /// <summary>How many the player had before the slash.</summary>
    public int WipeCount => count;

    public void Run()
    {
        if (NetData.Instance.GetStockCount(WipeItemId) < WipeCount)
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString("txt_homecage_slash_wipe_used"));
    }
}
