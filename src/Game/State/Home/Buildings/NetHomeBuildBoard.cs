using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>The board on which visitors leave notes.</summary>
public sealed class NetHomeBuildBoard(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public bool HasNewMsg { get; set; }

    /// <summary>In the order of their arrival.</summary>
    public List<HomeBoardMsgData> BoardMsgList { get; } = [];

    /// <summary>All that ever came, the deleted ones too.</summary>
    public Dictionary<long, HomeBoardMsgData> BoardMsgDict { get; } = [];

    public DateTime OpenBoardTime { get; private set; } = World.Current.Clock.LocalNow;

    public void InitData(List<ProtoLeaveMessage> messages, long readTime)
    {
        OpenBoardTime = World.Current.Clock.LocalNow;
        HasNewMsg = false;
        BoardMsgList.Clear();
        BoardMsgDict.Clear();
        foreach (var message in messages)
            HasNewMsg |= Add(message) && readTime < message.createTime;
    }

    public void AddOneBoardMsg(ProtoLeaveMessage message)
    {
        if (!Add(message) || !IsInOwnHome)
            return;

        HasNewMsg = true;
        HomeSceneContainer.UpdateBuildState(BuildSrl);
    }

    public void RemoveBoardMsg(long messageId)
    {
        if (BoardMsgDict.TryGetValue(messageId, out var message))
            BoardMsgList.Remove(message);
    }

    public override void StartInteract()
    {
        if (!IsInAnyHome)
            return;

        HasNewMsg = false;
        HomeSceneContainer.UpdateBuildState(BuildSrl);
        Open(UIMsg.MsgCode.OnOpenBoard, this);
    }

    bool Add(ProtoLeaveMessage message)
    {
        var note = new HomeBoardMsgData(message);
        if (!BoardMsgDict.TryAdd(message.id, note))
            return false;

        BoardMsgList.Add(note);
        return true;
    }
}
