/*
 * Turns each kill message into a line and pushes the older ones up. Lines move between mItemLink,
 * the shown ones from oldest to newest, and mItemPool, the idle ones. ResetPos on a line calls
 * OnHideItem, which takes it back into the pool.
 */
using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists who has killed whom in the last seconds, the newest at the bottom.</summary>
public sealed class PvpKillTipsWidget(SceneObject trans_my) : INUICtrlMsg
{
    const int MostLines = 5;

    static readonly Vector3 restPlace = new(-125, 0, 0);

    readonly List<PvpKillTipItem> mItemLink = [];
    readonly Queue<PvpKillTipItem> mItemPool = [];

    public void AddKillCfg(PvpKillData data)
    {
        var line = mItemPool.TryDequeue(out var idle) ? idle : MakeLine();
        line.InitData(data);
        // At five lines, ResetPos removes the oldest from this list through OnHideItem, so four
        // move up and the new one makes five again.
        if (mItemLink.Count >= MostLines)
            mItemLink[0].ResetPos();
        mItemLink.ForEach(older => older.ChangePos());
        mItemLink.Add(line);
        line.PlayAnim();
    }

    public void OnHideItem(PvpKillTipItem item)
    {
        mItemLink.Remove(item);
        mItemPool.Enqueue(item);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.RefreshPvpKillTips, Data: PvpKillData kill })
            AddKillCfg(kill);
    }

    /// <summary>Each line watches its own time.</summary>
    public void OnUpdate()
    {
    }

    PvpKillTipItem MakeLine()
    {
        var item = UIUtiliy.Make(PathDef.MainCity.PvpKillTip, trans_my);
        item.Transform.LocalPosition = restPlace;
        var line = item.Add<PvpKillTipItem>();
        // Bind must follow the placing, as it records the current position to return to.
        line.Bind(OnHideItem);
        return line;
    }
}
