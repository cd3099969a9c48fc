using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Opens the clans, or tells which building that takes.</summary>
public sealed class ClansBtnCtrl : MenuButton
{
    public ClansBtnCtrl(SceneObject parentTr) : base(parentTr, PathDef.MainCity.MainMenuGuild, "txt_AllClans_Head_titleName") =>
        EnableShowRedSign(HasNews);

    static bool HasNews =>
        State.MainPlayerData is { } player
        && (player.HasNewClanJoinMsg
            || (player.IsJoinedClan && (State.IsClanCalled || ClansManager.Instance.NewDonate || State.MyClan is { HasUnseenActivity: true })));

    public override void ProcessMsg(UIMsg msg)
    {
        // Also to a player who knows that the sign is lit, a call or an application is news.
        if (msg is { Code: UIMsg.MsgCode.RefreshClansRedSign, Data: true } or { Code: UIMsg.MsgCode.ReceiveNewJoinApplyMsg })
            TellAnew();

        if (msg.Code is UIMsg.MsgCode.RefreshClansRedSign or UIMsg.MsgCode.OpenClansInfo
            or UIMsg.MsgCode.RefreshDoanteSign or UIMsg.MsgCode.RefreshOneContributeReceive)
            EnableShowRedSign(HasNews);
    }

    protected override void OnPressed()
    {
        Post(UIMsg.MsgCode.CancelOpenChest);
        if (State.MyHomeData is { ClanBuildOpened: true })
            Post(UIMsg.MsgCode.OpenClans);
        else
            Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.ClansBuildId);
    }
}
