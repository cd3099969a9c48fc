using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells, one note after the other, what was gathered or thrown away, and why nothing was.</summary>
public sealed class NCollectMsgMgr(SceneObject UIRoot) : INUICtrlMsg
{
    const float Interval = 0.5f;
    const float StartX = 400;
    const float CollectStartHeight = 60;
    const float CollectCellHeight = 50;
    const int Rows = 4;

    static readonly Vector3 slide = new(-200, 0, 0);

    readonly Queue<string> CollectMsg = [];
    float CollectDetla;
    int CollectMsgIndex;

    /// <summary>Whether notes are wanted now. Those that aren't are lost.</summary>
    public Func<bool> IsWanted { get; init; } = () => true;

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is not (UIMsg.MsgCode.ShowCollectTipMsg or UIMsg.MsgCode.ShowThrowTipMsg or UIMsg.MsgCode.ShowCollectErrorMsg)
            || !IsWanted())
            return;

        if (CollectMsg.Count == 0)
            CollectMsgIndex = 0;
        if (msg.Data is not IEnumerable<ProtoBaseItem> items)
            CollectMsg.Enqueue((string)msg.Data!);
        else if (msg.Code == UIMsg.MsgCode.ShowCollectTipMsg)
            Queue(items, "txt_collect_item", "ShowCollectTipMsg资源采集中有不存在的道具id=");
        else
            Queue(items, "txt_collect_item_throw", "ShowThrowTipMsg资源采集错误信息中有不存在的道具id=");
    }

    public void OnUpdate()
    {
        if (CollectMsg.Count == 0 || (CollectDetla += Time.Delta) < Interval)
            return;

        CollectDetla -= Interval;
        var start = new Vector3(StartX, CollectStartHeight - CollectCellHeight * CollectMsgIndex, 0);
        UIPopUpMessage.ShowCollectTipMsg(UIRoot, start, CollectMsg.Dequeue(), slide);
        CollectMsgIndex = (CollectMsgIndex + 1) % Rows;
    }

    void Queue(IEnumerable<ProtoBaseItem> items, string key, string unknown)
    {
        var tables = LocalData.Instance;
        foreach (var item in items)
        {
            if (tables.ItemAll.TryGetValue(item.itemId, out var row))
                CollectMsg.Enqueue(TextFormat.Fill(tables.GetString(key), row.sItemName, item.itemCount));
            else
                MyLog.LogError($"{unknown}{item.itemId}");
        }
    }
}
