using CSV;
using Game.ServerCore.pb;

namespace Server;

partial class SharedMap
{
    const int Start = 1, Cancel = 2, Success = 3;
    const float RescueReach = 2;

    /// <summary>The part of his hit points with which a player gets up.</summary>
    const float Recovery = 0.3f;

    /// <summary>Who is helped long enough gets up again, weak. He is told each step.</summary>
    internal void Rescue(SharedPlayer helper, long friendId, int state)
    {
        const float Way = 0.5f;
        var isDue = helper.Rescue.Player == friendId && Now - helper.Rescue.Since >= (RescueSkill(helper).fSkillTotalTime - Way) * Second;
        if (IsWild || !helper.IsUp || Find(friendId) is not { IsUp: false } friend || !IsNear(helper, friend.Place, RescueReach)
            || !(state == Start || (state == Success && isDue)))
        {
            BreakOffRescue(helper);
            return;
        }

        helper.Rescue = state == Start ? (friendId, Now) : default;
        if (!friend.IsNeighbour)
            friend.Player.Battle?.Send(new S2CRescuedFriend { fid = helper.Player.Id, state = state });
        if (state != Success)
            return;

        if (!friend.IsNeighbour)
            Deaths.GetUp(server, friend.Player, Recovery);
        TellHealth(friend, friend.IsNeighbour ? (int)MathF.Ceiling(friend.MostHealth * Recovery) : friend.Health);
    }

    /// <summary>Who is being helped lies still until he hears that it is over.</summary>
    void BreakOffRescue(SharedPlayer helper)
    {
        Find(helper.Rescue.Player)?.Player.Battle?.Send(new S2CRescuedFriend { fid = helper.Player.Id, state = Cancel });
        helper.Rescue = default;
    }

    CSVSkill RescueSkill(SharedPlayer helper) =>
        server.Tables.Skill(server.Tables.Role(helper.Player.Get<RoleState>().Type)?.iRescureSkill ?? 0) ?? new CSVSkill();
}
