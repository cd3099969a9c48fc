using Game.ServerCore.pb;

namespace Server;

/// <summary>When it is night for a player, and who comes in which.</summary>
partial class Waves
{
    /// <summary>How often the player's sun has risen. Sleep brings the next time nearer.</summary>
    public long MorningsOf(Player player)
    {
        var time = Now + Server.Clock.TimeZone * Hour + player.Get<WaveState>().SunAhead * Second;
        return Span(DayRow) is > 0 and var day ? time / day : Server.Today;
    }

    /// <summary>
    /// When it has grown dark for a player in whose night nobody is there or on his way, in the server's milliseconds; 0 at all other times.
    /// </summary>
    public long QuietNightOf(Player player)
    {
        var state = player.Get<WaveState>();
        var day = Span(DayRow);
        if (day == 0)
            return 0;

        var sinceDusk = ((Now - state.Nightfall) % day + day) % day;
        return state is { Nightfall: > 0, Nights: > 1 } && (state.Wave is null || state.Wave.startTime > Now)
            && sinceDusk > Dusk && sinceDusk < Span(DarkRow) ? Now - sinceDusk : 0;
    }

    /// <summary>Whoever has met the late sees a day before when the next come, and from where. Answers whether he has to be told.</summary>
    bool Foresee(Player player, WaveState state)
    {
        if (state is not { Wave: null, IsFirst: false, NextTime: > 0, Nightfall: > 0 })
            return false;

        var start = NextStart(state, Math.Max(Now, state.NextTime));
        var isOut = Server.Feature<HomeCompany>().IsOutWithCompany(player);
        if (isOut && state.Foretold > 0)
            TellOfCompany(player, state, false);
        if (isOut || start + Span(MarchRow) > Now + Span(DayRow) + Span(DarkRow))
            start = 0;
        if (Math.Abs(start - state.Foretold) <= Tolerance || (start > 0 && RowFor(player) is null))
            return false;

        if (state.Foretold == 0)
            ChooseStart(state);
        state.Foretold = start;
        return true;
    }

    /// <summary>Nobody shall wait up at home for the late in a night in which they don't come.</summary>
    void TellOfQuiet(Player player, WaveState state)
    {
        if (state is not { Wave: null, IsFirst: false, NextTime: > 0 and var next, Nightfall: > 0 }
            || !Server.Feature<HomeCompany>().IsAtHome(player))
            return;

        var day = Span(DayRow);
        var sinceDusk = ((Now - state.Nightfall) % day + day) % day;
        var night = Now - sinceDusk;
        var isDark = sinceDusk > Dusk && sinceDusk < Span(DarkRow);
        if (!isDark || night < state.QuietSince + day / 2 || RowFor(player) is null
            || ByNight(state, Math.Max(Now, next)) + Span(MarchRow) <= night + Span(DarkRow) + Dusk)
            return;

        state.QuietSince = night;
        player.News("txt_server_wave_quiet");
    }

    /// <summary>
    /// When the next set out if they may from then on. Those whom a visit has put off come when they would have come, or as soon as their host has
    /// had time to make ready.
    /// </summary>
    long NextStart(WaveState state, long time)
    {
        var start = Math.Max(state.TurnedBack, time - Span(MarchRow) + Span(HurryRow));
        return state.TurnedBack > 0 && ByNight(state, start) == start ? start : ByNight(state, time);
    }

    /// <summary>
    /// The first moment from then on at which the late can set out to arrive in the dark. They come at any hour while nobody has told when it
    /// is dark for the player. The very first don't let a night pass of which enough is left: they set out a little before. Nor do the first of a
    /// larger kind.
    /// </summary>
    long ByNight(WaveState state, long time)
    {
        if (state.Nightfall == 0)
            return time;

        var day = Span(DayRow);
        var sinceDusk = (time + Span(MarchRow) + Dusk - state.Nightfall) % day;
        if (sinceDusk < 0)
            sinceDusk += day;
        if (sinceDusk <= Dusk + Span(DarkRow))
            return time;

        var tooLate = Math.Max(0, sinceDusk - Dusk - Span(FirstDarkRow));
        return (state.IsFirst || state.IsPromised) && tooLate <= Span(MarchRow) - Span(HurryRow) ? time - tooLate : time + day + Dusk - sinceDusk;
    }

