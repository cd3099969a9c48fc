using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class MainMenuPanelCtrl
{
    /// <summary>Seconds within which a tip would lie on the one before.</summary>
    const double TipCrowding = 1;

    /// <summary>After so many lines the first is free again.</summary>
    const int MostTips = 5;

    static readonly System.Numerics.Vector3 tipWay = new(0, 60, 0);
    static readonly System.Numerics.Vector3 tipLine = new(0, 24, 0);
    static readonly Engine.Color tipColor = new(0.1f, 0.8f, 0.8f);

    double tipTime;
    int tipsAbove;

    /// <summary>What the display shows of itself. The pieces that features added have heard the message before.</summary>
    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (Player is { } info)
            Follow(info, msg);
        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshPlayerInfo or UIMsg.MsgCode.PlayerRelive:
                RefreshPlayerInfo();
                break;
            case UIMsg.MsgCode.ShowMainMenuPanel or UIMsg.MsgCode.ShowMainMenuPanelUI:
                _IsShowMainMenu = (bool)msg.Data!;
                break;
            case UIMsg.MsgCode.StopUIAutoCollect:
                SetAuto(false);
                break;
            case UIMsg.MsgCode.PostMainPlayerSpawned:
                SetAuto(SceneUnitContainer.MainPlayer is MainPlayerComponent { IsCollecting: true });
                break;
            case UIMsg.MsgCode.StopUICrouch:
                SetStanding((bool)msg.Data!);
                break;
            case UIMsg.MsgCode.RefreshUdpTeamInfo when ShortTeamCtrl is null:
                AddCtrl(ShortTeamCtrl = new ShortTeamContController(_SelfTran, _UIRoot));
                ShortTeamCtrl.OpenSelf();
                break;
            case UIMsg.MsgCode.RefreshUdpTeamInfo:
                ShortTeamCtrl.RefreshTeamInfo();
                break;
            case UIMsg.MsgCode.RefreshLiuHai:
                RefreshLiuHai();
                break;
            case UIMsg.MsgCode.RefreshBagIconFillRate:
                RefreshBagFill();
                break;
            case UIMsg.MsgCode.OnGuideShowUI:
                OnGuideShowComponent((List<int>)msg.Data!);
                break;
            case UIMsg.MsgCode.FriendBuildingDone:
                OnGuideShowComponent([NetGuideConst.FriendBtn, NetGuideConst.ChatModule]);
                break;
            case UIMsg.MsgCode.OnDeriveStateSwitch:
                SwitchDriveView((int)msg.Data!);
                break;
        }
    }

    /// <summary>A player who drives sees the car's own buttons.</summary>
    public void SwitchDriveView(int state)
    {
        Messenger.Post((int)UIMsg.MsgCode.OnDeriveStateSwitch, state);
        _SelfTran.Find("RightBottom")?.SetActive(state == 0);
        _SelfTran.Find("LeftBottom")?.SetActive(state == 0);
        if (state == 0)
            UIManager.Instance.Close(PathDef.Chariot.DrivePanel);
        else
            UIManager.Instance.Show(PathDef.Chariot.DrivePanel, _SelfTran);
    }

    /// <summary>Shows a value of the player that has changed.</summary>
    void Follow(MainPlayerInfo info, UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.OnWearEquip or UIMsg.MsgCode.OnUnWearEquip or UIMsg.MsgCode.UpdatePlayerHp:
                player.Health.UpdateHp(info.CurHP, info.Attr.MaxHP);
                break;
            case UIMsg.MsgCode.UpdateInfect:
                player.ShowInfection(info);
                break;
            case UIMsg.MsgCode.UpdatePlayerStamina:
                player.ShowStamina(info);
                break;
            case UIMsg.MsgCode.UpdatePlayerLevel:
                ShowProgress(info, (PlayerLevelUp)msg.Data!);
                break;
            case UIMsg.MsgCode.EnterNearDead:
                nearDeath.Start((float)msg.Data!, info.CurHP, info.Attr.MaxHP);
                break;
            case UIMsg.MsgCode.ExitNearDead:
                nearDeath.End(info.CurHP, info.Attr.MaxHP);
                break;
        }
    }

    void ShowProgress(MainPlayerInfo info, PlayerLevelUp progress)
    {
        player.ShowExp(info);
        if (progress.IsLevelUp || !_IsShowMainMenu)
            player.ShowLevel(info);
        if (!_IsShowMainMenu)
            return;

        if (progress.IsLevelUp)
        {
            player.Health.UpdateHpNoShadow(info.CurHP, info.Attr.MaxHP);
            return;
        }

        // A deed and the task that it finishes bring their experience at once, and so do several of the late who fall together.
        tipsAbove = Engine.Time.Real - tipTime < TipCrowding ? (tipsAbove + 1) % MostTips : 0;
        tipTime = Engine.Time.Real;
        var text = TextFormat.Fill(LocalData.Instance.GetString("txt_player_addExp"), progress.AddExp);
        var place = _UIRoot.Transform.ToLocal(player.ExpTipPlace) - tipLine * tipsAbove;
        UIPopUpMessage.ShowLevelExpTip(_UIRoot, text, place, tipWay, tipColor);
    }
}
