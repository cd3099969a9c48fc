using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>What an answer about a bed is about: the person whom the player plays, or another of his people.</summary>
    const int PlayedRole = 1;
    const int OtherRole = 2;

    protected override void OnProtoCreateRestRoleResponse(PBCMD code, ProtoCreateRestRoleResponse ret)
    {
        EndWait();
        if (Own<NetHomeBuildCouch>(ret.builderSrl) is not { } couch)
            return;

        if (couch.RestRoles.Contains(ret.restRole.roleId))
            MyLog.LogError("OnCreateRestRole 重复创建休息角色");
        else
            Post(UIMsg.MsgCode.OnRefreshRestRole, Seat(couch, ret.restRole));
    }

    protected override void OnProtoChangeRestRoleResponse(PBCMD code, ProtoChangeRestRoleResponse ret)
    {
        EndWait();
        if (Own<NetHomeBuildCouch>(ret.srl) is not { } couch)
            return;

        couch.RestRoles.Remove(ret.update.roleId);
        State.MyHomeData!.RemoveRestRole(ret.update.roleId);
        Post(UIMsg.MsgCode.OnRefreshRestRole, Seat(couch, ret.restRole));
        Become(ret.update);
        Post(UIMsg.MsgCode.RefreshApplyBtn);
        Post(FieldSceneMsg.MsgCode.RespawnMainPlayer);
    }

    protected override void OnProtoUnlockRestRoleResponse(PBCMD code, ProtoUnlockRestRoleResponse ret)
    {
        EndWait();
        if (State.HomeData?.GetBuilding<NetHomeBuildCouch>(ret.builderSrl) is not { } couch)
        {
            MyLog.LogError("OnProtoUnlockRestRoleResponse 收到时沙发不存在");
            return;
        }

        couch.UnlockedRoles.Add(ret.roleId);
        Post(UIMsg.MsgCode.OnUnlockRestRole, ret.roleId);
    }

    protected override void OnProtoSleepOnBedResponse(PBCMD code, ProtoSleepOnBedResponse ret)
    {
        if (State.HomeData is null || ret.bedFunction is null)
            return;

        EndWait();
        if (Own<NetHomeBuildBed>(ret.bedSrl) is not { } bed)
        {
            MyLog.LogError("OnProtoSleepOnBedResponse bed is null");
            return;
        }

        var sleeper = UpdateBed(bed, ret.bedFunction);
        if (ret is { state: OtherRole, role: { } role })
        {
            GoOnAs(role, ret.restRoomSrl);
        }
        else if (ret.state == PlayedRole)
        {
            Post(UIMsg.MsgCode.OnRestRoleStartSleep, sleeper);
            if (HomeSceneContainer.GetUnit<HomeUnit>(bed.BuildSrl) is { } unit)
                Post(FieldSceneMsg.MsgCode.HideMainPlayerFoucsBed, unit.Transform);
        }
    }

    protected override void OnProtoHomeBedUpdateResponse(PBCMD code, ProtoHomeBedUpdateResponse ret)
    {
        if (State.HomeData is null || ret.bedFunction is null)
            return;

        EndWait();
        if (Own<NetHomeBuildBed>(ret.bedSrl) is not { } bed)
            return;

        UpdateBed(bed, ret.bedFunction);
        if (ret.state == OtherRole)
        {
            if (Own<NetHomeBuildCouch>(ret.restRoomSrl) is { } couch && ret.role is { } role)
                Seat(couch, role);
            Post(UIMsg.MsgCode.OnRoleWakeUp);
        }
        else if (ret.state == PlayedRole)
        {
            Post(UIMsg.MsgCode.OnMySelfWakeUp);
        }
    }

    static NetHomeRestRole Seat(NetHomeBuildCouch couch, ProtoRestRole role)
    {
        couch.RestRoles.Add(role.roleId);
        var resting = State.MyHomeData!.AddRestRole(role, couch.BuildSrl);
        HomeSceneContainer.UpdateBuildState(couch.BuildSrl);
        return resting;
    }

    /// <summary>Tells who lies in it now.</summary>
    static NetHomeRestRole? UpdateBed(NetHomeBuildBed bed, ProtoHomeBedFunction state)
    {
        var home = State.MyHomeData!;
        home.RemoveRestRole(bed.SleepingRole);
        bed.InitData(state);
        var sleeper = state.restRole is { } role ? home.AddRestRole(role, bed.BuildSrl) : null;
        HomeSceneContainer.UpdateBuildState(bed.BuildSrl);
        return sleeper;
    }

    /// <summary>The player leaves his person asleep and gets up from the couch as another.</summary>
    static void GoOnAs(ProtoRestRole role, long couchSrl)
    {
        Own<NetHomeBuildCouch>(couchSrl)?.RestRoles.Remove(role.roleId);
        State.MyHomeData!.RemoveRestRole(role.roleId);
        Post(UIMsg.MsgCode.OnRoleWakeUp);
        if (HomeSceneContainer.GetUnit<HomeUnitCouch>(couchSrl)?.StandSlot is not { } place)
            return;

        HomeSceneContainer.UpdateBuildState(couchSrl);
        Become(role);
        Post(FieldSceneMsg.MsgCode.RespawnMainPlayer, place);
    }

    static void Become(ProtoRestRole role)
    {
        State.MainPlayerData?.ResetFromRestRole(role);
        Post(UIMsg.MsgCode.RefreshPlayerInfo);
        Post(UIMsg.MsgCode.UpdateHunger, 0);
        Post(UIMsg.MsgCode.UpdateBrain, 0);
        Post(UIMsg.MsgCode.UpdateThirsty, 0);
    }
}
