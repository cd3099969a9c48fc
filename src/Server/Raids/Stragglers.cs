using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>
/// Lets somebody turn up at a player's fence now and then in a night that seems to be over. Nobody says so, and he may never come in.
/// </summary>
sealed class Stragglers : Feature
{
    /// <summary>The row of ZombieWaveParam that tells who it is, each with the level of his host from which on he comes.</summary>
    const int KindsRow = 22;

    /// <summary>Milliseconds after the first quiet moment within which he comes. A night is shorter, so often nobody does.</summary>
    const int Longest = 18 * 60_000;

    /// <summary>Metres from the middle of the plot at which he stands, and half the length of a side along which he does.</summary>
    const int Fence = 24, Side = 15;

    long Now => Server.Clock.Now;

    /// <summary>A friend is on his way to a player's home, and wouldn't see who is about there: they leave before him.</summary>
    public void SendAway(Player host)
    {
        if (Field.On(Server, host, WorldEntry.HomeMap)?.SendMonstersAway() is not { Count: > 0 } gone
            || !Server.Feature<HomeCompany>().IsAtHome(host))
            return;

        var farewell = new S2CUdpRemoveUserScreen();
        farewell.monsterkeys.AddRange(gone);
        host.Send(farewell);
    }

    protected internal override void OnSecond(Player player)
    {
        var state = player.Get<WaveState>();
        if (Server.Feature<Waves>().QuietNightOf(player) is not (> 0 and var nightfall))
        {
            // Nobody turns up in the moment in which the others have gone because he was due while they were there.
            if (Now >= state.StragglerTime)
                state.StragglerTime = 0;
            return;
        }

        if (state.LastQuietNight < nightfall - Longest)
        {
            state.LastQuietNight = nightfall;
            state.StragglerTime = Now + Server.Dice.Next(Longest);
        }

        if (state.StragglerTime == 0 || Now < state.StragglerTime)
            return;

        // Whoever is out, or asleep, has missed him.
        state.StragglerTime = 0;
        if (!IsAwakeAtHome(player) || Field.Of(Server, player) is not { } home)
            return;

        var along = Server.Dice.Next(-Side, Side + 1);
        var place = (along & 3) switch
        {
            0 => new Vector2(along, Fence),
            1 => new Vector2(Fence, along),
            2 => new Vector2(along, -Fence),
            _ => new Vector2(-Fence, along),
        };
        if (KindFor(player) is > 0 and var kind && home.AddMonster(kind, place) is { } late)
            player.Send(new S2CAddMonsterResource { monster = { late } });
    }

    bool IsAwakeAtHome(Player player) => player.IsPlaying && player.IsUp() && Server.Feature<HomeCompany>().IsAtHome(player)
        && !Server.Feature<HomeCompany>().HasCompany(player) && !Server.Feature<Beds>().IsAsleep(player);

    int KindFor(Player player) =>
        (Server.Tables.CSVZombieWaveParam.Find(static row => row.iZombieWaveParamID == KindsRow)?.sParamVal ?? "").Split(';')
        .Select(static text => ConfigText.ToIITuple(text, '#')).LastOrDefault(kind => kind.Item2 <= player.Get<RoleState>().Level).Item1;
}
