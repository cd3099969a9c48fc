namespace Server;

/// <summary>Lets the neighbours accept invitations, and Wilf ask who stands before a dungeon alone and has no friend there.</summary>
sealed class NeighbourTeams : Feature
{
    const int AcceptsAfter = 5;
    const int AsksAfter = 20;

    /// <summary>For how many seconds each person has stood there. He is asked once a stay.</summary>
    readonly Dictionary<Player, int> waited = [];

    Teams Teams => Server.Feature<Teams>();

    /// <summary>These are always found at the dam.</summary>
    public static bool Waits(Player neighbour) => neighbour.Id is Neighbour.Wilf or Neighbour.Dot or Neighbour.Otto;

    protected internal override void OnSecond(Player player)
    {
        if (Server.Tables.Map(player.Get<LocationState>().Map) is not { iMapType: SharedMap.OfTeam } map
            || Teams.Hindrance(player, map) is not null)
        {
            waited.Remove(player);
            return;
        }

        waited[player] = waited.GetValueOrDefault(player) + 1;
        if (waited[player] == AsksAfter && !Teams.IsAwaited(player, map)
            && Server.Players.Find(Neighbour.Wilf) is { } wilf && Teams.Hindrance(wilf, map) is null)
            Teams.Invite(Teams.Found(wilf, map).Captain, player);
    }

    protected override void Listen()
    {
        On<InvitedToTeam>(invitation =>
        {
            if (invitation.Guest.IsNeighbour)
                Server.Feature<Neighbours>().Later(AcceptsAfter, () => Teams.Accept(invitation.Guest, invitation.Team));
        });

        // Nobody is interrupted who is choosing a team by himself.
        On<LookedForTeam>(look =>
        {
            if (waited.GetValueOrDefault(look.Player) < AsksAfter)
                waited.Remove(look.Player);
        });
    }
}
