using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI.Team;

/// <summary>The errands' tab: four slots, from which heroes are sent out and to which they come back.</summary>
public sealed class HeroTaskWidget(SceneObject parent) : NUISubController, IFullScreenPanel
{
    const int mItemCount = 4;

    readonly SceneObject myRoot = UIUtiliy.Make(PathDef.Hero.HeroTaskWidget, parent);
    readonly List<HeroTaskItem> mTaskItemList = [];
    HeroTaskReceive? mHeroTaskReceive;

    static NetHeroData? Heroes => NetData.Instance.HeroData;

    public void OpenSelf()
    {
        var table = myRoot.Find<Table>("ScrollView/Table");
        for (var position = 1; position <= mItemCount; position++)
            mTaskItemList.Add(new HeroTaskItem(table.Object, position, myRoot));
        RefreshAllItem();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshTaskWidget:
                RefreshAllItem();
                mHeroTaskReceive?.RefreshHeroIcon();
                break;
            case UIMsg.MsgCode.ShowHeroTaskReceive when mHeroTaskReceive is null:
                mHeroTaskReceive = new HeroTaskReceive(myRoot, (int)msg.Data!);
                mHeroTaskReceive.OpenSelf();
                break;
            case UIMsg.MsgCode.CloseHeroTaskReceive:
                mHeroTaskReceive = null;
                break;
            case UIMsg.MsgCode.OnClickHeroTaskReceiveItem:
                mHeroTaskReceive?.ChooseTask((int)msg.Data!);
                break;
            case UIMsg.MsgCode.OnClickHeroIcon when Heroes?.GetHeroWithId((int)msg.Data!)?.State == HeroState.HEROE_IDLE:
                mHeroTaskReceive?.ChooseHero((int)msg.Data!);
                break;
            case UIMsg.MsgCode.OnClickHeroIcon when mHeroTaskReceive is not null:
                ShowTip("该英雄正在忙碌，无法派遣");
                break;
        }
    }

    public override void OnUpdate()
    {
        mHeroTaskReceive?.OnUpdate();
        mTaskItemList.ForEach(static slot => slot.TimeUpdate());
    }

    public void AppQuit()
    {
    }

    public void CloseSelf() => myRoot.Destroy();

    void RefreshAllItem()
    {
        foreach (var (index, slot) in mTaskItemList.Index())
            RefreshItemType(slot, index);
        myRoot.Find<Table>("ScrollView/Table").Reposition();
    }

    static void RefreshItemType(HeroTaskItem slot, int index)
    {
        var hero = Heroes?.GetTaskHeroDic().GetValueOrDefault(index + 1);
        slot.Refresh(TypeOf(index, hero), hero);
    }

    /// <summary>The first slot that isn't open yet can be bought.</summary>
    static HeroTaskType TypeOf(int index, HeroProperty? hero)
    {
        var open = Heroes?.GetTaskItem().Count ?? 0;
        if (index >= open)
            return index == open ? HeroTaskType.Unlock : HeroTaskType.Lock;
        if (hero is null)
            return HeroTaskType.NoTask;

        return NetHeroData.GetHeroSendTime(hero.HeroActionInfo) < 1 ? HeroTaskType.EndTask : HeroTaskType.InTask;
    }
}
