using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Players on a shared map help each other up.</summary>
sealed class SharedRescues(SharedMap map)
{
    public const int Start = 1, Cancel = 2, Success = 3;
    const float RescueReach = 2;

    readonly LocalServer server = map.Server;

    /// <summary>The part of his hit points with which a player gets up.</summary>
    public const float Recovery = 0.3f;

    long Now => server.Clock.Now;

    /// <summary>A player who is helped long enough gets up again, weak. He is told each step.</summary>
    public void Help(SharedPlayer helper, long friendId, int state)
    {
        const float Way = 0.5f;
        var isDue = helper.Rescue.Player == friendId && Now - helper.Rescue.Since >= (SkillOf(helper).fSkillTotalTime - Way) * Second;
        if (!helper.IsUp || map.Find(friendId) is not { IsUp: false } friend || !map.AreAtPeace(helper, friend)
            || !SharedMap.IsNear(helper, friend.Place, RescueReach)
            || !(state == Start || (state == Success && isDue)))
        {
            BreakOff(helper);
            return;
        }

        helper.Rescue = state == Start ? (friendId, Now) : default;
        if (!friend.IsNeighbour)
            friend.Player.Battle?.Send(new S2CRescuedFriend { fid = helper.Player.Id, state = state });
        if (state != Success)
            return;

        if (!friend.IsNeighbour)
            Deaths.GetUp(server, friend.Player, Recovery);
        map.Fights.TellHealth(friend, friend.IsNeighbour ? (int)MathF.Ceiling(friend.MostHealth * Recovery) : friend.Health);
    }

    /// <summary>A player who is being helped lies still until he hears that it is over.</summary>
    public void BreakOff(SharedPlayer helper)
    {
        map.Find(helper.Rescue.Player)?.Player.Battle?.Send(new S2CRescuedFriend { fid = helper.Player.Id, state = Cancel });
        helper.Rescue = default;
    }

    public CSVSkill SkillOf(SharedPlayer helper) =>
        server.Tables.Skill(server.Tables.Role(helper.Player.Get<RoleState>().Type)?.iRescureSkill ?? 0) ?? new CSVSkill();
}
