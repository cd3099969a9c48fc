/*
 * Stores a ranking answer as the current rank page and opens the panel, or shows a tip if there is
 * nothing to rank.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Network;

partial class UserLoginStub
{
    protected override void OnRankInfoResponse(PBCMD code, RankInfoResponse ret)
    {
        EndWait();
        var state = NetData.Instance;
        var isLuxury = ret.rankId == NetRankPage.RankLuxury;
        // Only the luxury ranking may open empty; the other keeps the old page and stops here.
        if (!isLuxury && ret.members.Count == 0)
        {
            ShowTip("txt_RankingListWidget__ResinTideTop_NoData");
            return;
        }

        // A page of the same kind is reused, a different kind or none makes a new one.
        if (state.RankPage is { } page && page is NetLuxuryRankPage == isLuxury)
            page.ResetPage(ret);
        else
            state.RankPage = isLuxury ? new NetLuxuryRankPage(ret) : new NetClanRankPage(ret);
        Post(UIMsg.MsgCode.OpenRankingListPanel);
    }
}
