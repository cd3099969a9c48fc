using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Writes down what has happened to a home, protects one that has lost, and sets up its revenge.</summary>
sealed class RaidLog : Feature
{
    /// <summary>The kind of a record that isn't about a raid.</summary>
    public const long Wave = 1;

    const int Kept = 10;

    /// <summary>Another program may never say that it has shown a record. It isn't sent it for ever.</summary>
    const int MostSent = 5;

    // What a record says of revenge.
    const int Unavengeable = 1;
    const int Avengeable = 2;
    const int Avenging = 3;
    const int Avenged = 4;

    // The answers to a wish for it.
    const int Matched = 0;
    const int NoRevenge = 1;
    const int AlreadyMatched = 2;
    const int AlreadyAvenged = 3;
    const int NoRecord = 4;

    /// <summary>Whose game has yet to ask for his home, and is told there what he hasn't read.</summary>
    readonly HashSet<long> onTheirWay = [];

    long Now => Server.Clock.Now;

    public static void Write(Player owner, RaidRecord record)
    {
        var records = owner.Get<RaidState>().Records;
        records.Add(record);
        records.RemoveRange(0, Math.Max(0, records.Count - Kept));
    }

    /// <summary>A neighbour keeps what he has stolen in his boxes, until revenge fetches all of it.</summary>
    public static List<ProtoBaseItem> Owed(Player player, Player raider) =>
        raider.IsNeighbour ? Of(player, raider.Id).FirstOrDefault(record => record.Info.revengeState == Avenging)?.Info.drops ?? [] : [];

    public static void Avenge(Player player, Player raider)
    {
        foreach (var record in Of(player, raider.Id).Where(record => record.Info.revengeState == Avenging))
            record.Info.revengeState = Avenged;
    }

    /// <summary>
    /// The player's game has shown him what happened at these times. Until it says so he may have been busy, and left: then he is shown it when he
    /// comes back.
    /// </summary>
    public static void NoteSeen(Player player, List<long> times)
    {
        foreach (var record in player.Get<RaidState>().Records)
            record.IsSeen |= times.Contains(record.Info.destructionTime);
    }

    /// <summary>Tells an owner how a raid has ended.</summary>
    /// <param name="owner">The player whose home it is.</param>
    /// <param name="raider">Null when he is no longer known.</param>
    /// <param name="info">The winner, and what each lost.</param>
    /// <param name="homeless">What is the owner's and found no room in his boxes.</param>
    /// <param name="isRevenge">Revenge can't be avenged.</param>
    /// <param name="isCaught">The raider died or was beaten off.</param>
    public void Close(Player owner, Player? raider, PbAttackHomeInfo info, List<ProtoBaseItem> homeless, bool isRevenge, bool isCaught)
    {
        info.destructionTime = Now;
        info.otherPlayerInfo = raider is null ? null : Cages.Likeness(raider);
        info.revengeState = info.isVictory || isRevenge || raider is null ? Unavengeable : Avengeable;
        if (!info.isVictory)
            Protect(owner.Get<RaidState>());
        if (owner.IsNeighbour)
            return;

        var prisonEnd = isCaught && raider is not null ? Server.Feature<Cages>().LockUp(owner, raider) : 0;
        var record = new RaidRecord { Info = info, PrisonEnd = prisonEnd };
        Write(owner, record);
        var letter = Server.Text(info.isVictory ? "txt_server_raid_held" : "txt_server_raid_lost", raider?.Name ?? "");
        PostOffice.Deliver(Server, owner, Server.Text("txt_server_raid_title"), letter, [.. homeless]);
        ShowAtOnce(owner, record);
        if (info.isVictory)
            Server.Raise(new Defended(owner));
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        onTheirWay.Add(player.Id);
        FillLog(player);
    }

    /// <summary>Whoever lay on the ground when the last of a wave fell reads how it went as soon as he is on his feet.</summary>
    protected internal override void OnSecond(Player player)
    {
        if (!player.IsUp() || onTheirWay.Contains(player.Id))
            return;

        foreach (var record in player.Get<RaidState>().Records)
        {
            if (record is { IsSeen: false, Sent: 0, Info.attackType: Wave })
                ShowAtOnce(player, record);
        }
    }

    protected override void Listen()
    {
        On<HomeShown>(Show);
        On<Died>(death => onTheirWay.Add(death.Player.Id));
        OnLogic<HomeRevengeRequest>((player, request) => player.Send(Match(player, request)));
    }

