/*
 * Turns map server messages into calls on local units, UI messages and scene loads. A handler
 * takes the net serial from the message, has GetUnit look it up as the type it needs, and passes
 * the payload on; a failed lookup usually ends the matter quietly. Entering a map comes first,
 * since it hands the player his own serial and runs through the units present, after which add,
 * leave and remove notices keep that set current. AI units are driven by frames: a whole frame
 * carries moves, skills, cancels and battle states, a sync frame moves alone. Both go through
 * Move, which shares the time of the last whole frame.
 */
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using static Zell.Network.UdpUnitWrapper;

namespace Zell.Network;

/// <summary>Handles what a map server sends. It spawns no units: its notices reach only those that are filed under its serials.</summary>
public sealed partial class UdpStubs : UDPModuleStub
{
    /// <summary>Moves that are older than the last whole frame have been overtaken.</summary>
    float mfLastAIFrameTime;

    /// <summary>
    /// Read anew at each use, so a handler sees the player, team and clan data as they are at that
    /// moment, null included.
    /// </summary>
    static NetData State => NetData.Instance;

    /// <summary>
    /// The server's own words win for an Unknown error; otherwise the code picks a text key, and a
    /// code without a key shows nothing.
    /// </summary>
    protected override void OnUdpErrorMsg(UDPCMD code, long identifier, UdpErrorMsg ret)
    {
        // A null or empty msg fails this pattern, so an Unknown error without text falls through
        // to the switch and gets the general tip.
        if (ret is { errCode: UdpErrMsgCode.Unknown, msg.Length: > 0 })
        {
            Post(UIMsg.MsgCode.NetMessage, new UINetMsgData(0, LocalData.Instance.GetString("msg_box_notification"), ret.msg));
            return;
        }

        var key = ret.errCode switch
        {
            UdpErrMsgCode.Unknown => "txt_udp_unkonwn_err",
            UdpErrMsgCode.OtherPicking => "txt_udp_other_picking",
            UdpErrMsgCode.InvalidChest => "txt_udp_invalid_chest",
            UdpErrMsgCode.ContribuitionReachMax => "txt_udp_ContribuitionReachMax",
            _ => null,
        };
        if (key is not null)
            ShowTip(key);
    }

    protected override void OnUdpPlayerEnterResponse(UDPCMD code, long identifier, UdpPlayerEnterResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        // Keep this ahead of the two Add calls: they go through the units of this answer one by
        // one, and a mark put on all units afterwards would fall on those too.
        MarkAllSwitch();
        InitSvrtime(ret.svrTime);
        player.OnEnterUdpMap(ret.netSrl, ret.myCellId);
        AddNetPawn(ret.others);
        AddAIUnits(ret.aiUnits);
        // Sent only on a team map and with team data at hand; without a proxy the request is
        // silently skipped.
        if (State.NetTeamDataInfo is { } team && player.IsTeamMap)
            NetworkManager.Instance.UdpProxy?.UdpMapTeamInitRequst(new() { teamId = team.TeamId }, DeliveryMethod.ReliableOrdered);
    }

    /// <summary>
    /// Leaving only marks the serial, by the same call that OnUdpAIUnitAddNoti uses for its
    /// removals; nothing is destroyed here.
    /// </summary>
    protected override void OnUdpPlayerLeaveResponse(UDPCMD code, long identifier, UdpPlayerLeaveResponse ret) => MarkSwitch(ret.netSrl);

    /// <summary>
    /// Unlike the AI moves, this one isn't measured against mfLastAIFrameTime.
    /// </summary>
    protected override void OnUdpCharacterMoveResponse(UDPCMD code, long identifier, UdpCharacterMoveResponse ret) =>
        GetUnit<NetPawn>(ret.netSrl)?.OnNetMove(ret);

    protected override void OnUdpCharacterSkillNoti(UDPCMD code, long identifier, UdpCharacterSkillNoti ret) =>
        GetUnit<INetCombator>(ret.info.netSrl)?.OnNetSkillStart(ret.info);

    protected override void OnUdpAttackResultNoti(UDPCMD code, long identifier, UdpAttackResultNoti ret)
    {
        // Each result stands alone: an unknown defender skips just that hit, and the rest of the
        // list is still handled. The attacker is passed on as what GetUnitSrl makes of his net
        // serial, not as the net serial itself.
        foreach (var result in ret.results)
            GetUnit<INetCombator>(result.defNetSrl)?.OnNetSkillAttacked(result, GetUnitSrl(result.atkNetSrl));
    }

