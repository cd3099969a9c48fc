/*
 * Runs the lucky draw on the data held in NetData, which it rereads through Draw. A click sends
 * the request; LuckDrawResult then sets the light running towards TargetIndex, and EndGambaling
 * unlocks the button and tells the prize. Between those two messages CanDrawItem is false, and the
 * log, the silver and the luck value are held back so that they don't betray the result. OnUpdate
 * writes the time left and polls the server, while RefreshDrawLog brings fresh data into the view.
 * CloseSelf takes down the exchange window and the controller's registration along with the panel.
 */
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The lucky draw: a light runs round a ring of prizes and stops on the one that the server has chosen.</summary>
public sealed class UICtrlArsenalPanel : NUISubController, IFullScreenPanel
{
    const double TimeLeftInterval = 60;
    const double PollInterval = 5;

    static readonly string[] Rules = ["txt_Arsenal_rule", "txt_Arsenal_rule_2", "txt_Arsenal_rule_3", "txt_Arsenal_rule_4"];

    readonly SceneObject myRoot;
    readonly SceneObject board;
    readonly List<LuckyItemCtrl> mLuckyItemList = [];
    readonly List<LuckyAwardCtrl> mLuckyAwardList = [];
    readonly LuckyItemRandomCtrl mItemRandomCtrl;
    Gold2SliverCtrl? mGold2Sliver;
    /// <summary>
    /// False from the server's answer until EndGambaling. The wait before the answer is covered by
    /// IsDrawing, which also asks the network whether a draw is pending.
    /// </summary>
    bool CanDrawItem = true;
    bool hasPrizes;
    /// <summary>
    /// Starts at -1 so that a balance of 0 differs from it and is written the first time.
    /// </summary>
    long shownSilver = -1;
    /// <summary>
    /// MinValue makes the elapsed time in OnUpdate huge, so the first pass with data writes the
    /// time left at once.
    /// </summary>
    double _UpdateLeftTime = double.MinValue;
    double askedTime;

    public UICtrlArsenalPanel(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.Arsenal.ArsenalPanel, parent);
        board = myRoot.Find("Publish")!;
        myRoot.Find<Button>("Mask").Clicked = board.Find<Button>("Up/Close").Clicked = CloseSelf;
        board.Find<Button>("Up/SliverAdd").Clicked = OnBuySliverClick;
        board.Find<Button>("Left/LuckyBtn").Clicked = OnLuckyBtnClick;
        Write("Up/Title", Tables.GetString("txt_Arsenal"));
        Write("Right/Title", Tables.GetString("txt_LuckyDrawLog"));
        Write("Left/LuckyTitle", Tables.GetString("txt_LuckyVal"));
        DisplayRuleInfo();

