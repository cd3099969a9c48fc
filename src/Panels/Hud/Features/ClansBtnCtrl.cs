using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Opens the clans, or tells which building that takes.</summary>
public sealed class ClansBtnCtrl : MenuButton
{
    public ClansBtnCtrl(SceneObject parentTr) : base(parentTr, PathDef.MainCity.MainMenuGuild, "txt_AllClans_Head_titleName") =>
        EnableShowRedSign(SomebodyApplies || (State.MainPlayerData is { IsJoinedClan: true } && IsActivityUnseen
            && LocalData.Instance.ClanActivityInfos.Exists(activity => activity.IsOpen())));

    static bool SomebodyApplies => State.MainPlayerData is { HasNewClanJoinMsg: true };

    static bool IsActivityUnseen => State.MyClan is { } clan && Settings.Current.GetInt(clan.Prefs_RedPoint_Activity) == 0;

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshClansRedSign)
            EnableShowRedSign(SomebodyApplies || IsActivityUnseen);
    }

    protected override void OnPressed()
    {
        if (State.MainPlayerData is { IsNearDeathState: true })
            return;

        Post(UIMsg.MsgCode.CancelOpenChest);
        if (State.MyHomeData is { ClanBuildOpened: true })
            Post(UIMsg.MsgCode.OpenClans);
        else
            Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.ClansBuildId);
    }
}
