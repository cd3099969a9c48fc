using CSV;
using Game.ServerCore.pb;

namespace Server;

partial class SharedMap
{
    const int Start = 1;
    const int Success = 3;
    const float RescueReach = 2;

    /// <summary>The part of his hit points with which a player gets up.</summary>
    const float Recovery = 0.3f;

    /// <summary>Who is helped long enough gets up again, weak. He is told each step.</summary>
    internal void Rescue(SharedPlayer helper, long friendId, int state)
    {
        const float Way = 0.5f;
        if (IsWild || !helper.IsUp || Find(friendId) is not { IsUp: false } friend || !IsNear(helper, friend.Place, RescueReach))
            return;

        var isDue = helper.Rescue.Player == friendId && Now - helper.Rescue.Since >= (RescueSkill(helper).fSkillTotalTime - Way) * Second;
        if (state == Success && !isDue)
            return;

        helper.Rescue = state == Start ? (friendId, Now) : default;
        if (!friend.IsNeighbour)
            friend.Player.Battle?.Send(new S2CRescuedFriend { fid = helper.Player.Id, state = state });
        if (state != Success)
            return;

        if (!friend.IsNeighbour)
            Deaths.GetUp(server, friend.Player, Recovery);
        TellHealth(friend, friend.IsNeighbour ? (int)MathF.Ceiling(friend.MostHealth * Recovery) : friend.Health);
    }

    CSVSkill RescueSkill(SharedPlayer helper) =>
        server.Tables.Skill(server.Tables.Role(helper.Player.Get<RoleState>().Type)?.iRescureSkill ?? 0) ?? new CSVSkill();
}
