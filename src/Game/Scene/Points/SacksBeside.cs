using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// Whoever takes all that one of the fallen has left takes what lies around him, too: sack by sack, until one doesn't fit into his bags. What
/// somebody great has left he looks at first, but in auto mode.
/// </summary>
public sealed class SacksBeside(long sack, List<ProtoBaseItem> content) : IUseItemCallback
{
    /// <summary>Metres from the player.</summary>
    const float Reach = 4;

    /// <summary>Takes the nearest that nobody has looked into yet.</summary>
    public static void TakeNext()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent { Position: var here, IsCollecting: var isAuto }
            || NetData.Instance.FarmMapResource is not { } map)
            return;

        var next = map.mCollectableRes.Values.OfType<ResBag>()
            .Where(sack => sack is { IsReady: true, IsLeft: false } && (isAuto || !sack.IsGreat) && sack.Center.HorizonDistance(here) < Reach)
            .MinBy(sack => sack.Center.HorizonDistance(here));
        if (next is null)
            return;

        // What finds no room lies there as if he had looked into the sack. Of money and letters the server tells by itself.
        next.LeaveForRoom();
        NetworkManager.Instance.CloseCallBack = new SacksBeside(
            next.ResSrl,
            [.. next.Items.Where(static item => !StackRule.IsMoney(item.csvData))
                .Select(static item => new ProtoBaseItem { itemId = item.csvData.iItemID, itemCount = item.ItemCount })]);
        NetworkManager.Instance.MapProxy?.ProtoTakeAllMapResItemRequest(
            new() { resId = next.ResSrl, scrInventoryType = (int)InventoryTypes.MapBox });
    }

    public void Run()
    {
        Post(UIMsg.MsgCode.ShowCollectTipMsg, content);

        // Whoever has held the key on may be looking into it by now.
        Post(UIMsg.MsgCode.CloseMapBoxUI, sack);
        TakeNext();
    }
}
