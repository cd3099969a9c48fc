using Game.ServerCore.pb;
using Zell;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

/// <summary>Sends requests to the battle server. Records for places and directions are made for the call: it clears them.</summary>
public sealed class BattleSender(IPacketSender sender) : NodeModuleProxy(sender)
{
    static long Now => NetData.Instance.ServerTime?.currentTimeMillis ?? 0;

    static long SceneId => NetworkManager.Instance.BattleSceneId;

    public void C2SEnterScene(long roleId, string sBattleToken, long sceneId) =>
        C2SEnterScene(new C2SEnterScene { roleId = roleId, battleToken = sBattleToken, sceneId = sceneId });

    public void C2SPlayerLeaveScene() => C2SPlayerLeaveScene(new C2SPlayerLeaveScene());

    public void C2SBattleServerPing(long nowTime) => C2SBattleServerPing(new C2SBattleServerPing { nowTime = nowTime });

    public void C2SOpenCollectResource(long netSrl) => C2SOpenCollectResource(new C2SOpenCollectResource { resSrl = netSrl });

    public void C2SPickupItem(long netSrl) => C2SPickupItem(new C2SPickupItem { pickUpSrl = netSrl });

    public void C2SUdpRoleMove(Pos pos, Dir dir)
    {
        var message = ReferencePool.Acquire<C2SUdpRoleMove>();
        message.srcpos = pos;
        message.dir = dir;
        message.sceneid = SceneId;
        message.tick = Now;
        C2SUdpRoleMove(message);
        ReferencePool.Release(message);
    }

    public void C2SUdpCheckMove(Pos pos)
    {
        var message = ReferencePool.Acquire<C2SUdpCheckMove>();
        message.curpos = pos;
        message.sceneid = SceneId;
        message.tick = Now;
        C2SUdpCheckMove(message);
        ReferencePool.Release(message);
    }

    public void C2SUdpRoleStop(Pos pos, Dir dir)
    {
        var message = ReferencePool.Acquire<C2SUdpRoleStop>();
        message.srcpos = pos;
        message.dir = dir;
        message.sceneid = SceneId;
        message.tick = Now;
        C2SUdpRoleStop(message);
        ReferencePool.Release(message);
    }

    public void C2SUdpSendFightAction(int skillId, Dir dir)
    {
        var message = ReferencePool.Acquire<C2SUdpSendFightAction>();
        message.operation ??= new Operation();
        message.operation.skillId = skillId;
        message.operation.useSkillMill = Now;
        message.operation.dir = dir;
        C2SUdpSendFightAction(message);
        ReferencePool.Release(message);
    }

    public void C2SPlayerPoseChange(bool inBattle) =>
        C2SPlayerPoseChange(inBattle ? EBattlePlayerPose.StandCombat : EBattlePlayerPose.Stand);

    public void C2SPlayerPoseChange(EBattlePlayerPose pose) => C2SPlayerPoseChange(new C2SPlayerPoseChange { pose = (int)pose });

    public void C2SRescuedFriend(int unitSrl, int state)
    {
        var friend = NetUnitMapping.GetNetSrl(unitSrl);
        if (friend != 0)
            C2SRescuedFriend(new C2SRescuedFriend { fid = friend, state = state });
    }

    public void C2SChatAroundMessage(ProtoChatMessageResponse msg) => C2SChatAroundMessage(new C2SChatAroundMessage { msg = msg });
}
