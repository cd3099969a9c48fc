using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>
/// Sends the late to homes of some comfort, and keeps their timetable. The client leads them to the buildings and says when it
/// is over; we count their blows.
/// </summary>
sealed class Waves : Feature
{
    const int PauseRow = 1;
    const int MarchRow = 3;
    const int StartRow = 4;
    const int StayRow = 5;
    const int TargetsRow = 6;
    const int QuietRow = 7;
    const int NextNightRow = 8;
    const int DayRow = 9;
    const int DarkRow = 10;
    const int ArmsRow = 11;
    const int FirstDarkRow = 12;
    const int HurryRow = 13;
    const int GuestsRow = 14;
    const int LastRow = 15;
    const int SturdyRow = 16;
    const int StrangersRow = 17;
    const int HeraldsRow = 18;
    const int ClothesRow = 19;
    const int ThanksRow = 20;
    const int VigourRow = 21;
    const int SeekersRow = 23;
    const int GrownRow = 24;
    const int GunsRow = 25;

    /// <summary>Milliseconds by which the client's clock may be ahead.</summary>
    const long Tolerance = 10_000;

    /// <summary>Milliseconds after a visit before the next wave sets out. The client rings the bell as long before one arrives.</summary>
    const long AfterVisit = TimeSpan.MillisecondsPerMinute;

    /// <summary>Milliseconds before nightfall in which nobody turns back any more, since each client reckons it a little differently.</summary>
    const long Dusk = TimeSpan.MillisecondsPerMinute;

    /// <summary>Milliseconds before nightfall from which it is evening, and a host can call them in, and how soon they are there then.</summary>
    const long Evening = 5 * TimeSpan.MillisecondsPerMinute, CallTime = 9 * TimeSpan.MillisecondsPerSecond;

    /// <summary>What a client hears whose player hasn't been anywhere yet where the hour changes.</summary>
    const int NoMorningYet = -1;

    /// <summary>What a good weapon counts at most in the hand of who wears nothing: he can't take many blows.</summary>
    const int BareArms = 32;

    /// <summary>
    /// The level up to which a host is spared the sturdier ones for what he has in hand; each further one counts like a better weapon.
    /// </summary>
    const int Newcomer = 4;

    /// <summary>The neighbours take turns with so many gifts, the last that suit their host's level.</summary>
    const int Gifts = 7;

    /// <summary>So much better armed a host has to be for another one at his back.</summary>
    const int StepsToJoin = 3;

    /// <summary>Milliseconds that a host has at least between his sleep and their arrival.</summary>
    const long Waking = TimeSpan.MillisecondsPerMinute;

    long Now => Server.Clock.Now;

    /// <summary>The late are at a player's home, or wait there for him to come back.</summary>
    public bool AreAtHomeOf(Player player) => player.Get<WaveState>().Wave is { monsterAppearTime: > 0 and var arrival }
        && (Server.Feature<HomeCompany>().IsAtHome(player) || Now < arrival + Span(StayRow) + Tolerance);

    /// <summary>The late have waited at a player's home for so long that they help themselves.</summary>
    public bool HaveHelpedThemselves(Player player) => player.Get<WaveState>().Wave is { monsterAppearTime: > 0 } wave && IsOverdue(wave);

    /// <summary>Nobody takes away from under their hands what the late have come for, or what they have beaten.</summary>
    public bool HaveHandsOn(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model) =>
        AreAtHomeOf(player) && (IsTarget(model) || player.Get<WaveState>().Damage.ContainsKey(building.buildSrl));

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

    /// <summary>A friend can't come in while the late are there. His host hears of it once a wave.</summary>
    public void TurnAway(Player friend, Player host)
    {
        friend.Tell("txt_server_visit_among_late", host.Name);
        if (!host.IsPlaying)
            host.Get<FriendState>().Callers.Add(friend.Name);
        else if (host.Get<WaveState>().TurnedAway.Add(friend.Name))
            host.Remark("txt_server_visitor_turned_away", friend.Name);
    }

    /// <summary>A building has lost hit points to the late, which nobody has mended.</summary>
    public static bool IsBeaten(Player player, ProtoHomeBuilding building) => player.Get<WaveState>().Damage.ContainsKey(building.buildSrl);