    protected override void OnUdpMapMotionStateNoti(UDPCMD code, long identifier, UdpMapMotionStateNoti ret) =>
        GetUnit<NetPawn>(ret.netSrl)?.SetMotionState(ret.state);

    protected override void OnUdpMapChestStateNoti(UDPCMD code, long identifier, UdpMapChestStateNoti ret)
    {
        if (GetUnit<SyncChestUnit>(ret.netSrl) is not { } chest)
            return;

        // Must come before the myState check below, which is meant to see the state that this
        // notice brings.
        chest.ResetState(ret.state);
        // State 0 is the one in which the chest can have ground focus. It is inserted only while
        // it occupies no cells, so a repeated 0 for a chest that has cells doesn't insert it
        // again; any other state clears it.
        if (ret.state != 0)
            ClearGroundFocus(chest);
        else if (chest.OccupiedCells.Count == 0)
            InsertGroundFocus(chest, chest.Position);
        // Only the player named as viewer gets the chest opened on his screen. Without a main
        // player the right side is null, which equals no serial, so nothing is posted.
        if (ret.viewerSrl == State.MainPlayerData?.NetSrl && chest.myState == SyncChestUnit.State.Opening)
            Post(CharacterMsg.MsgCode.OpenSyncChest, chest.Position);
    }

    protected override void OnUdpCharacterAddNoti(UDPCMD code, long identifier, UdpCharacterAddNoti ret) => AddNetPawn(ret.characters);

    protected override void OnUdpPlayerInfoUpdateNoti(UDPCMD code, long identifier, UdpPlayerInfoUpdateNoti ret) =>
        GetUnit<NetPawn>(ret.myNetSrl)?.OnNetPlayerInfoUpdateNoti(ret.playerInfo);

    protected override void OnUdpMapReloadMapResponse(UDPCMD code, long identifier, UdpMapReloadMapResponse ret) =>
        NetworkManager.Instance.ReloadUDPMap();

