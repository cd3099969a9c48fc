using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Players in the same place help each other up.</summary>
sealed class SharedRescues(LocalServer server, ISharedPlace place)
{
    public const int Start = 1, Cancel = 2, Success = 3;
    const float RescueReach = 2;

    long Now => server.Clock.Now;

    /// <summary>So long nobody can hurt a player who has just got up, or those who felled him would do it again at once.</summary>
    int Breather => server.Tables.CSVBuffConfig.Find(row => row.iBuffId == BuffConfig.Breather)?.iTime ?? 0;

    /// <summary>A player who is helped long enough gets up again, weak. He is told each step.</summary>
    public void Help(SharedPlayer helper, long friendId, int state)
    {
        const float Way = 0.5f;
        var isDue = helper.Rescue.Player == friendId && Now - helper.Rescue.Since >= (SkillOf(helper).fSkillTotalTime - Way) * Second;
        if (place.Find(friendId) is not { } friend || !CanHelp(helper, friend) || !(state == Start || (state == Success && isDue)))
        {
            BreakOff(helper);
            return;
        }

        helper.Rescue = state == Start ? (friendId, Now) : default;
        Tell(friend.Player, helper, state);
        if (state != Success)
            return;

        friend.ProtectedUntil = Now + Breather;
        if (!friend.IsNeighbour)
            HelpUp(friend.Player);
        var health = friend.IsNeighbour ? (int)MathF.Ceiling(friend.MostHealth * Deaths.Recovery) : friend.Health;
        place.Tell(friend.DescribeHealth(server, health), friend.Player);
    }

    /// <summary>A player who is being helped lies still until he hears that it is over.</summary>
    public void BreakOff(SharedPlayer helper)
    {
        if (place.Find(helper.Rescue.Player) is { } friend)
            Tell(friend.Player, helper, Cancel);
        helper.Rescue = default;
    }

    public CSVSkill SkillOf(SharedPlayer helper) =>
        server.Tables.Skill(server.Tables.Role(helper.Player.Get<RoleState>().Type)?.iRescureSkill ?? 0) ?? new CSVSkill();

    bool CanHelp(SharedPlayer helper, SharedPlayer friend) =>
        helper.IsUp && !friend.IsUp && !friend.Player.Get<DeathState>().IsDead
        && place.AreAtPeace(helper, friend) && helper.IsNear(friend.Place, RescueReach);

    /// <summary>On a shared map a player hears of it over the link of that map.</summary>
    static void Tell(Player friend, SharedPlayer helper, int state)
    {
        var news = new S2CRescuedFriend { fid = helper.Player.Id, state = state };
        if (friend.Battle is { } battle)
            battle.Send(news);
        else
            friend.Send(news);
    }

    /// <summary>Whoever falls again soon after is dead at once, which he reads while there is time.</summary>
    void HelpUp(Player friend)
    {
        Deaths.HelpUp(server, friend);
        server.Feature<Remarks>().Say(friend, "txt_server_map_weak", [], isTrue: friend.IsWeak, isUrgent: true);
    }
}