    /// <summary>Puts right by hand what the late have beaten. Answers false when there is nothing to mend.</summary>
    public bool Mend(Player player, long serial)
    {
        var damage = player.Get<WaveState>().Damage;
        if (!damage.TryGetValue(serial, out var lost) || player.BuildingAtHand(Server, serial) is not { } building
            || Server.Tables.Building(building.buildId) is not { } model)
            return false;

        var stock = new Materials(Server, player);
        if (AreAtHomeOf(player))
        {
            player.Tell("txt_server_build_among_late");
        }
        else if (!stock.Take(HomeRules.MendingOf(model, lost)))
        {
            player.Tell("txt_build_levelup_no_material");
        }
        else
        {
            damage.Remove(serial);
            stock.Tell();
            player.Send(new ProtoZombieWaveBuildingInfoResponse { builds = { new() { buildSrl = serial, curHp = model.iMaxHP } } });
            Server.SaveSoon();
        }

        return true;
    }

    /// <summary>Tells a player who comes home how his walls hold, and what he has still to mend.</summary>
    public void TellDamage(Player player)
    {
        if (FindDamage(player) is { builds.Count: > 0 } damaged)
            player.Send(damaged);
    }

    ProtoZombieWaveBuildingInfoResponse FindDamage(Player player)
    {
        var damaged = new ProtoZombieWaveBuildingInfoResponse();
        foreach (var (serial, lost) in player.Get<WaveState>().Damage)
        {
            if (player.Get<HomeState>().Find(serial) is { } building && Server.Tables.Building(building.buildId) is { } model)
                damaged.builds.Add(new() { buildSrl = serial, curHp = model.iMaxHP - lost });
        }

        return damaged;
    }

    /// <summary>A door that takes the place of a beaten wall is beaten as much.</summary>
    public void PassOnDamage(Player player, ProtoHomeBuilding before, ProtoHomeBuilding now)
    {
        if (!player.Get<WaveState>().Damage.Remove(before.buildSrl, out var lost))
            return;

        player.Get<WaveState>().Damage[now.buildSrl] = lost * MostHitPoints(now) / Math.Max(1, MostHitPoints(before));
        TellDamage(player);
    }

    /// <summary>A wall of boards becomes one of bricks: in peace as good as new, under the blows of the late as beaten as before.</summary>
    public void Renew(Player player, ProtoHomeBuilding building, CSVHomeBuildModel before, CSVHomeBuildModel now)
    {
        if (!player.Get<WaveState>().Damage.Remove(building.buildSrl, out var lost) || !AreAtHomeOf(player))
            return;

        player.Get<WaveState>().Damage[building.buildSrl] = lost * now.iMaxHP / Math.Max(1, before.iMaxHP);
        TellDamage(player);
    }

    /// <summary>
    /// The very first set out anew if they have come while their host wasn't in the game: he shall meet them before he loses anything.
    /// </summary>
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var state = player.Get<WaveState>();
        snapshot.sunAhead = state.Nightfall > 0 ? state.SunAhead : NoMorningYet;

