using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>What both kinds of tabs in the activity panel have: a caption, two grounds and a red dot.</summary>
public abstract class ActivityTab : INUICtrlMsg
{
    static readonly Color Chosen = Color.FromBytes(223, 208, 184);
    static readonly Color NotChosen = Color.FromBytes(97, 92, 82);

    readonly Label _TabLabel;
    readonly SceneObject _NormalBg;
    readonly SceneObject _SelectBg;

    protected ActivityTab(SceneObject cell, int type, string caption)
    {
        (_SelfTran, TabType, _Sign) = (cell, type, cell.Find("Sign"));
        (_TabLabel, _NormalBg, _SelectBg) = (cell.Find<Label>("TabLabel"), cell.Find("NormalBg")!, cell.Find("SelectBg")!);
        _TabLabel.Text = caption.StartsWith("txt_", StringComparison.Ordinal) ? LocalData.Instance.GetString(caption) : caption;
        cell.GetOrAdd<Button>().Clicked = () =>
        {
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
        _TabLabel.Color = isChosen ? Chosen : NotChosen;
    }

    public void DestroySelf() => _SelfTran.DestroyNow();

    /// <summary>Runs on a click while the tab isn't the chosen one.</summary>
    protected abstract void TabBtnClick();
}
