/*
 * Prepares a tip with an item's name and count while the object is being built, so that Run only
 * has to post it. An id missing from ItemAll skips that preparation.
 */
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Network;

/// <summary>Tells the player what he has got, once the reward has come.</summary>
public sealed class GetGoodsCallBack : UIGetGoodsCallBack
{
    readonly string contentDes = "";

    public GetGoodsCallBack(int itemId, int count)
    {
        var tables = LocalData.Instance;
        if (tables.ItemAll.TryGetValue(itemId, out var row))
        {
            var name = tables.LanguageParseData.GetStringFromNowLanguage(row.sItemName);
            contentDes = TextFormat.Fill(tables.GetString("txt_get_goods_tips"), name, count);
        }
    }

    public void Run() => Post(UIMsg.MsgCode.ShowTipMsg, contentDes);
}
