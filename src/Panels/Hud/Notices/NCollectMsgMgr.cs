using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells, one note after the other, what was gathered or thrown away, and why nothing was.</summary>
public sealed class NCollectMsgMgr(SceneObject UIRoot) : INUICtrlMsg
{
    const float Interval = 0.5f;
    const float StartX = 400;
    const string Got = "txt_collect_item";

    static readonly Vector3 slide = new(-200, 0, 0);

    /// <summary>Where the notes stand. There is no room for one more below the third, where announcements are.</summary>
    static readonly float[] heights = [8, -42, -92, 58];

    /// <summary>Seconds in which more letters can come out of what else lies there. Then one note tells of all.</summary>
    const float Post = 2.5f;

    /// <summary>A note is worded when it is shown: by then the purse holds what it tells of.</summary>
    readonly Queue<(Func<string> Text, string? Icon, bool IsRefusal)> CollectMsg = [];

    /// <summary>The letters that no note has told of yet, by their items.</summary>
    readonly Dictionary<int, int> letters = [];
    readonly SceneObject?[] rows = new SceneObject?[heights.Length];
    SceneObject? refusal;
    double lastLetter;
    float CollectDetla;

    /// <summary>Whether notes can be seen now. Until then, those wait that tell what no panel shows.</summary>
    public Func<bool> IsWanted { get; init; } = () => true;

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code, msg.Data)
        {
            case (UIMsg.MsgCode.ShowCollectTipMsg, IEnumerable<ProtoBaseItem> items):
                Queue(
                    IsWanted() ? items : items.Where(IsInNoBag), Got, "ShowCollectTipMsg资源采集中有不存在的道具id=");
                break;
            case (UIMsg.MsgCode.ShowThrowTipMsg, IEnumerable<ProtoBaseItem> items):
                Queue(items, "txt_collect_item_throw", "ShowThrowTipMsg资源采集错误信息中有不存在的道具id=");
                break;
            case (UIMsg.MsgCode.ShowCollectTipMsg or UIMsg.MsgCode.ShowThrowTipMsg or UIMsg.MsgCode.ShowCollectErrorMsg, string text)
                when IsWanted():
                Queue(text, msg.Code == UIMsg.MsgCode.ShowCollectErrorMsg);
                break;
        }
    }

    public void OnUpdate()
    {
        if (letters.Count > 0 && Time.Now - lastLetter > Post)
            TellOfLetters();

        // The village's signs hang where the notes stand. An answer can't wait for that.
        var areSignsThere = Voices.Current.IsHeard(Voice.Signs);
        if (areSignsThere)
            ClearRows();

        var row = Array.FindIndex(rows, static note => note.OrNull() is null);
        if (CollectMsg.Count == 0 || row < 0 || !IsWanted())
            return;

        if (areSignsThere && !CollectMsg.Peek().IsRefusal)
            return;

        CollectDetla += Time.Delta;
        if (CollectDetla < Interval)
            return;

        CollectDetla -= Interval;
        ShowNext(row);
    }

    /// <summary>Tells where something that still lies in a box will be kept. Its count has no plus: the player hasn't got it yet.</summary>
    public static string Promise(CSVItemAll row, int count) => (ItemTypes)row.iItemType switch
    {
        ItemTypes.GoldCoin => LocalData.Instance.Format("txt_box_gold", row.sItemName, count),
        ItemTypes.SilverCoin => LocalData.Instance.Format("txt_box_silver", row.sItemName, count),
        ItemTypes.ChariotDrawing => LocalData.Instance.Format("txt_box_papers", row.sItemName, count),
        _ => Describe(row, count, Got).Replace("+", "", StringComparison.Ordinal),
    };

    static string Describe(CSVItemAll row, int count, string key) =>
        TextFormat.Fill(LocalData.Instance.GetString(KeyFor(row, key)), row.sItemName, count, OwnPurse.CountOf(row) ?? 0);

    /// <summary>Whether the player can look at it somewhere else than in his bags.</summary>
    public static bool IsKeptElsewhere(CSVItemAll row) => KeyFor(row, Got) != Got;

    /// <summary>Money, letters and the like lie in no cell of the bags, where the player would see them arrive.</summary>
    static bool IsInNoBag(ProtoBaseItem item) =>
        LocalData.Instance.ItemAll.GetValueOrDefault(item.itemId) is { } row && StackRule.IsMoney(row);

    /// <summary>What lies in no bag can't be looked at, so its note says what it is for.</summary>
    static string KeyFor(CSVItemAll row, string key) => ((ItemTypes)row.iItemType, key) switch
    {
        (_, Got) when row.iItemID == KnownIds.ItemAll.PhoneToken =>
            NetData.Instance.MyHomeData is { ChatBuildOpened: true } ? "txt_collect_phone_ready" : "txt_collect_phone",
        (ItemTypes.SilverCoin, Got) when NetGuideInfo.HasShown(NetGuideConst.ShopBtn) => "txt_collect_silver",
        (ItemTypes.HeroChip, Got) => "txt_collect_letter",
        (ItemTypes.SilverCoin, Got) => "txt_collect_later",
        (ItemTypes.GoldCoin, Got) when NetGuideInfo.HasShown(NetGuideConst.ShopBtn) => "txt_collect_gold",
        (ItemTypes.GoldCoin, Got) => "txt_collect_gold_early",
        (ItemTypes.ChariotDrawing, Got) => "txt_collect_papers",
        _ => key,
    };

    void ShowNext(int row)
    {
        var (text, icon, isRefusal) = CollectMsg.Dequeue();
        var start = new Vector3(StartX, heights[row], 0);
        rows[row] = UIPopUpMessage.ShowCollectTipMsg(UIRoot, start, text(), slide, isRefusal, icon);
        if (!isRefusal)
            return;

        refusal.OrNull()?.Destroy();
        refusal = rows[row];
    }

    void ClearRows()
    {
        foreach (var note in rows)
        {
            if (note != refusal)
                note.OrNull()?.Destroy();
        }
    }

    void TellOfLetters()
    {
        var tables = LocalData.Instance;
        var (first, count) = letters.First();
        var text = letters.Count == 1
            ? Describe(tables.ItemAll[first], count, Got)
            : tables.Format("txt_collect_letters", letters.Values.Sum());
        CollectMsg.Enqueue((() => text, tables.ItemAll[first].sIconPath, false));
        letters.Clear();
    }

    void Keep(int letter, int count)
    {
        letters[letter] = letters.GetValueOrDefault(letter) + count;
        lastLetter = Time.Now;
        (NetData.Instance.NewLetters ??= new()).Add(letter, count);
    }

    void Queue(string text, bool isRefusal) => CollectMsg.Enqueue((() => text, null, isRefusal));

    void Queue(IEnumerable<ProtoBaseItem> items, string key, string unknown)
    {
        var tables = LocalData.Instance;
        foreach (var item in items)
        {
            if (!tables.ItemAll.TryGetValue(item.itemId, out var row))
                MyLog.LogError($"{unknown}{item.itemId}");
            else if (key == Got && row.iItemType == (int)ItemTypes.HeroChip)
                Keep(row.iItemID, item.itemCount);
            else
                CollectMsg.Enqueue((() => Describe(row, item.itemCount, key), row.sIconPath, false));
        }
    }
}
