namespace Server;

/// <summary>Says things to players a moment later: a tip that comes while a map loads would go with the one before.</summary>
sealed class Remarks : Feature
{
    /// <summary>Milliseconds for which a player who fights or reads may keep a remark for later.</summary>
    const long Patience = 120_000;

    readonly List<Remark> waiting = [], said = [];

    /// <summary>He hears it only as long as he is on the same map.</summary>
    /// <param name="player">A player who is to hear it.</param>
    /// <param name="key">The key of its text.</param>
    /// <param name="values">They fill the text's gaps.</param>
    /// <param name="delay">Milliseconds. If none are given, there is time for a map to load.</param>
    /// <param name="isTrue">Asked before it is said, and until he has read it; what doesn't hold any more is left out.</param>
    /// <param name="isUrgent">A player who is attacked already hears it, too.</param>
    /// <param name="isPassing">It is about a place or a thing at hand, and no news any more once a fight is over.</param>
    /// <param name="isTimeless">It can be read anywhere, and is told nowhere else.</param>
    public void Say(
        Player player, string key, object[] values, long delay = 3000, Func<bool>? isTrue = null, bool isUrgent = false, bool isPassing = false,
        bool isTimeless = false) =>
        waiting.Add(new(player, Server.Clock.Now + delay, MapOf(player), key, values, isTrue, isUrgent, isPassing, isTimeless));

    protected internal override void OnLeft(Player player)
    {
        waiting.RemoveAll(remark => remark.Player == player);
        said.RemoveAll(remark => remark.Player == player);
    }

    protected internal override void OnSecond()
    {
        TakeBack();
        foreach (var remark in waiting.FindAll(remark => remark.Time <= Server.Clock.Now))
        {
            waiting.Remove(remark);
            if ((MapOf(remark.Player) != remark.Map && !remark.IsTimeless) || remark.IsTrue?.Invoke() == false)
                continue;

            if (remark.IsTimeless)
                remark.Player.News(remark.Key, remark.Values);
            else if (remark.IsUrgent)
                remark.Player.Remark(remark.Key, remark.Values);
            else if (remark.IsPassing)
                remark.Player.Aside(remark.Key, remark.Values);
            else
                remark.Player.LocalNews(remark.Key, remark.Values);
            if (remark is { IsTrue: not null, IsUrgent: false })
                said.Add(remark);
        }
    }

    /// <summary>Takes back at once what has just ceased to be true.</summary>
    public void TakeBack()
    {
        said.RemoveAll(remark => remark.Time + Patience < Server.Clock.Now);
        foreach (var remark in said.FindAll(static remark => !remark.IsTrue!()))
        {
            said.Remove(remark);
            remark.Player.TakeBack(remark.Key, remark.Values);
        }
    }

    /// <summary>A player may have come onto a shared map before he has left the one where he was.</summary>
    internal int MapOf(Player player) => Server.Feature<SharedMaps>().Of(player)?.Config.iMapID ?? player.Get<LocationState>().Entered;

    sealed record Remark(
        Player Player, long Time, int Map, string Key, object[] Values, Func<bool>? IsTrue, bool IsUrgent, bool IsPassing, bool IsTimeless);
}
