using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Opens the windows for calling heroes and for giving them something, one at a time, and passes messages on.</summary>
public sealed class HeroWindows(SceneObject uiRoot) : INUICtrlMsg
{
    HeroChoice? window;

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.ShowHeroTeamReceive:
                Open(new HeroTeamReceive(uiRoot)).OpenSelf((int)msg.Data!);
                break;
            case Code.ShowHeroAddEnergyPopWindow:
                Open(new HeroUseItemWindow(uiRoot)).OpenSelf((InventoryTypes)(int)msg.Data!, (UIItemClickData)msg.Data1!);
                break;
            case Code.CloseHeroTeamReceive when window is HeroTeamReceive:
            case Code.CloseHeroAddEnergyPopWindow when window is HeroUseItemWindow:
            case Code.PlayerDead or Code.EnterNearDead:
                Close();
                break;
            case Code.OnClickHeroIcon
                when window is HeroTeamReceive call && NetData.Instance.HeroData?.GetHeroWithId((int)msg.Data!)?.State != HeroState.HEROE_IDLE:
                ShowTip("该英雄正在忙碌，无法召唤");
                call.ClickBusyHero((int)msg.Data!);
                break;
            case Code.OnClickHeroIcon:
                window?.ClickHeroIcon((int)msg.Data!);
                break;
            case Code.OnGetHeroInfos:
                window?.RefreshIcon();
                break;
            case Code.UseItemTips:
                (window as HeroUseItemWindow)?.RefreshEnergtyCount();
                break;
        }
    }

    public void OnUpdate() => window?.OnUpdate();

    T Open<T>(T next) where T : HeroChoice
    {
        Close();
        window = next;
        return next;
    }

    void Close()
    {
        window?.CloseSelf();
        window = null;
    }
}