    /// <summary>
    /// Lays the record before an owner who is at home; anybody else sees it when he comes back. The message is also the end of a wave, so
    /// it waits while one is on its way.
    /// </summary>
    void ShowAtOnce(Player owner, RaidRecord record)
    {
        if (!owner.IsPlaying || owner.Get<LocationState>().Entered != WorldEntry.HomeMap || owner.Get<WaveState>().Wave is not null)
            return;

        FillLog(owner);
        record.Sent++;
        owner.Send(new ProtoZombieWaveEndResponse { attackRecord = record.Info });
    }

    /// <summary>The newest first.</summary>
    static IEnumerable<RaidRecord> Of(Player player, long raiderId) =>
        Enumerable.Reverse(player.Get<RaidState>().Records).Where(record => record.Info.otherPlayerInfo?.playerId == raiderId);

    /// <summary>The more often a home has lost within a day, the longer it is left in peace.</summary>
    void Protect(RaidState state)
    {
        state.Losses.RemoveAll(time => time < Now - TimeSpan.MillisecondsPerDay);
        state.Losses.Add(Now);
        var steps = (Server.Tables.CSVRobHomeSetting.FirstOrDefault()?.sProtectTime ?? "").Split(';')
            .Select(step => ConfigText.ToIITuple(step));
        var (_, seconds) = steps.LastOrDefault(step => step.Item1 <= state.Losses.Count);
        state.ProtectedUntil = Now + seconds * 1000L;
    }

    void Show(HomeShown shown)
    {
        var state = shown.Owner.Get<RaidState>();
        onTheirWay.Remove(shown.Owner.Id);
        FillLog(shown.Owner);
        shown.Answer.protectEndTime = state.ProtectedUntil > Now ? state.ProtectedUntil : 0;
        foreach (var record in state.Records.Where(static record => !record.IsSeen && record.Sent < MostSent))
        {
            record.Sent++;
            shown.Answer.attackRecordList.Add(record.Info);
        }
    }

    /// <summary>Brings the times of the records up to now, and lays them into the raid log.</summary>
    void FillLog(Player owner)
    {
        var records = owner.Get<RaidState>().Records;
        foreach (var record in records)
        {
            record.Info.cdTime = SecondsUntil(record.PrisonEnd);
            record.Info.cdMatchTime = SecondsUntil(record.RevengeEnd);
        }
        foreach (var log in owner.Get<HomeState>().Buildings.Select(building => building.recorderFunction)
            .OfType<ProtoHomeRecorderFunction>())
        {
            log.attackRecordList.Clear();
            log.attackRecordList.AddRange(records.Select(record => record.Info));
        }
    }

    int SecondsUntil(long time) => (int)Math.Max(0, (time - Now) / 1000);

    /// <summary>There is one revenge at a time: who has changed his mind may come back to the earlier one.</summary>
    HomeRevengeResponse Match(Player player, HomeRevengeRequest request)
    {
        var records = Of(player, request.otherPlayerId).ToList();
        var record = records.Find(known => known.Info.revengeState == Avengeable) ?? records.FirstOrDefault();
        var answer = new HomeRevengeResponse { buildSrl = request.buildSrl };
        answer.matchState = record?.Info.revengeState switch
        {
            _ when player.Get<HomeState>().Find(request.buildSrl)?.recorderFunction is null => NoRevenge,
            null => NoRecord,
            Avengeable => Matched,
            Avenging => AlreadyMatched,
            Avenged => AlreadyAvenged,
            _ => NoRevenge,
        };
        if (answer.matchState != Matched)
            return answer;
        if (Server.Players.Find(request.otherPlayerId) is not { } raider)
            return new HomeRevengeResponse { buildSrl = request.buildSrl, matchState = NoRecord };
        if (Server.Feature<Clans>().AreMates(player, raider))
            return new HomeRevengeResponse { buildSrl = request.buildSrl, matchState = NoRevenge };

        foreach (var other in player.Get<RaidState>().Records.Where(other => other.Info.revengeState == Avenging && Now < other.RevengeEnd))
            other.Info.revengeState = Avengeable;
        record!.Info.revengeState = Avenging;
        record.RevengeEnd = Now + Server.Tables.Global("PlunderhomeEffectiveTime", 48) * TimeSpan.MillisecondsPerHour;
        answer.robberyPlyaer = Server.Feature<RaidOffers>().OfferRevenge(player, raider, record.RevengeEnd);
        return answer;
    }
}
