using System.Globalization;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Asks for a yes or a no. A price puts a button with gold in place of the yes.</summary>
public class NMessageBoxYesNo : MessageBox
{
    OnClicked? mcbYes;
    OnClicked? mcbNo;

    public NMessageBoxYesNo(SceneObject root, int goldNumber = 0, string? noContent = null, string? yesContent = null)
        : this(root, goldNumber, noContent, yesContent, NetGuideConst.MsgBoxYesNo)
    {
    }

    private protected NMessageBoxYesNo(SceneObject root, int goldNumber, string? noContent, string? yesContent, int panelId)
        : base(root, panelId)
    {
        BindMask(OnNoClicked);
        Bind("btn_no", NoKey, noContent, OnNoClicked);
        var yes = Bind("btn_yes", YesKey, yesContent, OnYesClicked);
        var buy = Bind("btn_buy", YesKey, null, OnYesClicked);
        yes.Object.SetActive(goldNumber < 1);
        buy.Object.SetActive(goldNumber >= 1);
        if (goldNumber >= 1)
            buy.Object.Find<Label>("goldLabel").Text = goldNumber.ToString(CultureInfo.InvariantCulture);
    }

    public delegate void OnClicked();

    public void Show(string? sContent, OnClicked? cbYes, OnClicked? cbNo = null)
    {
        mcbYes = cbYes;
        mcbNo = cbNo;
        Open(sContent);
    }

    /// <summary>From now on only the buttons answer.</summary>
    public void StayOpen() => BindMask(static () => { });

    /// <summary>The no is an answer, too: Escape and a click beside the box mean neither.</summary>
    public void TurnToChoice()
    {
        BindMask(Cancel);
        mRoot.Find<BackKey>($"{Frame}/btn_no").Clicked = Cancel;
    }

    public void OnYesClicked() => Answer(mcbYes is null ? null : mcbYes.Invoke);

    public void OnNoClicked() => Answer(mcbNo is null ? null : mcbNo.Invoke);

    void Cancel() => Answer(null);

    private protected override void ForgetCallbacks()
    {
        mcbYes = null;
        mcbNo = null;
    }
}
