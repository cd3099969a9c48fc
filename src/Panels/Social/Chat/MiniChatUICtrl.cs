using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The last lines of all channels at the bottom of the screen. A touch on them opens the chat; while a friend's line is among them, it opens
/// the conversation with him, so that no answer to him is read by others. His lines go once they have been read there, or after a while.
/// </summary>
public sealed class MiniChatUICtrl : INUICtrlMsg
{
    const int MaxTableSize = 5;

    /// <summary>What there is room for: six rows. Two of them have a ground, which takes clicks.</summary>
    const float Height = 120, GroundHeight = 40;

    /// <summary>How far the ground reaches beyond the hint on either side while there are no lines.</summary>
    const float HintRim = 18;

    /// <summary>Seconds for which a player reads that nobody says anything, and how he would.</summary>
    const double HintTime = 20;

    /// <summary>Seconds for which a friend's line is shown, and answered by the key. Afterwards the player speaks to those who stand there.</summary>
    const double WhisperTime = 60;

    const float FadeTime = 0.4f;

    /// <summary>How solid the ground is in a fight, beside other times: who stands behind it is seen.</summary>
    const float FightAlpha = 0.4f;

    /// <summary>
    /// Seconds in a new place in which the key is still meant for going in there. A player who has taken a step knows that he is inside.
    /// </summary>
    const double Arrival = 6;

    const float Step = 0.2f;

    /// <summary>The keys of the channels' names, from type 1 on.</summary>
    static readonly string[] _ChatTypeStrArray = ["txt_chat_mapChannel", "txt_chat_world", "txt_chat_clans"];

    readonly Table _ChatTable;
    readonly Label hint;
    readonly SceneObject key;
    readonly Sprite ground;
    readonly Panel panel;

    /// <summary>In a fight, a click on the lines is meant for whoever stands behind them.</summary>
    readonly LetsWalk way;

    /// <summary>How wide the ground under lines is, and how solid, and how high over it the key stands.</summary>
    readonly float groundWidth, groundAlpha, keyHeight;

    /// <summary>What markers go round, and how high that is while no line stands over the ground.</summary>
    readonly ClearArea clear;
    readonly float clearHeight;

    /// <summary>Where the player has arrived, and when he could see it.</summary>
    (Vector3 Place, double Time)? arrival;

    /// <summary>The player may not know yet that he is inside.</summary>
    bool isArriving = true;

    /// <summary>Nothing of it is to be seen.</summary>
    bool isHidden;

    /// <summary>The room for lines. Over the ground stand the gauges of somebody at the wheel, and what is said to a player who is down.</summary>
    float room = Height;
    double silentSince = Time.Now;

    /// <summary>Who wrote the friends' lines among those shown.</summary>
    readonly Dictionary<SceneObject, long> whisperers = [];

    /// <summary>The game time at which each line came.</summary>
    readonly Dictionary<SceneObject, double> came = [];

    public MiniChatUICtrl(SceneObject root)
    {
        _ChatTable = root.Find<Table>("MiniChat/ChatPanel/Table");
        hint = root.Find<Label>("MiniChat/ChatPanel/Hint");
        root.Find<Button>("MiniChat/ChatBg").Clicked = ChatClick;
        key = root.Find("MiniChat/Key")!;
        panel = root.Find<Panel>("MiniChat");
        ground = root.Find<Sprite>("MiniChat/ChatBg");
        way = ground.Object.Get<LetsWalk>()!;
        groundWidth = ground.Width;
        groundAlpha = ground.Alpha;
        keyHeight = key.Transform.LocalPosition.Y;
        clear = root.Find<ClearArea>("MiniChat/Clear");
        clearHeight = clear.Height;
        ShowLines();

        // What a friend has just written while the player was on the valley's map still waits to be read.
        foreach (var friendId in NetData.Instance.MainPlayerData?.Friends?.FriendsReceiveNewMsg ?? [])
        {
            if (NetData.Instance.ChatDatas?.SaveFriendChatMsgDict.GetValueOrDefault(friendId)?.FindLast(static line => !line.IsOwn) is { } line
                && Time.Now < line.Heard + WhisperTime)
                ShowWhisper(line);
        }
    }

