using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI.Team;

/// <summary>A slot for an errand. The hero's face goes along a way while the time runs.</summary>
public sealed class HeroTaskItem
{
    readonly SceneObject mTransRoot;
    readonly SceneObject boxRoot;
    readonly int mCurPos;
    HeroTaskType mCurTaskType;
    HeroProperty? mCurhero;
    int shownSeconds;

    /// <param name="parent">The list of slots.</param>
    /// <param name="position">From 1.</param>
    /// <param name="boxRoot">Where questions open.</param>
    public HeroTaskItem(SceneObject parent, int position, SceneObject boxRoot)
    {
        mCurPos = position;
        this.boxRoot = boxRoot;
        mTransRoot = UIUtiliy.Make(PathDef.Hero.HeroTaskItem, parent);
        mTransRoot.Find<Button>("Button").Clicked = OnClick;
        mTransRoot.Find<Label>("UnLock/Price").Text = HeroTexts.Number(Place?.iUnlockGold ?? 0);
    }

    CSVHeroTaskPos? Place => LocalData.Instance.HeroTaskPos.GetValueOrDefault(mCurPos);

    CSVHeroTask? Errand => LocalData.Instance.HeroTasks.GetValueOrDefault(mCurhero?.HeroActionInfo?.sendId ?? 0);

    public void Refresh(HeroTaskType type, HeroProperty? hero)
    {
        var isAlone = NetData.Instance.HeroData?.GetHerosCount() is null or 0;
        mTransRoot.Find<Sprite>("NoTask/Plus").SetGrey(isAlone);
        mTransRoot.Find<Label>("NoTask/Label").Text = isAlone ? "txt_errand_nobody" : "txt_errand_free";
        mCurTaskType = type;
        mCurhero = hero;
        shownSeconds = 0;
        SetRootActive(type);
        mTransRoot.Find<Sprite>("InTask/Icon/Person/Person/GameObject").Image = hero?.Data?.sHeadIconPath ?? "";
        mTransRoot.Find<Sprite>("InTask/Item/Img").Image = Errand?.sIconPath ?? "";
        mTransRoot.Find<Label>("InTask/Item/Label").Text = type == HeroTaskType.InTask ? Errand?.sTaskName ?? "" : "";
        ShowProgress(1);
        TimeUpdate();
    }

    public void TimeUpdate()
    {
        if (mCurTaskType != HeroTaskType.InTask)
            return;

        var seconds = NetHeroData.GetHeroSendTime(mCurhero?.HeroActionInfo);
        if (seconds < 1)
        {
            Refresh(HeroTaskType.EndTask, mCurhero);
        }
        else if (seconds != shownSeconds)
        {
            shownSeconds = seconds;
            mTransRoot.Find<Label>("InTask/Time/Label").Text = Tools.FormatTime_CN(seconds);
            ShowProgress(Errand is { iDuration: > 0 and var whole } ? 1 - (float)seconds / whole : 0);
        }
    }

    void SetRootActive(HeroTaskType type)
    {
        mTransRoot.Find("InTask")!.SetActive(type is HeroTaskType.InTask or HeroTaskType.EndTask);
        mTransRoot.Find("InTask/Time")!.SetActive(type == HeroTaskType.InTask);
        mTransRoot.Find("NoTask")!.SetActive(type == HeroTaskType.NoTask);
        mTransRoot.Find("EndTask")!.SetActive(type == HeroTaskType.EndTask);
        mTransRoot.Find("UnLock")!.SetActive(type == HeroTaskType.Unlock);
        mTransRoot.Find("Lock")!.SetActive(type == HeroTaskType.Lock);
    }

    void ShowProgress(float part)
    {
        mTransRoot.Find<TweenPosition>("InTask/Icon").Sample(part);
        mTransRoot.Find<Sprite>("InTask/Way/Force").Fill = part;
    }

    void OnClick()
    {
        switch (mCurTaskType)
        {
            case HeroTaskType.InTask:
                UIPopUpMessage.ShowMsgYesNo(boxRoot, "是否取消正在进行中的同伴派遣", Recall);
                break;
            case HeroTaskType.NoTask when NetData.Instance.HeroData?.GetHerosCount() > 0:
                Post(UIMsg.MsgCode.ShowHeroTaskReceive, mCurPos);
                break;
            case HeroTaskType.NoTask:
                ShowTip("目前没有获得任何英雄");
                break;
            case HeroTaskType.EndTask:
                Recall();
                break;
            case HeroTaskType.Unlock when Place is { } place:
                UIPopUpMessage.ShowMsgBuy(boxRoot, "是否解锁栏位", place.iUnlockGold, () => ConfirmBuy(place.iUnlockGold));
                break;
            case HeroTaskType.Unlock:
                MyLog.LogError("任务栏位不存在");
                break;
            case HeroTaskType.Lock:
                ShowTip("需要先解锁前一个栏位");
                break;
        }
    }

    /// <summary>Calling an errand off and collecting its yield are the same request.</summary>
    void Recall()
    {
        if (mCurhero is { HeroActionInfo.sendId: var task })
            NetworkManager.Instance.MapProxy?.C2SHeroSend(new() { heroId = mCurhero.NetSrl, taskId = task, type = 0, index = mCurPos });
    }

    void ConfirmBuy(int price)
    {
        if (NetData.Instance.MainPlayerData?.GGold >= price)
            NetworkManager.Instance.MapProxy?.C2SUnlockField(new() { index = mCurPos });
        else
            ShowTip("金币数量不足");
    }
}
