/*
 * Builds one row of a ranking, which Init then fills. The type of the item decides what goes into
 * the three shared labels: player, luxury and clan for a home, or clan, contribution and time for
 * a clan.
 */
using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A row of a ranking, or the player's own below them. The first three have medals.</summary>
sealed class UCtrlPlayerTopItem(SceneObject parent, bool isRankingRow)
{
    static readonly Color mColor = new(0.1764706f, 0.14117648f, 0.011764706f);

    readonly SceneObject myRoot = UIUtiliy.Make(isRankingRow ? PathDef.Clans.PlayerTopItem : PathDef.Clans.SelfTopItem, parent);

    public void Init(NetRankItem row)
    {
        ranking(row.Rank);
        if (row is NetLuxuryRankItem home)
            Show(home.PlayerName, home.Luxury, ClanText(home.ClanName));
        else if (row is NetClanRankItem clan)
            Show(ClanText(clan.ClanName), clan.Contribution, TimeText(clan.UseTime));
    }

    static string ClanText(string name) =>
        name.Length > 0 ? TextFormat.CutName(name) : LocalData.Instance.GetString("txt_RankingListWidget_Nonunion");

    /// <summary>
    /// Empty or "0" means that the clan has not finished. Other numbers are formatted as a time,
    /// and text that is no whole number leaves the label empty.
    /// </summary>
    static string TimeText(string seconds) =>
        seconds is "" or "0" ? LocalData.Instance.GetString("txt_RankingListWidget_ActivityFailed")
        : int.TryParse(seconds, CultureInfo.InvariantCulture, out var time) ? Tools.FormatTime_CN_hms(time)
        : "";

    void Show(string name, string points, string last)
    {
        myRoot.Find<Label>("_PlayerName").Plain = TextFormat.CutName(name);
        myRoot.Find<Label>("_BusyNum").Plain = points.Length > 0 ? points : "0";
        myRoot.Find<Label>("_ClansName").Plain = last;
    }

    void ranking(string rank)
    {
        var label = myRoot.Find<Label>("_RankingLab");
        label.Plain = rank;
        // Only these three ranks have a medal object, found by number: "2" shows _RankingBg2.
        // Nothing here hides a medal again, so each row is to be filled only once.
        if (rank is not ("1" or "2" or "3"))
            return;

        myRoot.Find($"_RankingBg{rank}")!.SetActive(true);
        label.Color = mColor;
    }
}
