using Game.ServerCore.pb;

namespace Zell.Network;

/// <summary>A unit of a shared map whose skills and wounds the battle server tells.</summary>
public interface INetCombator
{
    void OnNetSkillStart(UdpSkillInfo info);

    void OnNetSkillAttacked(UdpSkillAttackResult ret, int atkUnitSrl);

    void OnNetSkillStart(S2CUdpBroadcastUseSkill ret);

    void OnNetSkillAttacked(ActionResult actionResult, int atkerUnitSrl);
}