    protected override void OnUdpKickOutNoti(UDPCMD code, long identifier, UdpKickOutNoti ret)
    {
        // TimeOut has its own text, and the other codes share the general one. The main map is
        // loaded in either case.
        ShowTip(ret.msgCode == UdpKickoutMsgCode.TimeOut ? "txt_udp_timeout" : "txt_udp_kick_off");
        LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);
    }

    protected override void OnUdpAIUnitAddNoti(UDPCMD code, long identifier, UdpAIUnitAddNoti ret)
    {
        // Additions go first, so a serial that stands in both lists ends up marked.
        AddAIUnits(ret.aiUnits);
        // Drop items are left out: their serials aren't marked here even when the server lists
        // them as removed.
        foreach (var serial in ret.removeUnits.Where(serial => GetUnit<DropItemUnit>(serial) is null))
            MarkSwitch(serial);
    }

    protected override void OnUdpUnitDeadNoti(UDPCMD code, long identifier, UdpUnitDeadNoti ret)
    {
        // The dead unit is reached through its property object, whose type decides how death is
        // brought about. An unknown serial gives null, and then neither branch does anything.
        var property = GetUnit<CharacterCombat>(ret.netSrl)?.CProperty;
        // A net pawn is told of its death directly. Other units take damage equal to their full
        // MaxHP, so one with 500 at most and 120 left is dealt 500, not 120.
        if (property is NetPawnProperty pawn)
            pawn.OnDeath();
        else
            property?.OnDamage((int)property.Attr.MaxHP, 0, 0, false, 0);
    }

    protected override void OnUdpDataAIFrame(UDPCMD code, long identifier, UdpDataAIFrame ret)
    {
        // The field still holds the time of the previous whole frame here, as it is written at the
        // end. With 12.0 stored, a frame of 12.5 has its moves applied and then stores 12.5; a
        // sync frame of 12.3 arriving later is dropped.
        Move(ret.moves, ret.timestamp);
        // Skills, cancels and battle states aren't filtered by time, only by Living. Starts go
        // before cancels, so a skill that is started and cancelled within one frame ends
        // cancelled.
        foreach (var skill in ret.skills)
            Living(skill.netSrl)?.OnNetSkillStart(skill);
        foreach (var cancel in ret.cancels)
            Living(cancel.netSrl)?.OnNetSkillCancel(cancel);
        foreach (var state in ret.battleStates)
            Living(state.netSrl)?.OnNetBattleStateChange(state);
        mfLastAIFrameTime = ret.timestamp;
    }

    /// <summary>
    /// Measured against the last whole frame but doesn't move that time on, so sync frames aren't
    /// ordered among themselves.
    /// </summary>
    protected override void OnUdpSyncAIFrame(UDPCMD code, long identifier, UdpSyncAIFrame ret) => Move(ret.moves, ret.timestamp);

    protected override void OnUdpPlayerHpUpdateNoti(UDPCMD code, long identifier, UdpPlayerHpUpdateNoti ret) =>
        GetUnit<NetPawn>(ret.netSrl)?.OnNetUpdateHp(ret.curHp);

    protected override void OnUdpChatAroundNoti(UDPCMD code, long identifier, UdpChatAroundNoti ret)
    {
        // The player's own line, sent back to him, is skipped. A speaker who isn't found is still
        // heard, with 0 as his Srl.
        if (ret.netSrl != State.MainPlayerData?.NetSrl)
            UserNodeStub.HearAround(ret.content, GetUnit<NetPawn>(ret.netSrl)?.Srl ?? 0);
    }

    protected override void OnUdpMapRescureResponse(UDPCMD code, long identifier, UdpMapRescureResponse ret)
    {
        // The lookup succeeds only if the rescued unit is the local player. Any other target is
        // logged as an error, since this answer is expected by him alone.
        if (GetUnit<MainPlayerComponent>(ret.rescureeSrl) is { } player)
            player.OnNetRescured(ret.rescurerSrl, ret.state);
        else
            MyLog.LogError("OnUdpMapRescureResponse 没有发给主角");
    }

    protected override void OnUdpMapTeamInfoNoti(UDPCMD code, long identifier, UdpMapTeamInfoNoti ret)
    {
        if (State.NetTeamDataInfo is not { } team)
            return;

        // Members go in before positions, and the UI is told last, so that it reads both from the
        // same notice.
        team.OnUdpTeamInfo(ret.members);
        team.RefreshUdpTeamPos(ret.pos);
        Post(UIMsg.MsgCode.RefreshUdpTeamInfo);
    }

    protected override void OnUdpMapGenteBuildingInfoNoti(UDPCMD code, long identifier, UdpMapGenteBuildingInfoNoti ret)
    {
        if (State.ClanBuilds is not { } builds)
            return;

        builds.OnUdpMapGenteBuildingInfoNoti(ret);
        Post(UIMsg.MsgCode.ClanBuildingActivitiyInfo);
    }

    protected override void OnUdpMapGenteContributionNoti(UDPCMD code, long identifier, UdpMapGenteContributionNoti ret) => Post(
        UIMsg.MsgCode.ShowCollectErrorMsg,
        TextFormat.Fill(LocalData.Instance.GetString("txt_ClanActivity_GetContribution"), ret.contribution));

    /// <summary>
    /// Gives null for a serial that is unknown, belongs to another kind of unit or is dead. It is
    /// asked per entry, so a unit that dies partway through a frame gets none of the later entries.
    /// </summary>
    static AIDriveComponent? Living(int netSrl) => GetUnit<AIDriveComponent>(netSrl) is { IsAlive: true } unit ? unit : null;

    static void AddNetPawn(List<UdpCharacterInitInfo> players)
    {
        // The result of InvalidExistUnits is ignored for players, so an unmatched serial isn't
        // even logged.
        foreach (var player in players)
            InvalidExistUnits(player.netSrl);
    }

    static void AddAIUnits(List<UdpAIUnitAddInfo> units)
    {
        foreach (var unit in units)
        {
            // InvalidExistUnits stands first because it has to run for each unit, whatever its
            // type. The error is logged only if it returns false and the type isn't a defined enum
            // value.
            if (!InvalidExistUnits(unit.netSrl) && !Enum.IsDefined(unit.unitType))
                MyLog.LogError($"服务器请求生成未知的类型：{unit.unitType}");
        }
    }

    void Move(List<UdpAIMoveInfo> moves, float timestamp)
    {
        // An equal time passes: with 12.0 stored, 12.0 is applied and 11.9 is dropped as a whole.
        // The field starts at 0, so nothing from 0 upwards is dropped before the first whole
        // frame.
        if (timestamp < mfLastAIFrameTime)
            return;

        foreach (var move in moves)
            Living(move.netSrl)?.OnNetMove(move);
    }
}
