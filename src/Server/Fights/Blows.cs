namespace Server;

/// <summary>Keeps the latest blows of all who fight, so that nobody strikes faster than the skill allows.</summary>
sealed class Blows : Feature
{
    readonly Dictionary<(long Player, int Kind, long Serial, int Skill), Blow> blows = [];

    /// <summary>The player has one pair of hands for all skills.</summary>
    public Blow Of(Player player) => Of(player, FighterKind.Player, 0, 0);

    /// <summary>The blow of somebody who fights with or against a player.</summary>
    public Blow Of(Player player, int kind, long serial, int skill)
    {
        var key = (player.Id, kind, serial, skill);
        if (!blows.TryGetValue(key, out var blow))
            blows[key] = blow = new Blow();
        return blow;
    }

    internal protected override void OnSecond()
    {
        foreach (var (key, blow) in blows)
        {
            if (blow.Due < Server.Clock.Now)
                blows.Remove(key);
        }
    }
}
