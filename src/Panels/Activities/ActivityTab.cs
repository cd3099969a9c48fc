/*
 * Holds the look and the click of a tab, and leaves to its subclasses what a click posts and which
 * messages matter. A click doesn't select the tab by itself: TabBtnClick posts a message, and the
 * subclass calls SelectEffect when that message comes back through ProcessMsg.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>What both kinds of tabs in the activity panel have: a caption, two grounds and a red dot.</summary>
public abstract class ActivityTab : INUICtrlMsg
{
    readonly Label _TabLabel;
    readonly SceneObject _NormalBg;
    readonly SceneObject _SelectBg;
    readonly Sprite? icon;

    protected ActivityTab(SceneObject cell, int type, string caption, string sign = "")
    {
        _SelfTran = cell;
        TabType = type;
        _Sign = cell.Find("Sign");
        _TabLabel = cell.Find<Label>("TabLabel");
        _NormalBg = cell.Find("NormalBg")!;
        _SelectBg = cell.Find("SelectBg")!;
        // Keys start with "txt_" and are looked up; a caption such as "开服献礼" is shown as it
        // stands.
        _TabLabel.Text = caption.StartsWith("txt_", StringComparison.Ordinal) ? LocalData.Instance.GetString(caption) : caption;
        icon = cell.Find("Icon")?.Get<Sprite>();
        icon?.Image = $"sign/{sign}";
        cell.GetOrAdd<Button>().Clicked = () =>
        {
            // The chosen state is kept nowhere but in _SelectBg, so SelectEffect also decides
            // whether the next click counts.
            if (!_SelectBg.ActiveSelf)
                TabBtnClick();
        };
    }

    public int TabType { get; }

    protected static NetActivitySignInData? State => NetData.Instance.ActivitySignInData;

    protected SceneObject _SelfTran { get; }

    protected SceneObject? _Sign { get; }

    public abstract void ProcessMsg(UIMsg msg);

    public void OnUpdate()
    {
    }

    public void SelectEffect(bool isChosen)
    {
        _SelectBg.SetActive(isChosen);
        _NormalBg.SetActive(!isChosen);
        _TabLabel.Color = TabInk.Of(isChosen);
        icon?.Color = _TabLabel.Color;
    }

    public void DestroySelf() => _SelfTran.DestroyNow();

    /// <summary>Runs on a click while the tab isn't the chosen one.</summary>
    protected abstract void TabBtnClick();
}
