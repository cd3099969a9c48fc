namespace Server;

/// <summary>Lets everybody say a line a second. A few may come at once, as they do when the network has held them up.</summary>
sealed class LinePace
{
    const int Pause = 900;
    const int Bunch = 3;

    /// <summary>When each player's lines would be over, had they come one by one.</summary>
    readonly Dictionary<long, long> busyUntil = [];

    public bool Allows(Player player, long now) => busyUntil.GetValueOrDefault(player.Id) - now <= (Bunch - 1) * Pause;

    public void Count(Player player, long now) => busyUntil[player.Id] = Math.Max(busyUntil.GetValueOrDefault(player.Id), now) + Pause;
}
