using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One visit in the list of raids and waves: when it was, and what the home lost.</summary>
public abstract class HomeAttackInfoItem(SceneObject root, PbAttackHomeInfo info)
{
    protected static LocalData Tables => LocalData.Instance;

    protected SceneObject myRoot => root;

    protected PbAttackHomeInfo mInfo => info;

    public virtual void RefreshUI()
    {
        var span = GlobalDate.Now - Tools.JavaTime2DateTime(info.destructionTime);
        Write("LostTime", span switch
        {
            { Days: > 0 } => Tables.Format("txt_robhome_attack_dayhour", span.Days, span.Hours),
            { Hours: > 0 } => Tables.Format("txt_robhome_attack_hourmin", span.Hours, span.Minutes),
            _ => Tables.Format("txt_robhome_attack_minsec", Math.Max(0, span.Minutes), Math.Max(0, span.Seconds)),
        });
        Write("LostProp", Tables.GetString("txt_mapinfo_LostProp"));
        ShowLosses("ScrollView", info.drops);
    }

    protected void Write(string label, string text) => root.Find<Label>(label).Text = text;

    protected void ShowLosses(string view, List<ProtoBaseItem> items)
    {
        var table = root.Find<Table>($"{view}/Grid");
        UIUtiliy.ClearEntries(table.Object);
        foreach (var item in items)
            new LogItemCell(table.Object).Show(item.itemId, $"{item.itemCount}");
        root.Find($"{view}/Nothing")?.SetActive(items.Count == 0);
        table.Reposition();
        root.Find<ScrollView>(view).ResetPosition();
    }
}

/// <summary>A wave that has come to the home: also what it has beaten, and how that is mended.</summary>
/// <param name="table">The list.</param>
/// <param name="info">The wave.</param>
/// <param name="isLast">None has come since, so it also tells where the house gapes.</param>
public sealed class NHomeZombieDefInfoItem(SceneObject table, PbAttackHomeInfo info, bool isLast)
    : HomeAttackInfoItem(UIUtiliy.Make(PathDef.HomePanelGroup.MaoInfo_FieldRecordHomeZombie, table), info)
{
    public override void RefreshUI()
    {
        base.RefreshUI();
        Write("PlayerName", Tables.GetString("txt_homezombie_reocrds_name"));
        if (isLast)
            TellGaps();
        var beaten = myRoot.Find("Beaten")!;
        if (mInfo.otherPlayerdrops.Count == 0 || beaten.ActiveSelf)
            return;

        beaten.SetActive(true);
        var broken = (NetData.Instance.MyHomeData?.lBuilds ?? []).Where(static build => build.WantsMending).Select(static build => build.BuildID);
        var left = mInfo.otherPlayerdrops.Select(static lost => lost.itemId).Intersect(broken).Select(Tables.ItemName).ToList();
        var advice = beaten.Find<Label>("Advice");
        var line = advice.Height;
        advice.Text = left.Count == 0 ? Tables.GetString("txt_raids_mended") : Tables.Format("txt_raids_mend", string.Join(", ", left));
        myRoot.Get<Widget>()!.Height += beaten.Get<Widget>()!.Height + MathF.Max(0, advice.Height - line);
        ShowLosses("Beaten/ScrollView1", mInfo.otherPlayerdrops);
    }

    void TellGaps()
    {
        const float Rise = 19;
        var gap = myRoot.Find("Gap")!;
        var sides = WallGaps.FindOpen().Select(static gap => NetZWaveState.NameOf(NetZWaveState.SideTowards(gap.Outward))).Distinct().ToList();
        if (sides.Count == 0 || gap.ActiveSelf)
            return;

        gap.SetActive(true);
        Write("Gap", Tables.Format("txt_raids_gap", sides.Aggregate(static (all, side) => Tables.Format("txt_raids_gap_and", all, side))));
        foreach (var part in (string[])["LostProp", "ScrollView"])
            myRoot.Find(part)!.Transform.LocalPosition += new Vector3(0, Rise, 0);
    }
}

/// <summary>One thing in a list of losses.</summary>
sealed class LogItemCell(SceneObject list) : ItemCell(UIUtiliy.Make(PathDef.HomePanelGroup.LostPropItem, list), "Prop", "PropNum");