        // Saves from when they came less often still hold a longer pause.
        state.NextTime = Math.Min(state.NextTime, Math.Max(Now, state.QuietSince + Span(PauseRow)));
        if (!snapshot.reconnect && state is { IsFirst: true, Wave: { monsterAppearTime: 0 } wave } && Now >= wave.startTime + Span(MarchRow))
            wave.startTime = ByNight(state, Now);
    }

    protected internal override void OnSecond(Player player)
    {
        var state = player.Get<WaveState>();
        if (Foresee(player, state))
            Tell(player);
        TellOfQuiet(player, state);
        if (IsNear(state) && Server.Feature<HomeCompany>().HasCompany(player))
        {
            PutOff(player);
            return;
        }

        if (state is not { Wave: null, NextTime: > 0 } || Now < state.NextTime)
            return;

        var start = ByNight(state, Now);
        if (start > Now && !state.IsFirst)
        {
            state.NextTime = start;
            return;
        }

        state.NextTime = Now + Span(PauseRow);
        if (RowFor(player) is { } row)
            SetOut(player, row, start);
    }

    /// <summary>Whoever has met the late sees a day before when the next come, and from where. Answers whether he has to be told.</summary>
    bool Foresee(Player player, WaveState state)
    {
        if (state is not { Wave: null, IsFirst: false, NextTime: > 0, Nightfall: > 0 })
            return false;

        var start = ByNight(state, Math.Max(Now, state.NextTime));
        if (start + Span(MarchRow) > Now + Span(DayRow) + Span(DarkRow) || Server.Feature<HomeCompany>().HasCompany(player))
            start = 0;
        if (Math.Abs(start - state.Foretold) <= Tolerance || (start > 0 && RowFor(player) is null))
            return false;

        if (state.Foretold == 0)
            state.NextStart = Server.Dice.Next(byte.MaxValue);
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

    protected override void Listen()
    {
        OnLogic<ProtoZombieWaveStateRequest>(HearOfNight);
        OnLogic<ProtoZombieWaveStartRequest>((player, _) => Start(player));
        OnLogic<ProtoZombieWaveAttackBuildRequest>(Strike);
        OnLogic<ProtoZombieWaveEndRequest>(End);
        OnLogic<ProtoZombieWaveBuildingInfoRequest>(PutOut);
        On<Built>(built => Rest(built.Player));
        On<Rearranged>(change => Rest(change.Player));
        On<HomeShown>(shown => Notice(shown.Owner));

        // wave:ROW[:SECONDS AGO]
        OnWord("wave", (player, words) =>
            SetOut(player, Row(words.Int(0)) ?? throw new GmException($"there is no wave {words[0]}"),
                Now - (long)(words.Count > 1 ? words.Seconds(1) * 1000 : 0)));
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
        state.PoorUntil += state.PoorUntil > 0 ? span : 0;
        state.NextTime -= state.NextTime > 0 ? span : 0;
        if (state.Wave is { monsterAppearTime: 0 } coming)
            coming.startTime -= span;
        if (state.Foretold == 0)
            return;

        state.Foretold -= span;
        state.NextTime = Math.Min(state.NextTime, state.Foretold);
        if (state.Foretold > Now || RowFor(player) is not { } row)
            return;

        state.NextTime = Now + Span(PauseRow);
        SetOut(player, row, state.Foretold);
    }

    /// <summary>False as long as the hour isn't known, and early and late in the day, since each client reckons it a little differently.</summary>
    bool IsDay(WaveState state)
    {
        var day = Span(DayRow);
        var sinceDusk = ((Now - state.Nightfall) % day + day) % day;
        return state.Nightfall > 0 && sinceDusk > day / 2 && sinceDusk < day - 2 * Evening;
    }

    void Tell(Player player)
    {
        var state = player.Get<WaveState>();
        player.Send(new ProtoZombieWaveStateResponse
        {
            state = state.Wave ?? (state.Foretold > 0 && RowFor(player) is { } next ? Begin(player, next, state.NextStart, state.Foretold) : new()),
        });
    }

    ProtoZombieWaveState Begin(Player player, CSVZombieWaveConfig row, int place, long time)
    {
        var starts = row.sStartPosition.Split(';');
        var start = ConfigText.ToV2(starts[place % starts.Length]);
        return new() { posX = start.X, posY = start.Y, startTime = time, LuxuryLevel = row.iConfigID, guest = HeraldOf(player, row) };
    }

    string Param(int row) => Server.Tables.CSVZombieWaveParam.Find(param => param.iZombieWaveParamID == row)?.sParamVal ?? "0";

    /// <summary>In milliseconds.</summary>
    long Span(int row) => Numbers.ToInt(Param(row)) * TimeSpan.MillisecondsPerMinute;

    CSVZombieWaveConfig? Row(int id) => Server.Tables.CSVZombieWaveConfig.Find(row => row.iConfigID == id);

    /// <summary>
    /// The wave that suits a player's home; null when it is worth none, or holds nothing that they would come for. Of several that suit it, the
    /// first is meant for who hasn't had any yet, and the second for his next nights, when somebody comes along. Later they take turns. Whoever
    /// comes only to a home as warm as this for the first time goes before all of them.
    /// </summary>
    CSVZombieWaveConfig? RowFor(Player player)
    {
        if (!DrawsThem(player))
            return null;

        var comfort = new HomePlot(Server.Tables, player.Get<HomeState>()).Comfort;
        var rows = Server.Tables.CSVZombieWaveConfig.FindAll(row => row.iLuxuryMin <= comfort && comfort <= row.iLuxuryMax);
        var state = player.Get<WaveState>();
        if (state.IsFirst || rows.Count < 2)
            return rows.FirstOrDefault();

        var turn = Math.Max(0, state.Nights - Param(GuestsRow).Split(';').Length);
        return rows.Skip(1).FirstOrDefault(row => row.iLuxuryMin > state.WarmestYet) ?? rows[1 + turn % (rows.Count - 1)];
    }

    int MostHitPoints(ProtoHomeBuilding building) => Server.Tables.Building(building.buildId)?.iMaxHP ?? 0;

    bool IsTarget(CSVHomeBuildModel model) => Param(TargetsRow).Split(';').Select(Numbers.ToInt).Contains(model.iBuildID);

    static bool IsFence(CSVHomeBuildModel model) => model.iFunctionType == (int)BuildingFunction.Fence;

    bool DrawsThem(Player player) =>
        player.Get<HomeState>().Buildings.Exists(building => Server.Tables.Building(building.buildId) is { } model && IsTarget(model));

    bool HasHadEnough(ProtoZombieWaveState wave) => !(wave.costLuxury < Row(wave.LuxuryLevel)?.iDestroyLimit);

    /// <summary>A wave is about to set out, or to arrive, or stands outside while the player is away.</summary>
    bool IsNear(WaveState state) => state.Wave is { } wave
        ? wave.monsterAppearTime == 0 && !IsOverdue(wave) && Now + AfterVisit + Tolerance >= wave.startTime + Span(MarchRow)
        : state.NextTime > 0 && Now + AfterVisit >= state.NextTime;

    /// <summary>The player has stayed away, or held out, for so long that it is reckoned what a wave has done.</summary>
    bool IsOverdue(ProtoZombieWaveState wave) => Now + Tolerance >= (wave.monsterAppearTime > 0
        ? wave.monsterAppearTime + Span(StayRow)
        : wave.startTime + Span(MarchRow) + Span(StartRow));

    Field? HomeOf(Player player) => Field.Of(Server, player) is { Map.iMapID: WorldEntry.HomeMap } home ? home : null;

    /// <summary>
    /// The very first wave comes in the first night once the home is worth it: its way is long enough to make ready. The first of a larger
    /// kind comes that night, too, if enough of it is left, or takes the place of who is on his way.
    /// </summary>
    void Notice(Player player)
    {
        if (RowFor(player) is not { } row)
            return;

        var state = player.Get<WaveState>();
        if (state.NextTime == 0)
        {
            state.IsFirst = true;
            state.NextTime = Now;
        }
        else if (row.iLuxuryMin > state.WarmestYet && !state.IsFirst)
        {
            Promise(player, state, row);
        }
    }

    void Promise(Player player, WaveState state, CSVZombieWaveConfig row)
    {
        if (state.Wave is { monsterAppearTime: 0 } coming)
        {
            state.WarmestYet = row.iLuxuryMin;
            coming.LuxuryLevel = row.iConfigID;
            coming.guest = HeraldOf(player, row);
            Tell(player);
        }
        else if (state.Wave is null)
        {
            state.IsPromised = true;
            var soon = Now + Span(QuietRow);
            state.NextTime = Math.Min(state.NextTime, ByNight(state, soon + Dusk) > soon + Dusk ? Now : soon);
        }
    }

    /// <summary>None that isn't due yet sets out while a player still builds, unless they would miss the night.</summary>
    void Rest(Player player)
    {
        Notice(player);
        var state = player.Get<WaveState>();
        var next = state.NextTime;
        var rested = Now + Span(QuietRow);
        if (next > Now && next < rested && (ByNight(state, rested) == rested || ByNight(state, next) > next))
            state.NextTime = rested;
    }

    /// <summary>
    /// A guest would neither see the late nor be seen by them, so they don't come before he has gone. Nor do they call him away to his own home.
    /// </summary>
    void PutOff(Player player)
    {
        var state = player.Get<WaveState>();
        var isOnItsWay = state.Wave is not null || state.Foretold > 0;
        state.Wave = null;
        state.Foretold = 0;
        state.NextTime = Now + AfterVisit;
        if (isOnItsWay)
            Tell(player);
        if (!state.IsPutOff)
            Server.Feature<HomeCompany>().Remark(player, "txt_server_wave_put_off");
        state.IsPutOff = true;
    }

    void SetOut(Player player, CSVZombieWaveConfig row, long time)
    {
        var state = player.Get<WaveState>();
        state.IsPutOff = false;
        state.WarmestYet = Math.Max(state.WarmestYet, row.iLuxuryMin);
        state.Wave = Begin(player, row, state.Foretold > 0 ? state.NextStart : Server.Dice.Next(byte.MaxValue), time);
        state.Foretold = 0;
        Tell(player);
    }

    /// <summary>Those who are on their way run when their host waits for them in the dusk and asks them in.</summary>
    bool AreCalled(Player player)
    {
        var state = player.Get<WaveState>();
        var day = Span(DayRow);
        if (state is not { Wave: { monsterAppearTime: 0 } wave, Nightfall: > 0 } || Now < wave.startTime
            || Now + Tolerance + CallTime >= wave.startTime + Span(MarchRow) || HomeOf(player) is null
            || ((Now + Evening - state.Nightfall) % day + day) % day > Evening + Span(DarkRow))
            return false;

        wave.startTime = Now + CallTime - Span(MarchRow);
        Tell(player);
        return true;
    }

    void Start(Player player)
    {
        if (AreCalled(player))
            return;

        if (player.Get<WaveState>().Wave is not { monsterAppearTime: 0 } wave || Now + Tolerance < wave.startTime + Span(MarchRow)
            || HomeOf(player) is not { } home)
        {
            player.Tell("txt_server_not_yet");
            return;
        }

        if (!DrawsThem(player))
        {
            PassBy(player);
            return;
        }

        if (Server.Feature<HomeCompany>().HasCompany(player))
        {
            PutOff(player);
            return;
        }

        wave.monsterAppearTime = Now;
        player.Get<WaveState>().IsPoor = Now < player.Get<WaveState>().PoorUntil;
        var answer = new ProtoZombieWaveStartResponse();
        var maker = new UnitMaker(Server, player);
        var row = Row(wave.LuxuryLevel);
        var arms = ArmsOf(player);
        var followers = arms + (IsForNewHosts(row) ? 0 : 1);
        var joiners = (arms + StepsToJoin - 1) / StepsToJoin;
        foreach (var kind in KindsFor(player, row, arms).Where(kind => !IsTooMany(kind)).Concat(SeekersOf(player)))
        {
            if (maker.Monster(0, kind, null, ComesLast(kind) ? VigourFor(player, kind) : 0) is not { } walker)
                continue;

            walker.resType = UnitKind.WaveZombie;
            answer.res.Add(home.Add(walker));
        }

        player.Send(answer);
        Server.Feature<Beds>().Alarm(player);

        bool IsTooMany(int kind) => WaitOf(kind) switch
        {
            0 => false,
            _ when HasWish(kind) => false,
            < 0 => joiners-- <= 0,
            _ => followers-- <= 0,
        };
    }

    /// <summary>One for each of the late.</summary>
    static IEnumerable<int> KindsIn(CSVZombieWaveConfig? row) => (row?.sMonsters ?? "").Split(';')
        .Select(static text => ConfigText.ToIITuple(text, '#')).SelectMany(static kind => Enumerable.Repeat(kind.Item1, kind.Item2));

    /// <summary>
    /// Who comes along on one of a host's first nights, so that none is like the one before, and how many of them; nobody later on.
    /// </summary>
    (int Kind, int Count) GuestsOf(Player player) =>
        Param(GuestsRow).Split(';').ElementAtOrDefault(player.Get<WaveState>().Nights - 1) is { } guests
            ? ConfigText.ToIITuple(guests, '#')
            : default;

    /// <summary>The kind of whom a host hears beforehand: who comes along, or who leads the others on a later night; 0 for nobody.</summary>
    int HeraldOf(Player player, CSVZombieWaveConfig row) => GuestsOf(player) is { Kind: > 0 and var guest } ? guest
        : KindsFor(player, row, 0).Take(1).Intersect(Kinds(HeraldsRow)).FirstOrDefault();

    List<int> Kinds(int row) => [.. Param(row).Split(';').Select(Numbers.ToInt)];

    /// <summary>
    /// Guests take the places of the last who would come at once and for nothing particular. A strong host has sturdier ones to deal with on the
    /// first night, and later one whose clothes let him hardly feel the others.
    /// </summary>
    List<int> KindsFor(Player player, CSVZombieWaveConfig? row, int arms)
    {
        var kinds = KindsIn(row).ToList();
        var (guest, left) = GuestsOf(player);
        for (var i = kinds.Count - 1; i >= 0 && left > 0; i--)
        {
            if (Server.Tables.Monster(kinds[i])?.iListClanDamage is not [0, _, _])
                continue;

            kinds[i] = guest;
            left--;
        }

        var isFirst = player.Get<WaveState>().Nights == 0;
        var level = player.Get<RoleState>().Level;
        if (isFirst)
            Replace(SturdyRow, arms + Math.Max(0, level - Newcomer));
        else
            Replace(ClothesRow, ClothesOf(player));
        var company = TeamOf(player).Count;
        if (!isFirst && (company > 0 || kinds.Intersect(Kinds(LastRow)).Any()))
            Replace(GrownRow, level + company);
        if (!isFirst && Fighters.WeaponOf(Server.Tables, player) is { IsGun: true })
            Replace(GunsRow, level);

        // Somebody else comes last each night.
        List<List<int>> turns = [Kinds(LastRow), Kinds(StrangersRow)];
        return kinds.ConvertAll(
            kind => turns.Find(turn => turn.Contains(kind)) is { } turn ? turn[player.Get<WaveState>().Nights % turn.Count] : kind);

        void Replace(int row, int strength)
        {
            foreach (var (usual, sturdy, least) in Param(row).Split(';').Select(static text => ConfigText.ToIIITuple(text, '#')))
                kinds = kinds.ConvertAll(kind => kind == usual && strength >= least ? sturdy : kind);
        }
    }

    /// <summary>The companions at the player's side, by their rows.</summary>
    public static List<int> TeamOf(Player player) =>
        player.Get<Roster>().Heroes.FindAll(static hero => hero.State == HeroState.HERO_TEAM).ConvertAll(static hero => hero.Id);

    /// <summary>Those who come for a companion at the player's side, whom they have known. On the first night nobody does.</summary>
    IEnumerable<int> SeekersOf(Player player)
    {
        if (player.Get<WaveState>().Nights == 0)
            return [];

        var team = TeamOf(player);
        return Param(SeekersRow).Split(';').Select(static text => ConfigText.ToIITuple(text, '#')).Where(seeker => team.Contains(seeker.Item2))
            .Select(static seeker => seeker.Item1);
    }

    bool ComesLast(int kind) => Kinds(LastRow).Contains(kind) || Kinds(StrangersRow).Contains(kind);

    /// <summary>
    /// The hit points of who comes last: he is to be reckoned with, whatever his host strikes or shoots with. On the first night his kind's usual
    /// ones have to do.
    /// </summary>
    int VigourFor(Player player, int kind) => player.Get<WaveState>().Nights > 0 && Server.Tables.Monster(kind) is { } row
        ? Fighters.Vigour(Server, player, row, Numbers.ToInt(Param(VigourRow)))
        : 0;

    /// <summary>More than 0 for who lets the others go first, less for who joins them against an armed host.</summary>
    int WaitOf(int kind) => Server.Tables.Monster(kind)?.iListClanDamage is [var wait, ..] ? wait : 0;

    /// <summary>Who wants one thing comes whoever lives there.</summary>
    bool HasWish(int kind) => Server.Tables.Monster(kind)?.iListClanDamage is [_, _, _, _, ..];

    /// <summary>One more follows the others to who has met them before.</summary>
    bool IsForNewHosts(CSVZombieWaveConfig? row) => Server.Tables.CSVZombieWaveConfig.Find(other => other.iLuxuryMin == row?.iLuxuryMin) == row;

    /// <summary>How many follow the others to a player, by the clothes that he wears and the best weapon that he has on him.</summary>
    int ArmsOf(Player player)
    {
        var weapon = WeaponsOf(player).Select(static weapon => weapon.iDamage).DefaultIfEmpty().Max();
        var clothes = ClothesOf(player);
        var arms = Math.Min(2 * weapon, BareArms + 2 * clothes) + clothes;
        return Param(ArmsRow).Split(';').Select(Numbers.ToInt).Count(step => step > 0 && arms >= step);
    }

    IEnumerable<CSVWeapon> WeaponsOf(Player player)
    {
        var own = player.Get<Belongings>();
        return own.Worn.Values.Concat(own.Belt).Concat(own.Pocket).Concat(own.ExtraBag)
            .Select(item => Server.Tables.Weapon(item.itemId)).OfType<CSVWeapon>();
    }

    int ClothesOf(Player player) => player.Get<Belongings>().Worn.Values.Sum(item => Server.Tables.Equipment(item.itemId)?.iArmor ?? 0);

    /// <summary>What one of them carries. Who was here a short while ago has only what he found on the way.</summary>
    public static IEnumerable<int> DropsOf(Player player, CSVMonsterGenerator late) =>
        player.Get<WaveState>().IsPoor ? late.iListDropId.TakeLast(1) : late.iListDropId;

    /// <summary>
    /// The player has cleared away all that they set out for. Nobody comes, so nobody has lived through it, and the first are still to come.
    /// </summary>
    void PassBy(Player player)
    {
        Clear(player.Get<WaveState>());
        player.Send(new ProtoZombieWaveEndResponse());
        player.Remark("txt_server_wave_passes_by");
        Server.SaveSoon();
    }

    /// <summary>After the very first visit a player needn't wait long to show what he has learned from it.</summary>
    void Clear(WaveState state)
    {
        var pause = Span(state.IsFirst ? NextNightRow : PauseRow);
        state.Wave = null;
        state.Foretold = 0;
        state.Beaten = [];
        state.Destroyed = [];
        state.TurnedAway = [];
        state.IsPromised = false;
        state.NextTime = state.NextTime == 0 ? 0 : ByNight(state, Now + pause);
        state.PoorUntil = state.IsFirst ? 0 : Now + Span(NextNightRow);
        state.QuietSince = Now;
    }

    /// <summary>A light that the player has put out stays so until they are gone, also when he leaves the game meanwhile.</summary>
    void PutOut(Player player, ProtoZombieWaveBuildingInfoRequest request)
    {
        if (player.Get<WaveState>().Wave is { monsterAppearTime: > 0 } wave && player.Get<HomeState>().Find(request.putOut) is not null
            && !wave.putOut.Contains(request.putOut))
            wave.putOut.Add(request.putOut);
        player.Send(FindDamage(player));
    }

    /// <summary>Each strikes no faster than his kind does, at what he has come for or at the walls and fences around it.</summary>
    void Strike(Player player, ProtoZombieWaveAttackBuildRequest request)
    {
        var state = player.Get<WaveState>();
        if (state.Wave is not { } wave || HasHadEnough(wave)
            || HomeOf(player)?.FindAlive(request.resId) is not { resType: UnitKind.WaveZombie } walker
            || Server.Tables.Monster(walker.resDataId)?.iListClanDamage is not [_, var pause, var skill, ..]
            || player.Get<HomeState>().Find(request.buildSrl) is not { } building
            || Server.Tables.Building(building.buildId) is not { } model || !(IsTarget(model) || HomeRules.IsWall(model) || IsFence(model)))
            return;

        var blow = Server.Feature<Blows>().Of(player, FighterKind.Unit, walker.resId, skill);
        blow.Report(Server, skill, pause);
        if (IsFence(model))
        {
            if (blow.Lands(building.buildSrl))
                Defences.WearOut(building, model);
            if (building.trapFunction is { hp: < 1 })
                state.Beaten[building.buildSrl] = model.iBuildID;
            Tell(building.trapFunction?.hp ?? model.iMaxHP);
            return;
        }

        Tell(blow.Lands(building.buildSrl) ? Beat(player, building, model, model.iDamgePerAttack)
            : model.iMaxHP - state.Damage.GetValueOrDefault(building.buildSrl));

        void Tell(int left) =>
            player.Send(new ProtoZombieWaveAttackBuildResponse { info = new() { buildSrl = building.buildSrl, curHp = left } });
    }

    /// <summary>
    /// Takes hit points from a building, and answers how many are left. The very first beat nothing to pieces that is dear to their host: he can
    /// mend it. They have had as much of it as if it were gone.
    /// </summary>
    int Beat(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model, int hitPoints)
    {
        var state = player.Get<WaveState>();
        var before = state.Damage.GetValueOrDefault(building.buildSrl);
        var lost = before + hitPoints;
        state.Beaten[building.buildSrl] = model.iBuildID;
        if (lost >= model.iMaxHP && (!state.IsFirst || HomeRules.IsWall(model)))
        {
            Destroy(player, building, model);
            return 0;
        }

        lost = Math.Min(lost, model.iMaxHP - 1);
        state.Damage[building.buildSrl] = lost;
        if (HomeRules.IsDown(model, model.iMaxHP - lost) && !HomeRules.IsDown(model, model.iMaxHP - before))
            state.Wave!.costLuxury += model.iLuxury;
        return model.iMaxHP - lost;
    }

    /// <summary>
    /// A wave takes only buildings. What lay on them and half of what they were made of goes into the player's bags or, without room there, comes by
    /// post, and what was done counts as taken out.
    /// </summary>
    void Destroy(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model)
    {
        var state = player.Get<WaveState>();
        var bench = building.MakingFunction;
        Server.Feature<Beds>().Rouse(player, building);
        player.Get<HomeState>().Buildings.Remove(building);
        state.Wave!.costLuxury += model.iLuxury;
        state.Damage.Remove(building.buildSrl);
        state.Beaten.Remove(building.buildSrl);
        state.Destroyed.Add(model.iBuildID);
        ProtoInventoryItem?[] stacks = [.. bench?.itemSource ?? [], .. bench?.itemProduction ?? [], bench?.itemFuel];
        var parts = HomeRules.ParseItems(model.sNeedItem).Where(static need => need.Count > 1)
            .Select(static need => new ProtoBaseItem { itemId = need.Id, itemCount = need.Count / 2 });
        List<ProtoBaseItem> saved = [.. Goods.Of(stacks.OfType<ProtoInventoryItem>()), .. parts];
        if (saved.Count > 0 && PostOffice.Give(Server, player, Server.Text("txt_server_wreck_title"), saved))
            player.News("txt_server_wreck", Server.NamesOf(saved));
        bench?.itemProduction.ForEach(pile => Server.Raise(new Produced(player, pile.itemId, pile.itemCount)));
        Server.SaveSoon();
    }

    /// <summary>
    /// A wave that hasn't come yet isn't over, whatever the client thinks: it is told the timetable anew. A host who lies dead reads how it went
    /// once he wakes up at home.
    /// </summary>
    void End(Player player, ProtoZombieWaveEndRequest request)
    {
        var state = player.Get<WaveState>();
        var isOverdue = state.Wave is { } known && IsOverdue(known);
        if (state.Wave is not { } wave || (wave.monsterAppearTime == 0 && !isOverdue))
        {
            player.Send(new ProtoZombieWaveEndResponse());
            Tell(player);
            return;
        }

        if (isOverdue)
            Reckon(player, wave, request.builds);
        var record = new PbAttackHomeInfo { destructionTime = Now, isVictory = state.Destroyed.Count == 0, attackType = RaidLog.Wave };
        record.drops.AddRange(Goods.Sum(state.Destroyed.Select(id => (id, 1))));
        record.otherPlayerdrops.AddRange(Goods.Sum(state.Beaten.Values.Select(id => (id, 1))));
        RaidLog.Write(player, new RaidRecord { Info = record, IsSeen = player.IsUp() });
        Field.On(Server, player, WorldEntry.HomeMap)?.SendWaveAway();
        if (player.IsUp() && !(record.isVictory && !isOverdue && !state.IsPoor && Thank(player, state.Nights)))
            player.Remark(!record.isVictory ? "txt_server_wave_took" : state.Beaten.Count > 0
                ? "txt_server_wave_beat"
                : "txt_server_wave_beaten_off");
        Clear(state);
        if (state.Nightfall > 0)
            player.Remark("txt_server_wave_again");
        state.IsFirst = false;
        state.Nights++;
        player.Send(new ProtoZombieWaveEndResponse { attackRecord = player.IsUp() ? record : null });
        if (!isOverdue && player.IsUp())
            Server.Raise(new WaveSurvived(player));
        Server.SaveSoon();
    }

    /// <summary>A host who has lost nothing finds something else at his gate each time: he wasn't the only one who lay awake.</summary>
    bool Thank(Player player, int nights)
    {
        var level = player.Get<RoleState>().Level;
        List<(int Item, int Count, int Level)> thanks = [.. Param(ThanksRow).Split(';').Select(static text => ConfigText.ToIIITuple(text, '#'))
            .Where(gift => gift.Item1 > 0 && gift.Item3 <= level).TakeLast(Gifts)];
        if (thanks.Count == 0)
            return false;

        var (item, count, _) = thanks[nights % thanks.Count];

        List<ProtoBaseItem> gift = [new() { itemId = item, itemCount = count }];
        PostOffice.Give(Server, player, Server.Text("txt_server_wave_thanks_title"), gift);
        player.Remark("txt_server_wave_thanks", Server.NamesOf(gift));
        return true;
    }

    /// <summary>
    /// Takes what the client reckons, as far as a wave could do it: its targets until it has enough. It beats down one fence, whose wreck stays
    /// as it does when somebody is there.
    /// </summary>
    void Reckon(Player player, ProtoZombieWaveState wave, List<long> serials)
    {
        var hasBrokenFence = false;
        foreach (var serial in serials)
        {
            if (player.Get<HomeState>().Find(serial) is not { } building || Server.Tables.Building(building.buildId) is not { } model)
                continue;

            if (IsFence(model) && !hasBrokenFence)
            {
                hasBrokenFence = true;
                (building.trapFunction ??= new()).hp = 0;
                player.Get<WaveState>().Beaten[serial] = model.iBuildID;
                Repairs.Tell(player, building);
            }
            else if (IsTarget(model) && !HasHadEnough(wave) && Beat(player, building, model, model.iMaxHP) == 0)
            {
                player.Send(new ProtoHomeEditBuildResponse { buildSrl = serial });
            }
        }

        TellDamage(player);
    }
}