        var ring = board.Find("Left/ItemList")!;
        // The cells must be named from LuckyItem1 up to the child count. The list keeps that
        // order, because ShowPrizes pairs it with the server's prizes by position.
        for (var number = 1; number <= ring.ChildCount; number++)
            mLuckyItemList.Add(new LuckyItemCtrl(ring.Find($"LuckyItem{number}")!));
        var rows = CSVArsenalAward.DataList;
        // Stops at the end of the table or at the first box that the scene lacks. A box also gets
        // the requirement before its own, or 0 for the first: with 10, 30 and 60, the third box
        // gets 30.
        for (var i = 0; i < rows.Count && board.Find($"Down/Award{i + 1}") is { } box; i++)
            mLuckyAwardList.Add(new LuckyAwardCtrl(box, rows[i], i > 0 ? rows[i - 1].iRequireNum : 0));
        AddCtrl(mItemRandomCtrl = new LuckyItemRandomCtrl(mLuckyItemList));
    }

    /// <summary>False once it is closed, or has gone with its scene.</summary>
    public bool IsShown => myRoot.Exists();

    static NetArsenalData? Draw => NetData.Instance.ArsenalData;

    static LocalData Tables => LocalData.Instance;

    static long Silver => NetData.Instance.MainPlayerData?.Silver ?? 0;

    bool IsDrawing => !CanDrawItem || NetworkManager.Instance.Awaits<ProtoPlayLuckDrawResponse>();

    public void OpenSelf()
    {
        if (Draw is not { } draw)
            return;

        ShowPrizes(draw);
        mLuckyAwardList.ForEach(box => box.CheckOpenState());
        RefreshDrawLog();
        ShowLuck(draw, draw.TodayFree);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code)
        {
            case Code.LuckDrawResult when Draw is { } draw:
                CanDrawItem = false;
                mItemRandomCtrl.BeginGambaling(draw.TargetIndex);
                break;
            case Code.EndGambaling when Draw is { } draw:
                CanDrawItem = true;
                ShowLuck(draw, isFree: false);
                TellPrize(draw);
                break;
            case Code.RefreshDrawLog:
                RefreshDrawLog();
                // In the middle of a draw the new luck value waits; EndGambaling shows it once the
                // light has stopped.
                if (CanDrawItem && Draw is { } news)
                {
                    ShowPrizes(news);
                    ShowLuck(news, news.TodayFree);
                }

                mLuckyAwardList.ForEach(box => box.CheckOpenState());
                break;
            case Code.ObtainArsenalAward:
                mLuckyAwardList.Find(box => box.RewardId.Equals(msg.Data))?.OpenBox();
                break;
            case Code.UpdatePlayerSliver or Code.CloseGold2Sliver:
                CloseExchange();
                break;
        }
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        ShowSilver();
        if (Draw is not { } draw)
            return;

        if (Time.Real - _UpdateLeftTime >= TimeLeftInterval)
        {
            _UpdateLeftTime = Time.Real;
            Write("Up/LimitTime", Tools.FormatDayTime(draw.CurLeftTime));
        }

        // Counts from the later of the last news and the last question: with news at 100 and a
        // question at 98, the next goes out after 105. Storing askedTime keeps an unanswered
        // question from being repeated on the next update.
        if (Time.Real - Math.Max(draw.ReceiveInfoTime, askedTime) > PollInterval)
        {
            askedTime = Time.Real;
            NetworkManager.Instance.MapProxy?.ProtoGetLuckDrawInfoRequest(new());
        }
    }

    /// <summary>While the light runs, the log would give the prize away.</summary>
    public void RefreshDrawLog()
    {
        if (mItemRandomCtrl.IsPlayingAnim || Draw?.ShowLogs() is not { } log)
            return;

        Write("Right/MessageScrollView/LuckyDrawLog", log);
        Write("Right/MessageScrollView/NoContent", log.Length == 0 ? Tables.GetString("txt_Draw_log_empty") : "");
    }

    public void AppQuit() => Post(Code.ShowMainMenuPanelUI, true);

    public void CloseSelf()
    {
        AppQuit();
        // The exchange window hangs on the parent of myRoot, so destroying myRoot alone would
        // leave it standing.
        CloseExchange();
        Post(Code.CloseLuckyDraw);
        Post(Code.UnRegisterCtrl, this);
        myRoot.Destroy();
    }

    static void TellPrize(NetArsenalData draw)
    {
        // No tip appears for a reward missing from the table, a count of 0 or less, or an unknown
        // item.
        if (!Tables.ArsenalInfos.TryGetValue(draw.TargetRewardId, out var row) || row.Prize is not (var itemId, > 0 and var count)
            || !Tables.ItemAll.ContainsKey(itemId))
            return;

        Post(Code.ShowTipMsg, draw.TargetInBag ? ItemInBag(itemId, count) : ItemInMail(itemId, count, row.iItemQuality));
    }

    static string ItemInBag(int itemId, int count) => Tables.Format("txt_Acitivity_Gift_Item", Tables.ListItems([(itemId, count)]));

    static string ItemInMail(int itemId, int count, int quality) =>
        Tables.Format("txt_Draw_item_in_mail", NetArsenalData.ColorOf(quality), Tables.ItemName(itemId), count);

    void Write(string label, string text) => board.Find<Label>(label).Text = text;

    void DisplayRuleInfo()
    {
        foreach (var (index, key) in Rules.Index())
            Write($"Right/Table/RuleInfo{index + 1}", ConfigText.StringLF(Tables.GetString(key)));
        board.Find<Table>("Right/Table").Reposition();
    }

    /// <summary>Once they are known: after a lost link the panel opens before the server has told them.</summary>
    void ShowPrizes(NetArsenalData draw)
    {
        // The ring is filled once. An empty list leaves hasPrizes false, so a later RefreshDrawLog
        // tries again.
        if (hasPrizes || draw.mInfoList.Count == 0)
            return;

        hasPrizes = true;
        // Makes the next update rewrite the time left, which may have been written before the
        // server's data came.
        _UpdateLeftTime = double.MinValue;
        foreach (var (cell, prize) in mLuckyItemList.Zip(draw.mInfoList))
            cell.OpenSelf(prize);
    }

    void ShowLuck(NetArsenalData draw, bool isFree)
    {
        Write("Left/LuckyVal", $"{draw.CurLuckVal}");
        // The cast keeps the fraction, so 30 of 120 fills 0.25, and Max prevents a division by
        // zero when the table's maximum is 0.
        board.Find<Sprite>("Left/LuckyProgressFront").Fill = (float)draw.CurLuckVal / Math.Max(1, Tables.Globals.MaxLuckyValue);
        Write("Left/LuckyBtn/FreeLabel", isFree ? Tables.GetString("txt_Store_Free") : "");
        Write("Left/LuckyBtn/BtnLabel", isFree ? "" : Tables.GetString("txt_LuckyDraw"));
        Write("Left/LuckyBtn/SliverNum", isFree ? "" : $"{Tables.Globals.ActivityCost}");
        board.Find("Left/LuckyBtn/SliverIcon")!.SetActive(!isFree);
    }

    /// <summary>From the click until the light has stopped, or the server has refused, no second draw is paid for.</summary>
    void OnLuckyBtnClick()
    {
        if (IsDrawing)
            return;

        // Without data TodayFree is null, which counts as not free, so the silver must cover the
        // cost.
        if (Draw?.TodayFree != true && Silver < Tables.Globals.ActivityCost)
        {
            ShowTip("txt_not_enough_sliver");
            return;
        }

        // Awaits blocks further clicks until the answer; the callback then lowers CanDrawItem,
        // which carries the block on until EndGambaling.
        NetworkManager.Instance.Ask<ProtoPlayLuckDrawResponse>(
            new AnswerCallback(() => CanDrawItem = false), server => server.ProtoPlayLuckDrawRequest(new()));
        mLuckyItemList.ForEach(cell => cell.SetHighLightState(false));
    }

    /// <summary>While the light runs, the sum would give the prize away.</summary>
    void ShowSilver()
    {
        // This runs on each update, so the label is written just when the balance differs from the
        // one shown. After a draw the next update catches up.
        if (IsDrawing || shownSilver == Silver)
            return;

        shownSilver = Silver;
        Write("Up/SliverVal", $"{Silver}");
    }

    /// <summary>
    /// A window that is already open is kept, so repeated clicks don't stack a second one.
    /// CloseExchange has to clear the field before another can open.
    /// </summary>
    void OnBuySliverClick() => mGold2Sliver ??= new Gold2SliverCtrl(myRoot.Parent!);

    void CloseExchange()
    {
        mGold2Sliver?.DestroyUI();
        mGold2Sliver = null;
    }
}
