using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>
/// Sends the late to homes of some comfort, and keeps their timetable. The client leads them to the buildings and says when it
/// is over; we count their blows.
/// </summary>
sealed partial class Waves : Feature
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
    const int HelpRow = 26;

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

    /// <summary>The neighbours take turns with so many gifts, the last that suit their host's level.</summary>
    const int Gifts = 7;

    /// <summary>After so many nights nobody has to be told any more that the late come every night.</summary>
    const int Surprises = 2;

    /// <summary>So much better armed a host has to be for another one at his back.</summary>
    const int StepsToJoin = 3;

    /// <summary>Milliseconds before their arrival from which on no friend comes in.</summary>
    const long LastSteps = 2 * TimeSpan.MillisecondsPerMinute;

    /// <summary>Milliseconds that a host has at least between his sleep and their arrival.</summary>
    const long Waking = TimeSpan.MillisecondsPerMinute;

    long Now => Server.Clock.Now;

    /// <summary>The late are at a player's home, or wait there for him to come back.</summary>
    public bool AreAtHomeOf(Player player) => player.Get<WaveState>().Wave is { monsterAppearTime: > 0 and var arrival }
        && (Server.Feature<HomeCompany>().IsAtHome(player) || Now < arrival + Span(StayRow) + Tolerance);

    /// <summary>The late have set out for a player's home, or are there.</summary>
    public bool AreComingTo(Player player) => player.Get<WaveState>().Wave is { } wave && Now >= wave.startTime && !IsOverdue(wave);

    /// <summary>Seconds by which a player's sun is ahead of his device's clock; less than nothing before his first morning.</summary>
    public static int SunOf(Player player) => player.Get<WaveState>() is { Nightfall: > 0 } state ? state.SunAhead : NoMorningYet;

    /// <summary>They will be there in a moment: whoever goes in now is in their way.</summary>
    public bool AreNearHomeOf(Player player) => player.Get<WaveState>().Wave is { monsterAppearTime: 0 } wave
        && !IsOverdue(wave) && Now + LastSteps >= wave.startTime + Span(MarchRow);

    /// <summary>The late are at a player's home or near it, and he isn't: no friend gets past them.</summary>
    public bool KeepFriendsFrom(Player host) =>
        Server.Feature<HomeCompany>().HostOf(host) != host && (AreAtHomeOf(host) || AreNearHomeOf(host));

    /// <summary>The late have waited at a player's home for so long that they help themselves.</summary>
    public bool HaveHelpedThemselves(Player player) => player.Get<WaveState>().Wave is { monsterAppearTime: > 0 } wave && IsOverdue(wave);

    /// <summary>A friend can't come in while the late wait there for his host, who hears of it once a wave.</summary>
    public void TurnAway(Player friend, Player host)
    {
        friend.Tell("txt_server_visit_among_late", host.Name);
        if (!host.IsPlaying)
            host.Get<FriendState>().Callers.Add(friend.Name);
        else if (host.Get<WaveState>().TurnedAway.Add(friend.Name))
            host.Remark("txt_server_visitor_turned_away", friend.Name);
    }

    /// <summary>
    /// The very first set out anew if they have come while their host wasn't in the game: he shall meet them before he loses anything.
    /// </summary>
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var state = player.Get<WaveState>();
        snapshot.sunAhead = SunOf(player);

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
        CallFriends(player, state);
        if (IsAbout(state) && Server.Feature<HomeCompany>().IsOutWithCompany(player))
        {
            PutOff(player);
            return;
        }

        if (state is not { Wave: null, NextTime: > 0 } || Now < state.NextTime)
            return;

        var start = NextStart(state, Now);
        state.TurnedBack = 0;
        if (start > Now && !state.IsFirst)
        {
            state.NextTime = start;
            return;
        }

        state.NextTime = Now + Span(PauseRow);
        if (RowFor(player) is { } row)
            SetOut(player, row, start);
    }

    protected override void Listen()
    {
        OnLogic<ProtoZombieWaveStateRequest>(HearOfNight);
        OnLogic<ProtoZombieWaveStartRequest>((player, _) => Start(player));
        OnLogic<ProtoZombieWaveAttackBuildRequest>(Strike);
        OnLogic<ProtoZombieWaveEndRequest>(End);
        OnLogic<ProtoZombieWaveBuildingInfoRequest>(Look);
        On<Built>(built => Rest(built.Player));
        On<Rearranged>(change => Rest(change.Player));
        On<HomeShown>(shown => Notice(shown.Owner));
        On<Killed>(Excuse);

        // wave:ROW[:SECONDS AGO]
        OnWord("wave", (player, words) =>
            SetOut(player, Row(words.Int(0)) ?? throw new GmException($"there is no wave {words[0]}"),
                Now - (long)(words.Count > 1 ? words.Seconds(1) * 1000 : 0)));
    }

    void Tell(Player player)
    {
        var state = player.Get<WaveState>();
        var wave = state.Wave ?? (state.Foretold > 0 && RowFor(player) is { } next ? Begin(player, next, state.NextStart, state.Foretold) : new());
        wave.poorUntil = state.PoorUntil;
        player.Send(new ProtoZombieWaveStateResponse { state = wave });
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

    bool DrawsThem(Player player) =>
        player.Get<HomeState>().Buildings.Exists(building => Server.Tables.Building(building.buildId) is { } model && IsTarget(model));

    /// <summary>A wave is about to set out, or on its way, or stands outside while the player is away.</summary>
    bool IsAbout(WaveState state) => state.Wave is { } wave
        ? wave.monsterAppearTime == 0 && !IsOverdue(wave)
        : state.NextTime > 0 && Now + AfterVisit >= state.NextTime;

    /// <summary>The player has stayed away, or held out, for so long that it is reckoned what a wave has done.</summary>
    bool IsOverdue(ProtoZombieWaveState wave) => Now + Tolerance >= (wave.monsterAppearTime > 0
        ? wave.monsterAppearTime + Span(StayRow)
        : wave.startTime + Span(MarchRow) + Span(StartRow));

    Field? HomeOf(Player player) => Field.Of(Server, player) is { Map.iMapID: WorldEntry.HomeMap } home ? home : null;

    /// <summary>
    /// The very first wave comes in the first night once the home is worth it: its way is long enough to make ready. The first of a larger
    /// kind comes that night, too, if enough of it is left and nobody has been there in it, or takes the place of who is on his way.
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
        else if (state.Wave is null && !KeepsQuiet(state))
        {
            state.IsPromised = true;
            var soon = Now + Span(QuietRow);
            state.NextTime = Math.Min(state.NextTime, ByNight(state, soon + Dusk) > soon + Dusk ? Now : soon);
        }
    }

    /// <summary>
    /// None that isn't due yet sets out while a player still builds, unless they would miss the night, or he has been told when they come.
    /// </summary>
    void Rest(Player player)
    {
        Notice(player);
        var state = player.Get<WaveState>();
        var next = state.NextTime;
        var rested = Now + Span(QuietRow);
        if (state.Foretold == 0 && next > Now && next < rested && (ByNight(state, rested) == rested || ByNight(state, next) > next))
            state.NextTime = rested;
    }

    /// <summary>Whoever has friends in the game needn't meet the late alone. They hear so as long as there is time to come.</summary>
    void CallFriends(Player host, WaveState state)
    {
        if (state is not { HaveFriendsHeard: false, Wave: { monsterAppearTime: 0 } coming } || Now < coming.startTime)
            return;

        state.HaveFriendsHeard = true;
        foreach (var friend in Server.Players.All)
        {
            if (friend is { IsPlaying: true, IsNeighbour: false } && Friendships.AreFriends(friend, host))
                Server.Feature<Remarks>().Say(
                    friend, "txt_server_late_call_on_friend", [host.Name], isTrue: () => IsMissed(friend, host), isTimeless: true);
        }
    }

    /// <summary>The late are still on their way to a player, and somebody hasn't come to stand by him yet.</summary>
    bool IsMissed(Player friend, Player host) =>
        host.Get<WaveState>().Wave is { monsterAppearTime: 0 } && Server.Feature<HomeCompany>().HostOf(friend) != host;

    /// <summary>The late don't call a guest away to his own home, nor on one whose host is out: nobody would see them.</summary>
    void PutOff(Player player)
    {
        var state = player.Get<WaveState>();
        var haveTurnedBack = state.Wave is not null;
        var isExpected = haveTurnedBack || state.Foretold > 0;
        if (state.TurnedBack == 0)
            state.TurnedBack = state.Wave?.startTime ?? state.NextTime;
        state.Wave = null;
        state.Foretold = 0;
        state.HaveFriendsHeard = false;
        state.NextTime = Now + AfterVisit;
        if (isExpected)
            Tell(player);
        TellOfCompany(player, state, haveTurnedBack);
    }

    void TellOfCompany(Player player, WaveState state, bool haveTurnedBack)
    {
        if (!state.IsPutOff || haveTurnedBack)
            player.Remark("txt_server_wave_put_off");
        state.IsPutOff = true;
    }

    /// <summary>Those who were put off come the way that they had announced: their host has built for it.</summary>
    void ChooseStart(WaveState state)
    {
        if (!state.IsPutOff)
            state.NextStart = Server.Dice.Next(byte.MaxValue);
        state.IsPutOff = false;
    }

    void SetOut(Player player, CSVZombieWaveConfig row, long time)
    {
        var state = player.Get<WaveState>();
        state.WarmestYet = Math.Max(state.WarmestYet, row.iLuxuryMin);
        if (state.Foretold == 0)
            ChooseStart(state);
        state.Wave = Begin(player, row, state.NextStart, time);
        state.Foretold = 0;
        state.TurnedBack = 0;
        Tell(player);
    }

    /// <summary>Those who are on their way run when their host waits for them in the dusk and asks them in.</summary>
    bool AreCalled(Player player)
    {
        var state = player.Get<WaveState>();
        SetOutAsForetold(player, state);
        if (state is not { Wave: { monsterAppearTime: 0 } wave, Nightfall: > 0 } || Now < wave.startTime
            || Now + Tolerance + CallTime >= wave.startTime + Span(MarchRow) || HomeOf(player) is null || !IsLate(state))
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

        wave.monsterAppearTime = Now;
        player.Get<WaveState>().IsPoor = Now < player.Get<WaveState>().PoorUntil;
        var answer = new ProtoZombieWaveStartResponse();
        var maker = new UnitMaker(Server, player);
        var row = Row(wave.LuxuryLevel);
        var arms = ArmsOf(player);
        List<Player> guests = [.. Server.Feature<HomeCompany>().GuestsOf(player)];
        var followers = arms + (IsForNewHosts(row) ? 0 : 1);
        var joiners = (arms + StepsToJoin - 1) / StepsToJoin;
        List<int> kinds = [.. KindsFor(player, row, arms).Where(kind => !IsTooMany(kind))];
        foreach (var kind in kinds.Concat(SeekersOf(player)).Concat(GuestsShare(player, kinds)))
        {
            if (maker.Monster(0, kind, null, VigourFor(player, kind)) is not { } walker)
                continue;

            walker.resType = UnitKind.WaveZombie;
            answer.res.Add(home.Add(walker));
        }

        player.Send(answer);
        Server.Feature<Beds>().Alarm(player);
        guests.ForEach(guest => guest.Remark("txt_server_late_call_on_host", player.Name));

        bool IsTooMany(int kind) => WaitOf(kind) switch
        {
            0 => false,
            _ when HasWish(kind) => false,
            < 0 => joiners-- <= 0,
            _ => followers-- <= 0,
        };
    }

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
        state.Saved = [];
        state.TurnedAway = [];
        state.HaveFriendsHeard = false;
        state.IsPromised = false;
        state.Absent = [];
        state.NextTime = state.NextTime == 0 ? 0 : ByNight(state, Now + pause);
        state.PoorUntil = state.IsFirst ? 0 : Now + Span(NextNightRow);
        state.QuietSince = Now;
    }

    /// <summary>
    /// A light that the player has put out stays so until they are gone, also when he leaves the game meanwhile. How earlier visits went he has
    /// read by now.
    /// </summary>
    void Look(Player player, ProtoZombieWaveBuildingInfoRequest request)
    {
        RaidLog.NoteSeen(player, request.seen);
        if (player.Get<WaveState>().Wave is { monsterAppearTime: > 0 } wave && player.Get<HomeState>().Find(request.putOut) is not null
            && !wave.putOut.Contains(request.putOut))
            wave.putOut.Add(request.putOut);
        player.Send(FindDamage(player));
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
        RaidLog.Write(player, new RaidRecord { Info = record, Sent = player.IsUp() ? 1 : 0 });
        Field.On(Server, player, WorldEntry.HomeMap)?.SendWaveAway();
        if (player.IsUp() && !(record.isVictory && !isOverdue && !state.IsPoor && Thank(player, state.Nights)))
            player.Remark(!record.isVictory ? "txt_server_wave_took" : state.Beaten.Count > 0
                ? "txt_server_wave_beat"
                : state.IsPoor ? "txt_server_wave_beaten_soon" : "txt_server_wave_beaten_off");
        if (player.IsUp() && state.Saved.Count > 0)
            player.News("txt_server_wreck", Server.NamesOf(Goods.Sum(state.Saved.Select(static item => (item.itemId, item.itemCount)))));
        List<Player> guests = [.. Server.Feature<HomeCompany>().GuestsOf(player)];
        var news = !record.isVictory ? "txt_server_late_rob_host" : guests.Count > 1 ? "txt_server_late_leave_hosts" : "txt_server_late_leave_host";
        guests.ForEach(guest => guest.Remark(news, player.Name));
        Clear(state);
        state.IsFirst = false;
        state.Nights++;
        TellGaps(player);
        player.Send(new ProtoZombieWaveEndResponse { attackRecord = player.IsUp() ? record : null });
        if (!isOverdue && player.IsUp())
            Server.Raise(new WaveSurvived(player));
        if (state is { Nightfall: > 0, Nights: <= Surprises })
            player.News("txt_server_wave_again");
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
}