    /// <summary>Each client has a sun of its own, which follows the device's clock. Who would arrive by day waits for the night after all.</summary>
    void HearOfNight(Player player, ProtoZombieWaveStateRequest request)
    {
        var state = player.Get<WaveState>();
        if (request.slept > 0)
            Approach(player, state, Math.Min(request.slept * 1000L, Span(DayRow) + Span(DarkRow)));
        if (request.untilDark > 0 && request.untilDark * 1000L <= Span(DayRow))
        {
            state.Nightfall = Now + request.untilDark * 1000L;
            state.SunAhead = request.sunAhead;
            if (state.Wave is { monsterAppearTime: 0, startTime: var start } wave
                && Now < start + Span(MarchRow) && Math.Abs(ByNight(state, start) - start) > Dusk)
            {
                wave.startTime = ByNight(state, Now);
                state.Wave = state.IsFirst ? wave : null;
                state.NextTime = Now;
            }
        }

        Foresee(player, state);
        Tell(player);
    }

    /// <summary>
    /// The player's sun has run while he slept, or because he has called the late. His nights are nearer by that, and with them whoever comes. Lest
    /// he lives on what they carry, they carry little if he calls them again soon.
    /// </summary>
    void Approach(Player player, WaveState state, long span)
    {
        var isAsleep = Server.Feature<Beds>().IsAsleep(player);
        if (isAsleep && IsDay(state) && Server.Feature<Beds>().FreshFor(player) * 1000L > Tolerance)
            return;

        var arrival = state switch
        {
            { Wave: { monsterAppearTime: 0 } wave } => wave.startTime + Span(MarchRow),
            { Wave: null, Foretold: > 0 and var start } => start + Span(MarchRow),
            _ => long.MaxValue,
        };
        span = Math.Min(span, arrival - Now - Waking);
        if (span <= 0)
            return;

        Server.Feature<Beds>().PassHours(player, span);
        state.Nightfall -= state.Nightfall > 0 ? span : 0;
        state.QuietSince -= span;
        state.PoorUntil += state.PoorUntil > 0 && !isAsleep ? span : 0;
        state.NextTime -= state.NextTime > 0 ? span : 0;
        state.TurnedBack -= state.TurnedBack > 0 ? span : 0;
        if (state.Wave is { monsterAppearTime: 0 } coming)
            coming.startTime -= span;
        if (state.Foretold == 0)
            return;

        state.Foretold -= span;
        state.NextTime = Math.Min(state.NextTime, state.Foretold);
        SetOutAsForetold(player, state);
    }

    void SetOutAsForetold(Player player, WaveState state)
    {
        if (state is not { Wave: null, Foretold: > 0 } || state.Foretold > Now || RowFor(player) is not { } row)
            return;

        state.NextTime = Now + Span(PauseRow);
        SetOut(player, row, state.Foretold);
    }

    /// <summary>The late have been there in this evening or night, or its host has heard that nobody comes.</summary>
    bool KeepsQuiet(WaveState state) => state.Nightfall > 0 && IsLate(state) && state.QuietSince >= Now - SinceEvening(state);

    /// <summary>It is evening or night, when a host can call them in.</summary>
    bool IsLate(WaveState state) => SinceEvening(state) <= Evening + Span(DarkRow);

    long SinceEvening(WaveState state)
    {
        var day = Span(DayRow);
        return ((Now + Evening - state.Nightfall) % day + day) % day;
    }

    /// <summary>False as long as the hour isn't known, and early and late in the day, since each client reckons it a little differently.</summary>
    bool IsDay(WaveState state)
    {
        var day = Span(DayRow);
        var sinceDusk = ((Now - state.Nightfall) % day + day) % day;
        return state.Nightfall > 0 && sinceDusk > day / 2 && sinceDusk < day - 2 * Evening;
    }
}
