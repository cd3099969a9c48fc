using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lets the player choose a hero and an errand, and send him off.</summary>
public sealed class HeroTaskReceive
{
    const int Sends = 1;

    readonly SceneObject trans_root;
    readonly int mCurPos;
    readonly List<HeroDetailsIcon> mHeroIconList = [];
    readonly List<HeroTaskReceiveItem> mItemList = [];
    int CurHeroId = NetData.Instance.HeroData?.OnlyHero ?? 0;
    int CurTaskId = -1;

    public HeroTaskReceive(SceneObject parent, int position)
    {
        mCurPos = position;
        trans_root = UIUtiliy.Make(PathDef.Hero.HeroTaskReceive, parent);
        trans_root.Find<Button>("CloseBtn").Clicked = trans_root.Find<Button>("CancelBtn").Clicked = CloseSelf;
        trans_root.Find<Button>("ConfirmBtn").Clicked = OnBtnConfirmClick;
    }

    public void OpenSelf()
    {
        HandleItemCountChange();
        RefreshHeroIcon();
        RefreshHighLightItem();
    }

    public void RefreshHeroIcon()
    {
        var heroes = NetData.Instance.HeroData?.GetUnlockHeros() ?? [];
        HeroDetailsIcon.Fill(mHeroIconList, trans_root.Find<Table>("Hero/ScrollView/Table"), heroes, 0);
        RefreshHeroHighLightIcon();
    }

    public void ChooseHero(int id)
    {
        CurHeroId = id;
        RefreshHeroHighLightIcon();
        ShowGains();
    }

    public void ChooseTask(int id)
    {
        CurTaskId = id;
        RefreshHighLightItem();
    }

    public void OnUpdate() => mHeroIconList.ForEach(static cell => cell.OnUpdate());

    void HandleItemCountChange()
    {
        var table = trans_root.Find<Table>("Item/ScrollView/Table");
        mItemList.AddRange(LocalData.Instance.HeroTasks.Values.Select(task => new HeroTaskReceiveItem(table.Object, task)));
        table.Reposition();
    }

    void RefreshHeroHighLightIcon()
    {
        foreach (var cell in mHeroIconList)
        {
            cell.SetSelect(cell.HeroId == CurHeroId, HeroDetailsIcon.ForErrand);
            cell.SetTaskId(CurTaskId);
        }
    }

    void RefreshHighLightItem()
    {
        mItemList.ForEach(row => row.SetSelect(row.CurTaskId == CurTaskId));
        RefreshHeroHighLightIcon();
        RefreshTaskTime();
        ShowGains();
    }

    void RefreshTaskTime()
    {
        var task = LocalData.Instance.HeroTasks.GetValueOrDefault(CurTaskId);
        trans_root.Find("Item/Time")!.SetActive(task is not null);
        trans_root.Find<Label>("Item/Time/Label").Text =
            $"{LocalData.Instance.GetString("预计用时")} {Tools.FormatTime_CN(task?.iDuration ?? 0)}";
    }

    /// <summary>Tells what the errand brings home, more of it with more stars.</summary>
    void ShowGains()
    {
        var text = "";
        if (LocalData.Instance.HeroTasks.GetValueOrDefault(CurTaskId) is { } task)
        {
            var (least, most) = ErrandRules.CountOf(task, Math.Max(1, NetData.Instance.HeroData?.GetHeroWithId(CurHeroId)?.Level ?? 1));
            var goods = string.Join(", ", task.iListOptionalResourceType.Select(LocalData.Instance.ItemName));
            text = LocalData.Instance.Format(least == most ? "txt_errand_brings" : "txt_errand_brings_some", goods, least, most);
        }
        trans_root.Find<Label>("Gains").Text = text;
    }

    void CloseSelf()
    {
        Post(UIMsg.MsgCode.CloseHeroTaskReceive);
        trans_root.Destroy();
    }

    void OnBtnConfirmClick()
    {
        var hero = NetData.Instance.HeroData?.GetHeroWithId(CurHeroId);
        var refusal = hero switch
        {
            null => "请选择英雄",
            _ when CurTaskId < 0 => "请选择派遣任务",
            _ => HeroTexts.WhyBusy(hero),
        };
        if (refusal is not null)
        {
            ShowTip(refusal);
            return;
        }

        NetworkManager.Instance.MapProxy?.C2SHeroSend(new() { heroId = hero!.NetSrl, taskId = CurTaskId, type = Sends, index = mCurPos });
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_HeroSendTask);
        CloseSelf();
    }
}
