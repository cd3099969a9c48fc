using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A column of the newest lines that ends on the last. Cells that fall out of it are parked and used again.</summary>
/// <param name="parent">Holds "ChatScrollView", and "ChatEmpty", which is shown while nothing has been said.</param>
/// <param name="maxTableSize">The most lines that are shown.</param>
/// <param name="make">Makes a cell in the table, for the player's own lines or for the others'.</param>
sealed class Conversation(SceneObject parent, int maxTableSize, Func<SceneObject, bool, SpeechCell> make)
{
    readonly ScrollView _ChatScrollView = parent.Find<ScrollView>("ChatScrollView");
    readonly Table _ChatTable = parent.Find<Table>("ChatScrollView/Table");
    readonly SceneObject _MyPoolParent = parent.Find("ChatScrollView/MyPool")!;
    readonly SceneObject _OtherPoolParent = parent.Find("ChatScrollView/OtherPool")!;
    readonly SceneObject empty = parent.Find("ChatEmpty")!;
    readonly Queue<SpeechCell> _MyObjPool = [];
    readonly Queue<SpeechCell> _OtherObjPool = [];
    readonly Queue<SpeechCell> shown = [];

    /// <param name="lines">The oldest first; null for none.</param>
    public void CreatMsgHistory(List<ChatInfoData>? lines)
    {
        while (shown.Count > 0)
            BackToPool();
        foreach (var line in lines?.TakeLast(maxTableSize) ?? [])
            CreateMsg(line);
        RestPos();
    }

    public void Append(ChatInfoData line)
    {
        if (shown.Count >= maxTableSize)
            BackToPool();
        CreateMsg(line);
        RestPos();
    }

    void CreateMsg(ChatInfoData line)
    {
        if (!(line.IsOwn ? _MyObjPool : _OtherObjPool).TryDequeue(out var cell))
            cell = make(_ChatTable.Object, line.IsOwn);
        cell.GetGo.SetParent(_ChatTable.Object);
        cell.GetGo.SetActive(true);
        cell.OpenSelf(line);
        shown.Enqueue(cell);
    }

    /// <summary>Parks the oldest cell.</summary>
    void BackToPool()
    {
        var cell = shown.Dequeue();
        cell.ClearData();
        cell.GetGo.SetActive(false);
        cell.GetGo.SetParent(cell.IsSelf ? _MyPoolParent : _OtherPoolParent);
        (cell.IsSelf ? _MyObjPool : _OtherObjPool).Enqueue(cell);
    }

    void RestPos()
    {
        empty.SetActive(shown.Count == 0);
        _ChatTable.Reposition();
        OnRePos();
    }

    void OnRePos()
    {
        _ChatScrollView.isNeedMoveToBottom = _ChatTable.ContentSize.Y > _ChatScrollView.Panel.ViewSize.Y;
        _ChatScrollView.ResetPosition();
    }
}
