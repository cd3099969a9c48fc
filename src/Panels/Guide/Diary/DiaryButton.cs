using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A button that opens the diary. While a chapter's reward waits, its sign wobbles now and then.</summary>
public abstract class DiaryButton
{
    const double mIntervalTime = 20;

    readonly TweenRotation mCompleteSign;

    /// <summary>When the sign last wobbled; null while nothing waits.</summary>
    double? mStartShowTime;

    protected DiaryButton(SceneObject root)
    {
        myRoot = root;
        root.Find("IconSpr")!.SetActive(true);
        root.Find("IconSpr_En")!.SetActive(false);
        root.Find<Button>("").Clicked = OnBtnSelfClick;
        mCompleteSign = root.Find<TweenRotation>("CompleteSign");
        mCompleteSign.Enabled = false;
        mCompleteSign.Object.SetActive(false);
    }

    protected SceneObject myRoot { get; }

    public void CheckResTipsState()
    {
        var waits = NetData.Instance.NetAllDiaryData?.HaveCompleteNoReceiveReward() == true;
        mCompleteSign.Object.SetActive(waits);
        if (!waits)
            mStartShowTime = null;
        else if (mStartShowTime is null)
            Wobble();
    }

    public virtual void OnSelfUpdate()
    {
        if (Time.Real - mStartShowTime > mIntervalTime)
            Wobble();
    }

    public void HideSelf()
    {
        mStartShowTime = null;
        myRoot.SetActive(false);
    }

    static void OnBtnSelfClick() => Post(UIMsg.MsgCode.ShowDiaryPanel, true);

    void Wobble()
    {
        mStartShowTime = Time.Real;
        mCompleteSign.ResetToBeginning();
        mCompleteSign.PlayForward();
    }
}