    public void OnUpdate()
    {
        DropOldWhispers();
        var step = Time.Delta / FadeTime;
        panel.Alpha = Math.Clamp(IsOfUse() ? 1 : 0, panel.Alpha - step, panel.Alpha + step);
        var hasArrived = isArriving && !IsArriving();
        isArriving &= !hasArrived;
        var isFight = Danger.Current.IsNear;
        var free = ChariotComponent.AtWheel is null && NetData.Instance.MainPlayerData is not { CurHP: < 1 } ? Height : GroundHeight;
        if (isHidden == (panel.Alpha == 0) && !hasArrived && way.LetsClick == isFight && room == free)
            return;

        room = free;
        way.LetsClick = isFight;
        isHidden = panel.Alpha == 0;
        ShowLines();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.RefreshChatMsg, Data: ChatInfoData { ChatType: >= 1 and <= 3 } line })
            CreateMsg(line, _ChatTypeStrArray[line.ChatType - 1]);
        else if (msg is { Code: UIMsg.MsgCode.RefreshFriendChatMsg, Data: ChatInfoData whisper })
            ShowWhisper(whisper);
    }

    /// <summary>Friends' lines that have been read meanwhile go.</summary>
    public void RefreshTable()
    {
        foreach (var (line, friendId) in whisperers)
        {
            if (Waits(friendId))
                continue;

            Drop(line);
        }
        ShowLines();
    }

    /// <summary>Whether a friend has written what the player hasn't read in their conversation.</summary>
    static bool Waits(long friendId) =>
        NetData.Instance.MainPlayerData?.Friends is { } friends
        && friends.IsFriend(friendId)
        && friends.FriendsReceiveNewMsg.Contains(friendId);

    bool IsArriving()
    {
        if (LoadingSceneComponent.isLoading || SceneUnitContainer.MainPlayer is not { Position: var place })
            return true;

        arrival ??= (place, Time.Now);
        return Time.Now - arrival.Value.Time < Arrival && place.HorizonDistance(arrival.Value.Place) < Step;
    }

    /// <summary>Somebody has said something, or the player doesn't know yet that nobody does.</summary>
    bool IsOfUse() => _ChatTable.Object.ChildCount > 0 || (Danger.Current.IsOver && Time.Now - silentSince < HintTime);

    void DropOldWhispers()
    {
        var table = _ChatTable.Object;
        for (var i = table.ChildCount - 1; i >= 0; i--)
        {
            if (!whisperers.ContainsKey(table[i]) || Time.Now < came[table[i]] + WhisperTime)
                continue;

            Drop(table[i]);
            ShowLines();
        }
    }

    void Drop(SceneObject line)
    {
        whisperers.Remove(line);
        came.Remove(line);
        line.Destroy();
    }

    /// <summary>Who has written the newest of the friends' lines that are shown and wait; 0 for nobody.</summary>
    long FriendToAnswer() =>
        _ChatTable.Object.Children.Select(line => whisperers.GetValueOrDefault(line)).LastOrDefault(Waits);

    /// <summary>
    /// Where nothing is to be seen a click is meant for the ground, and only the key opens the chat, though not behind a player's plan of his home.
    /// A player who lies there reads of no blueprints.
    /// </summary>
    void ChatClick()
    {
        var isByKey = Input.Current.IsHeld(Key.Enter) || Input.Current.WentUp(Key.Enter);
        if ((isByKey ? isArriving : isHidden || way.LetsClick || !way.IsMeant) || HomeSceneContainer.EditUtils is { IsActive: true })
            return;

        if (FriendToAnswer() is var friendId and not 0)
            Answer(friendId);
        else if (NetData.Instance.MyHomeData is { ChatBuildOpened: true })
            Post(UIMsg.MsgCode.ToggleChatPanel, isByKey);
        else if (isByKey && (Danger.Current.IsNear || NetData.Instance.MainPlayerData is { IsSyncMap: true }))
            ShowTip("txt_server_chat_no_transmitter");
        else if (NetData.Instance.MainPlayerData is not { CurHP: < 1 })
            Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.SenderItemId);
    }

    /// <summary>A player without a signal mast reads that it takes one. His friend's lines go then, so that the chat opens again.</summary>
    void Answer(long friendId)
    {
        FriendBtnCtrl.AnswerFriend(friendId);
        if (NetData.Instance.MyHomeData is { SignalTowerOpened: true })
            return;

        NetData.Instance.MainPlayerData?.Friends?.RemoveReceiveMsgFlagById(friendId);
        RefreshTable();
    }

    void ShowWhisper(ChatInfoData line)
    {
        whisperers[CreateMsg(line, "txt_chat_friend")] = line.SenderId;
        ShowLines();
    }

    /// <summary>In a full table the oldest line becomes the newest.</summary>
    SceneObject CreateMsg(ChatInfoData data, string channel)
    {
        var table = _ChatTable.Object;
        var line = table.ChildCount < MaxTableSize ? UIUtiliy.Make(PathDef.Chat.MiniChatCell, table) : table[0];
        whisperers.Remove(line);
        came[line] = data.Heard;
        line.SetIndex(table.ChildCount - 1);
        line.Get<Label>()!.Text = TextFormat.Fill(
            "{0}[c2af8e]{1}:{2}[-]",
            LocalData.Instance.GetString(channel),
            Markup.Escape(data.SenderName ?? ""),
            $" {Markup.Escape(data.ChatMsg)}");
        ShowLines();
        return line;
    }

    /// <summary>No key stands beside what somebody says whom the player couldn't answer with it.</summary>
    void ShowLines()
    {
        var isSilent = _ChatTable.Object.ChildCount == 0;
        silentSince = isSilent ? silentSince : Time.Now;
        hint.Object.SetActive(isSilent && !isHidden);
        key.SetActive(!isHidden && !isArriving && (isSilent || whisperers.Count > 0 || NetData.Instance.MyHomeData is { ChatBuildOpened: true }));
        ground.Alpha = isHidden ? 0 : way.LetsClick ? groundAlpha * FightAlpha : groundAlpha;
        ground.Width = isSilent ? hint.PrintedSize.X + 2 * HintRim : groundWidth;
        var over = MathF.Max(0, HideTorn() - GroundHeight);
        key.Transform.LocalPosition = new(0, keyHeight + over, 0);
        clear.Height = clearHeight + over;
        _ChatTable.Reposition();
    }

    /// <summary>What would be seen from its second row on only isn't shown, unless it is the newest. Answers how high the others are.</summary>
    float HideTorn()
    {
        var table = _ChatTable.Object;
        var height = 0f;
        var shown = 0f;
        for (var i = table.ChildCount - 1; i >= 0; i--)
        {
            var line = table[i].Get<Label>()!;
            height += line.PrintedSize.Y;
            var isShown = height <= room || i == table.ChildCount - 1;
            line.Alpha = isShown ? 1 : 0;
            shown = isShown ? height : shown;
        }

        return shown;
    }
}
