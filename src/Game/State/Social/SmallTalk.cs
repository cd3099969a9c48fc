using System.Globalization;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>
/// What people find to say to the player when he comes by: of what he has been through, of where he is, of who is with him. He hears what he hasn't
/// heard for longest, the most pressing first. The device remembers it.
/// </summary>
/// <param name="playerId">The player who hears it.</param>
public sealed class SmallTalk(long playerId)
{
    /// <summary>The numbers of their models.</summary>
    public const int Pearl = 201, FestivalTrader = 203;

    /// <summary>All who come for the player's bag speak alike.</summary>
    const int Stranger = 300;

    /// <summary>So many topics aren't taken up again at once.</summary>
    const int Fresh = 2;

    const string Night = "night", Morning = "morning", Call = "call", Fallen = "fallen";
    const char Gap = ' ', Line = ';', Reply = '|';

    /// <summary>Seconds after which somebody replies, and metres within which people are together.</summary>
    const double Beat = 4;
    const float Together = 9;

    /// <summary>Seconds for which a player has a short line still in his ear: longer than any fight, and half a night.</summary>
    const double InEar = 900;

    /// <summary>
    /// The part of his health below which people see that the player is hurt, and the hit points below which a dog keeps to its kennel.
    /// </summary>
    const float Hurt = 0.4f;
    const int DogUp = 2;

    /// <summary>Seconds for which a night is talked of, and the fall of somebody great, and for which nobody finds words.</summary>
    const int NightLasts = 1500, FallLasts = 7200, Silence = 60;

    /// <summary>Seconds by which two clocks may differ. What is still to come by more has happened in a save that is gone.</summary>
    const int Doubt = 10;

