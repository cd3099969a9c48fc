using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>The page of one activity. It lives while its tab is chosen.</summary>
public abstract class ActivityWidget(SceneObject parent, string template) : ClansCtrl, INUICtrlMsg
{
    public static NetActivitySignInData? State => NetData.Instance.ActivitySignInData;

    public static LogicSender? Server => NetworkManager.Instance.MapProxy;

    public static LocalData Tables => LocalData.Instance;

    public static int RoleType => NetData.Instance.MainPlayerData?.RoleType ?? 0;

    protected SceneObject myRoot { get; } = UIUtiliy.Make(template, parent);

    /// <summary>The whole panel, over which the page's questions open.</summary>
    protected SceneObject Screen { get; } = parent.Parent ?? parent;

    /// <summary>Whether any slot of the bags is free, or the item needs none. Else it tells the player so.</summary>
    public static bool HasRoom(CSVItemAll? item) =>
        TellUnless((item is not null && StackRule.IsMoney(item))
            || NetData.Instance.MainPlayerData?.Inventory is not { } bags || !bags.IsPocketFull() || !bags.IsExtraBagFull());

    /// <summary>Whether these counts of items fit into the bags. Else it tells the player so.</summary>
    public static bool HasRoomFor(Dictionary<int, int> items) =>
        TellUnless(NetData.Instance.MainPlayerData?.Inventory?.CanAddSomeItems(items) != false);

    public abstract void OpenSelf();

    public abstract void ProcessMsg(UIMsg msg);

    public virtual void OnUpdate()
    {
    }

    public virtual void CloseSelf() => myRoot.DestroyNow();

    /// <summary>Writes the text of a key into a label.</summary>
    protected void Write(string label, string key) => myRoot.Find<Label>(label).Text = Tables.GetString(key);

    /// <summary>Shows the page's own picture, and not the one that another store would want.</summary>
    protected void ShowPicture()
    {
        myRoot.Find("Bg")!.SetActive(true);
        myRoot.Find("GooglefbBg")!.SetActive(false);
    }

    protected void ShowPeriod(TimeLimitPeriod? period)
    {
        if (period?.FirstPeriodStr(Tables.GetString("txt_LongSignIn_ActivityTime_Format")) is { } dates)
            myRoot.Find<Label>("notifyLab").Text = Tables.Format("txt_LongSignIn_ActivityTime", dates);
    }

    /// <summary>At home a crate takes what the bags don't.</summary>
    static bool TellUnless(bool fits)
    {
        fits |= Stores.TakeTheRest;
        if (!fits)
            ShowTip("txt_bag_full");
        return fits;
    }
}
