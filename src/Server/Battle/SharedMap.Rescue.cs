using Game.ServerCore.pb;

namespace Server;

partial class SharedMap
{
    const int Start = 1;
    const int Success = 3;
    const float RescueReach = 2;

    /// <summary>The part of his hit points with which a player gets up.</summary>
    const float Recovery = 0.3f;

    /// <summary>Who is helped long enough gets up again, weak. The other player is told each step.</summary>
    public void Rescue(SharedPlayer helper, C2SRescuedFriend request)
    {
        if (players.Find(other => other.Player.Id == request.fid) is not { } friend || friend == helper
            || friend.Player.IsUp() || friend.Player.Get<DeathState>().IsDead
            || !IsNear(helper, friend.Place, RescueReach))
            return;

        if (request.state == Start)
            helper.Rescue = (friend.Player.Id, Now);
        else if (request.state == Success && (helper.Rescue.Player != friend.Player.Id || Now - helper.Rescue.Since < RescueTime(helper)))
            return;

        friend.Player.Battle?.Send(new S2CRescuedFriend { fid = helper.Player.Id, state = request.state });
        if (request.state != Success)
            return;

        helper.Rescue = default;
        Deaths.GetUp(server, friend.Player, Recovery);
        TellHit(new FighterInfo { fightertype = PlayerKind, dataid = helper.Player.Id }, 0, 0, Result(friend, 0));
    }

    /// <summary>In milliseconds, with half a second for the way.</summary>
    long RescueTime(SharedPlayer helper)
    {
        var skill = server.Tables.Role(helper.Player.Get<RoleState>().Type)?.iRescureSkill ?? 0;
        return (long)(((server.Tables.Skill(skill)?.fSkillTotalTime ?? 0) - 0.5f) * Second);
    }
}