    readonly List<string> heard = [.. Settings.Current.GetText($"talk.{playerId}").Split(Gap, StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>What has happened lately, how, and at which second of the server's clock.</summary>
    readonly Dictionary<string, (string How, long Time)> news = new[] { Night, Morning, Call, Fallen }.ToDictionary(static what => what, what =>
        Settings.Current.GetText($"{what}.{playerId}").Split(Gap) is [var how, var time]
            && long.TryParse(time, CultureInfo.InvariantCulture, out var second)
            ? (how, second)
            : ("", 0));

    /// <summary>Of what the player has just been told. Not everybody need tell him.</summary>
    readonly Queue<string> told = new(new string[Fresh]);

    /// <summary>What has been said since the game began, and the game time at which it was said last.</summary>
    readonly Dictionary<string, double> calledOut = [];

    /// <summary>What is still to be said between two people, and when the next of them speaks.</summary>
    readonly Queue<(int Speaker, string Words)> rest = [];
    double nextWords;

    public static SmallTalk Current => NetData.Instance.SmallTalk ??= new(NetData.Instance.MainPlayerData?.PlayerId ?? 0);

    /// <summary>
    /// How the last night at home went: "kept", "beaten" until all is mended, "lost", or "missed" by the player; null for none that is still
    /// talked of.
    /// </summary>
    public string? LastNight => Recall(Night, NightLasts) switch
    {
        "beaten" when NetData.Instance.MyHomeData?.lBuilds.Exists(static building => building.IsBeaten) == false => "kept",
        var night => night,
    };

    /// <summary>Something has just been lived through after which nobody has a head for anything new.</summary>
    public bool IsQuiet => Recall(Fallen, Silence) is not null || Recall(Night, Silence) is not null;

    /// <summary>Nobody has called yet to hear how it went.</summary>
    public bool HasCallerToCome => LastNight is not null && Recall(Call, NightLasts) is not null;

    /// <summary>Lets somebody answer whoever turns to him. A guest hears first why nobody trades with him.</summary>
    public bool Answer(ICharacterUnit who) =>
        (NetData.Instance.MainPlayerData is { IsFriendHome: true } && Speak(who, "guest")) || Speak(who);

    /// <summary>Lets somebody say something. False when he has nothing to say.</summary>
    /// <param name="who">Somebody who speaks.</param>
    /// <param name="topic">What he speaks of; null for whatever there is.</param>
    public bool Speak(ICharacterUnit who, string? topic = null)
    {
        // Nobody interrupts two who are talking. They come to the point.
        if (rest.Count > 0 && topic is null)
        {
            nextWords = Time.Now;
            GoOn();
            return true;
        }

        var near = SceneUnitContainer.FriendPlayers.Where(other => other != who && other.Position.HorizonDistance(who.Position) < Together).ToList();
        var person = ModelOf(who);
        var isNew = topic is null && !Knows(person);
        var (chosen, line) = isNew && who is AIDriveFriendNpc { Property: MerchantNpcProperty { SpeakLine1: var first } }
            ? ("", Introduce(person, first))
            : Next(person, topic is null ? Topics(near) : [topic]);
        if (line.Length == 0 || (topic is not null && IsInEar(line)))
            return false;

        calledOut[line] = Time.Now;
        var other = near.Find(friend => chosen == $"with_{ModelOf(friend)}")?.Srl ?? who.Srl;
        var words = line.Split(Reply);
        rest.Clear();
        for (var i = 0; i < words.Length; i++)
            rest.Enqueue((i % 2 == 0 ? who.Srl : other, words[i]));
        nextWords = Time.Now;
        GoOn();
        return true;
    }

    /// <summary>What somebody says over his counter: who he is, and something new to whoever knows that.</summary>
    /// <param name="person">The number of his model.</param>
    /// <param name="introduction">His first words.</param>
    public string Greet(int person, string introduction) =>
        Knows(person) && Next(person, Topics([])) is { Line: { Length: > 0 } line } ? line : Introduce(person, introduction);

    /// <summary>Of several short lines the one that was called out longest ago.</summary>
    /// <param name="lines">One after the other, with ";" between them.</param>
    /// <param name="mustSpeak">False to say nothing rather than what the player has still in his ear.</param>
    public string? CallOut(string lines, bool mustSpeak)
    {
        var all = lines.Split(Line, StringSplitOptions.RemoveEmptyEntries);
        var first = (int)Math.Ceiling(Time.Now);
        var line = Enumerable.Range(first, all.Length).Select(number => all[number % all.Length])
            .MinBy(words => calledOut.GetValueOrDefault(words, double.NegativeInfinity));
        if (line is null || (!mustSpeak && IsInEar(line)))
            return null;

        calledOut[line] = Time.Now;
        return line;
    }

    /// <summary>Whoever was spoken to replies when it is time.</summary>
    public void GoOn()
    {
        if (Time.Now < nextWords || !rest.TryDequeue(out var next))
            return;

        nextWords = Time.Now + Beat;
        if (SceneUnitContainer.GetUnit(next.Speaker) is not null)
            Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(next.Speaker, next.Words));
    }

    /// <summary>Nobody replies once there is a fight.</summary>
    public void BreakOff() => rest.Clear();

    /// <summary>Somebody has told the player who he is.</summary>
    /// <param name="person">The number of his model.</param>
    public bool Knows(int person) => heard.Contains($"{person}_");

    /// <summary>The late have been at the player's home, and are gone. He may hear again of a night that he was there for.</summary>
    /// <param name="visit">How it went.</param>
    /// <param name="isMissed">The player was away, or lay dead.</param>
    public void NoteNight(PbAttackHomeInfo visit, bool isMissed)
    {
        if (isMissed && news[Night].Time == visit.destructionTime / 1000)
            return;

        Note(Night, isMissed ? "missed" : !visit.isVictory ? "lost" : visit.otherPlayerdrops.Count > 0 ? "beaten" : "kept", visit.destructionTime);
        Note(Morning, isMissed ? "" : "due", visit.destructionTime);
        Note(Call, "due", visit.destructionTime);
    }

    /// <summary>Day breaks. Answers how the night went, once after each that the late have come in.</summary>
    public string? TakeMorning()
    {
        var isFirst = Recall(Morning, NightLasts) is not null;
        Note(Morning, "", 0);
        return isFirst ? LastNight : null;
    }

    /// <summary>One of the great has fallen.</summary>
    public void NoteFall(int kind) => Note(Fallen, $"{kind}", NetData.Instance.ServerNow);

    /// <summary>Somebody has called to hear how the night went.</summary>
    public void OnCalled() => Note(Call, "", 0);

    /// <summary>The same person can stand in several places, but has one model; 0 for somebody who doesn't speak.</summary>
    public static int ModelOf(ICharacterUnit who) => who switch
    {
        HeroComponent { Property.Data: { } row } => row.iConfigID,
        HeroAtBench { Property.Data: { } row } => row.iConfigID,
        AIDriveFriendNpc { Property.CsvGenerator: { } row } => row.iConfigID,
        AIDrivePlayer => Stranger,
        _ => 0,
    };

    bool IsInEar(string line) => calledOut.TryGetValue(line, out var last) && Time.Now < last + InEar;

    string Introduce(int person, string words)
    {
        Remember($"{person}_");
        return words;
    }

    /// <summary>Of what somebody speaks, and what he says; empty when he has nothing to say.</summary>
    (string Topic, string Line) Next(int person, IEnumerable<string> topics)
    {
        var age = int.MaxValue;
        (string Topic, string Line) best = ("", "");
        var mark = "";
        foreach (var topic in topics)
        {
            var key = $"txt_talk_{person}_{topic}";
            var lines = LocalData.Instance.HasString(key) ? LocalData.Instance.GetString(key).Split(Line) : [];
            for (var i = 0; i < lines.Length; i++)
            {
                // Better more of the same than what he has still in his ear.
                var last = heard.IndexOf($"{person}_{topic}.{i}") + heard.Count * (IsInEar(lines[i]) ? 2 : told.Contains(topic) ? 1 : 0);
                if (last >= age)
                    continue;

                age = last;
                best = (topic, lines[i]);
                mark = $"{person}_{topic}.{i}";
            }
        }

        if (mark.Length == 0)
            return best;

        Remember(mark);
        told.Enqueue(best.Topic);
        told.Dequeue();
        return best;
    }

    void Remember(string mark)
    {
        heard.Remove(mark);
        heard.Add(mark);
        Settings.Current.Set($"talk.{playerId}", string.Join(Gap, heard));
    }

    /// <summary>What there is to talk of, the most pressing first.</summary>
    IEnumerable<string> Topics(List<ICharacterUnit> near)
    {
        var data = NetData.Instance;
        if (data.MainPlayerData is not { } player)
            yield break;

        if (player.CurMapId == KnownIds.MapConfig.Ferry)
        {
            yield return data.GuideInfo?.IsCompleteGuide(KnownIds.GameGuide.PassengersRise) != true ? "ferry"
                : SceneUnitContainer.Mobs.Any(static mob => mob.IsAlive) ? "ferry_late" : "ferry_aground";
            yield break;
        }

        yield return "once";
        if (player.CurHP < Hurt * player.Attr.MaxHP)
            yield return "hurt";
        if (LastNight is { } night)
            yield return $"night_{night}";
        if (Recall(Fallen, FallLasts) is { } fallen)
            yield return $"fallen_{fallen}";
        if (data.MyHomeData?.lBuilds.Exists(static build => build is NetHomeBuildDogHouse { CurLife: < DogUp }) == true)
            yield return "dog";
        foreach (var other in near)
            yield return $"with_{ModelOf(other)}";
        if (player.IsHome)
            yield return HomeSceneContainer.Ground?.Cells.Any(static cell => cell.HasRoof) == true ? "roof" : "open";
        yield return $"map_{player.CurMapId}";
        yield return $"chapter_{data.NetAllDiaryData?.mCurrentChapterId}";
        yield return "any";
    }

    void Note(string what, string how, long time)
    {
        news[what] = (how, time / 1000);
        Settings.Current.Set($"{what}.{playerId}", string.Create(CultureInfo.InvariantCulture, $"{how}{Gap}{time / 1000}"));
    }

    string? Recall(string what, int seconds) =>
        news[what] is { How.Length: > 0 } told && NetData.Instance.ServerNow / 1000 - told.Time is > -Doubt and var age && age < seconds
            ? told.How
            : null;
}

partial class NetData
{
    /// <summary>Null until somebody has spoken to the player.</summary>
    [PlayersOwn]
    public SmallTalk? SmallTalk { get; set; }
}
