using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;
using static Zell.GameData.NetRobberyMapInfo;

namespace Zell.UI;

/// <summary>A raid on the home: who came, how it went, what each side lost, and the button that takes revenge.</summary>
public sealed class NRobHomeAttackInfoItem : HomeAttackInfoItem
{
    static readonly Color Taken = new(0.5f, 0.5f, 0.5f);

    readonly SceneObject mUIRoot;
    readonly Sprite mBtnRevenge;
    readonly Color mDefaultRevengeColor;

    public NRobHomeAttackInfoItem(SceneObject uiRoot, SceneObject table, PbAttackHomeInfo info)
        : base(UIUtiliy.Make(PathDef.HomePanelGroup.MaoInfo_FieldRecordItem, table), info)
    {
        mUIRoot = uiRoot;
        mBtnRevenge = myRoot.Find<Sprite>("BtnRevenge");
        mDefaultRevengeColor = mBtnRevenge.Color;
        myRoot.Find<Button>("BtnRevenge").Clicked = OnRevengeClicked;
        Write("StateSucceed", Tables.GetString("txt_mapinfo_StateSucceed"));
        Write("StateFailed", Tables.GetString("txt_mapinfo_StateFailed"));
        Write("LostProp1", Tables.GetString("txt_mapinfo_LostProp1"));
    }

    static MyNetHomeLand? Home => NetData.Instance.MyHomeData;

    public override void RefreshUI()
    {
        base.RefreshUI();
        var raider = mInfo.otherPlayerInfo;
        RoleLogos.Show(myRoot, "PlayerLogo", raider?.roleId ?? 0);
        Write("PlayerName", raider is null ? "" : Tables.GetString("txt_robbed_name"));
        Write("PlayerLv", raider is null ? "" : LevelTexts.Of(raider.playerLevel));
        myRoot.Find("StateSucceed")!.SetActive(mInfo.isVictory);
        myRoot.Find("StateFailed")!.SetActive(!mInfo.isVictory);
        Write("ImprisonTime", !mInfo.isVictory ? ""
            : mInfo.cdTime < 1 ? Tables.GetString("txt_homecage_prisoner_gotaway")
            : Tables.Format("txt_robhome_in_prison_time", Tools.FormatTime_CN_hm(mInfo.cdTime)));

        var isRevenging = Home?.IsRevenging(mInfo) == true;
        mBtnRevenge.Object.SetActive(isRevenging || mInfo.revengeState == RevengeState_Valid);
        mBtnRevenge.Color = isRevenging ? Taken : mDefaultRevengeColor;
        Write("BtnRevenge/val", Tables.GetString(isRevenging ? "txt_mapinfo_LostPropRevenging" : "txt_mapinfo_LostPropRevenge"));
        ShowLosses("ScrollView1", mInfo.otherPlayerdrops);
    }

    /// <summary>Without a raid log the player is shown its blueprint.</summary>
    void OnRevengeClicked()
    {
        if (mInfo is not { otherPlayerInfo: not null, revengeState: RevengeState_Valid } || Home is not { } home
            || NetData.Instance.HomeData != home
            || home.IsRevenging(mInfo))
            return;

        if (home.MyRobLogSrl > 0 && home.HasRevengingTarget())
        {
            UIPopUpMessage.ShowMsgYesNo(mUIRoot, Tables.GetString("txt_HasRevengingTarget"), SendHomeRevengeRequest);
        }
        else if (home.MyRobLogSrl > 0)
        {
            SendHomeRevengeRequest();
        }
        else if (CSV.CSVDrawing.DataList.Find(row => row.iItemID == Tables.Globals.PlunderhomeLoggerId) is { } blueprint)
        {
            Post(UIMsg.MsgCode.OnOpenDrawing);
            Post(UIMsg.MsgCode.FocusDrawing, blueprint.iDrawingID);
        }
    }

    void SendHomeRevengeRequest()
    {
        NetworkManager.Instance.MapProxy?.HomeRevengeRequest(
            new() { buildSrl = Home!.MyRobLogSrl, otherPlayerId = mInfo.otherPlayerInfo!.playerId });
        StartWait();
    }
}
