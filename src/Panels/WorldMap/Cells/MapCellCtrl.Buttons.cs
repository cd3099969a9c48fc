using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetTeamMapStateData;

namespace Zell.UI;

partial class MapCellCtrl
{
    bool isEntryAsked;

    /// <summary>The player comes at a pace from which he can still hurry.</summary>
    public void NormalMoving()
    {
        if (State.MainPlayerData?.CurMapState is not { } walk)
            return;

        _SpeedUp.SetActive(true);
        _Enter.SetActive(false);
        ShowPrice(walk);
    }

    public void SpeedMoving() => DisableBox();

    public void CarMoving() => DisableBox();

    public void DisableBox()
    {
        isEntryAsked = false;
        _SpeedUp.SetActive(false);
        _Enter.SetActive(false);
        _TeamEnter.SetActive(false);
    }

    public void MoveArrived()
    {
        _SpeedUp.SetActive(false);
        if (Target is { HasRobbed: true })
            return;

        _Enter.SetActive(mData.iMapType != MapTypes.TeamMap);
        _TeamEnter.SetActive(mData.iMapType == MapTypes.TeamMap);
    }

    /// <summary>Goes in without being asked.</summary>
    public void GoIn()
    {
        if (_Enter.ActiveSelf)
            OnEnterBtnClick();
    }

    void ShowPrice(NetPlayerMapState walk)
    {
        _StaminaLabel.Text = $"{mnCurStamina = walk.SpeedUpNeedStamina}";
        _StaminaLabel.Object.SetActive(mnCurStamina > 0);
    }

    void OnEnterBtnClick()
    {
        _Enter.SetActive(false);
        if (Target is { HasRobbed: true })
        {
            ShowTip("txt_robhome_already_robed");
            return;
        }

        if (State.RandomMap?.GetLimitMapProperty(mData.iMapID) is { RemainTime: < 1 })
        {
            ShowTip("当前无法进入！");
            return;
        }

        if (mData.iMapType == MapTypes.NpcHomeMap)
            NetworkManager.Instance.MapProxy?.EnterRobberyPlyaerRequest(new() { mapId = mData.iMapID });
        else
            MainMapSceneContainer.RequestEntry(mData.iMapID, false);
        StartWait();
        isEntryAsked = true;
    }

    /// <summary>When the wait ends and no map comes, the player may try again.</summary>
    void WatchEntry()
    {
        if (!isEntryAsked || LoadingSceneComponent.isLoading || _UIRoot.GetAbove<NUIController>() is { IsNetWaiting: true })
            return;

        isEntryAsked = false;
        MoveArrived();
    }

    void OnTeamEnterBtnClick()
    {
        if (State.AllTeamMapStateDatas is not { } dungeons)
            return;

        var lobby = NetworkManager.Instance.LoginProxy;
        switch (dungeons.GetTeamMapState(mData.iMapID), State.NetTeamDataInfo)
        {
            case (TeamMapState.DungeonDeleted, _) or (TeamMapState.DungeonExist, null):
                ShowTip("txt_OutMapValidTime");
                break;
            case (_, null):
                lobby?.ProtoSearchTeamRequest(new() { dungeonId = mData.iMapID });
                StartWait();
                break;
            case (TeamMapState.DungeonExist, _):
                lobby?.C2SApplyEnterMap(mData.iMapID);
                break;
            case (TeamMapState.None, { lMembers.Count: > 0 }):
                Post(UIMsg.MsgCode.OpenMyTeamPanel, true);
                break;
            case (TeamMapState.None, _):
                MyLog.LogError("初始化的时候居然有一个空的team");
                BaseMapInfoCtrl.UICallBack.LeaveAndSearch(mData.iMapID);
                break;
            default:
                BaseMapInfoCtrl.UICallBack.LeaveAndSearch(mData.iMapID);
                break;
        }
    }

    void OnSpeedUpBtnClick()
    {
        if (State.MainPlayerData is not { CurMapState: { state: NetPlayerMapState.Walking } walk } player)
            return;

        var bike = player.MyMountId > 0 ? State.MyHomeData?.GetBuildMount(player.MyMountId) as NetHomeBuildBike : null;
        var pace = bike is null ? NetPlayerMapState.Mount_Run : NetPlayerMapState.Mount_Bike_Run;
        if (bike is not null && LocalData.Instance.Mounts.TryGetValue(pace, out var row)
            && bike.Duriability < MathF.Ceiling(walk.WalkingRatio * row.fBicycleConsume))
        {
            ShowTip("txt_NoDuriable_BikeMove");
        }
        else if (player.CurStamina < mnCurStamina)
        {
            StaminaOffer.ShowForTrip(_UIRoot.GetAbove<NUIController>()?.UITransform ?? _UIRoot, mData.iMapID, pace);
        }
        else
        {
            MainMapSceneContainer.RequestMove(mData.iMapID, pace);
            StartWait();
        }
    }
}
