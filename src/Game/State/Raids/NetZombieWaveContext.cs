using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using static Zell.Scene.HomeCell;

namespace Zell.GameData;

/// <summary>A wave that has reached the home: who of it still walks, what they go for, and the comfort that they have cost.</summary>
public sealed partial class NetZombieWaveContext(int lostLuxury)
{
    const int Sides = 4;
    const int MostTries = 999;

    /// <summary>Seconds of quiet after those who have come, and before the next: enough to dress a wound.</summary>
    const double Breath = 12;

    /// <summary>Whoever waits for longer than so many seconds belongs to the third lot.</summary>
    internal const int SecondWait = 60;
    const string Music = "wave";
    const string Knock = "Sound/callers";

    readonly List<ProtoMapResource> mlAppendSpawnMonsters = [];

    /// <summary>The buildings that one of the late has set out for.</summary>
    readonly List<long> mlOcuppiedBuild = [];

    /// <summary>What they have beaten down and spare.</summary>
    readonly List<long> leftAlone = [];

    /// <summary>What they have laid hands on, so that their host has been told of it.</summary>
    readonly HashSet<long> toldOf = [];

    readonly HashSet<long> mqSpawnedZombies = [];

    /// <summary>
    /// Those who stand at the edge of the plot until it is their turn, and the seconds for which they do at the most: who waits as long as
    /// another comes on with him.
    /// </summary>
    readonly Dictionary<long, int> followers = [];

    /// <summary>For how long those have waited of whom their host has heard. Whoever has left and comes back hears no more of them.</summary>
    readonly HashSet<int> heardOf = [];

    /// <summary>Those who have come for their host, and stay when the others have what they want.</summary>
    readonly List<long> hunters = [];
    int mLostLuxury = lostLuxury;
    bool mbEnded;

    /// <summary>When the last of those fell or left who weren't waiting.</summary>
    double quietSince;

    /// <summary>The one who comes last and by himself, and his kind; null for nobody, and when he has fallen or left.</summary>
    (long Id, int Kind)? last;

    /// <summary>What their host has put out so that nobody sees a light.</summary>
    readonly HashSet<long> putOut = [];

    /// <summary>The wave has destroyed as much as it came for.</summary>
    public bool IsEnd => State.ZWaveState?.Config is not { } wave || mLostLuxury >= wave.iDestroyLimit;

    /// <summary>All have fallen or left, though the server may still have to write it down.</summary>
    public bool IsOver => mbEnded;

    /// <summary>How many of them are still about.</summary>
    public int Walking => mqSpawnedZombies.Count;

    /// <summary>How many of those let the others go first, and come later.</summary>
    public int Waiting => followers.Count;

    /// <summary>Nobody is about but those who wait.</summary>
    public bool IsQuiet => Waiting > 0 && Walking == Waiting;

    /// <summary>Somebody has come for the light, and leaves if it goes out.</summary>
    public bool IsLightSought => last is { Id: var id } && !IsWaiting(id) && !IsDark;

    /// <summary>Their host has seen to it that nothing is lit any more.</summary>
    public bool IsDark { get; private set; }

    /// <summary>Nothing was lit when the last one came on, or they have beaten it out themselves: he has to look for the host.</summary>
    public bool IsUnlit => !hasSeenLight && !IsDark;

    /// <summary>Their host has read that the last one goes because it is dark.</summary>
    bool hasToldOfDark;

    /// <summary>Something was lit when the last one came on. Where nothing was, he knows all the same that somebody is in.</summary>
    bool hasSeenLight = true;

    /// <summary>Somebody is there who has come for their host.</summary>
    public bool HasHunters => hunters.Count > 0;

    /// <summary>Their host has struck one of them.</summary>
    public bool HasHostStruck { get; private set; }

    /// <summary>Nobody wakes into a fight: the late keep to the buildings while their host is weak, until he strikes one of them.</summary>
    public bool SparesHost => !HasHostStruck && mqSpawnedZombies.Count > 0 && State.MainPlayerData is { IsHome: true, CurWeakTime: > 0 };

    /// <summary>False when he has gone out, and when it has been reckoned how they fared without him.</summary>
    bool IsHostWithThem => !mbEnded && State.ZWaveContext == this && State is { ZWaveState: not null, MainPlayerData.IsHome: true };

    static bool IsAnythingLit => State.MyHomeData?.lBuilds.Exists(static build => build.IsLit) != false;

    static NetData State => NetData.Instance;

    /// <summary>Those who follow the others come round that corner of the plot from which their host is farther.</summary>
    int FollowersSide { get; set; }

    /// <summary>He who comes last stands opposite to them.</summary>
    int LastSide => (FollowersSide + Sides / 2) % Sides;

    static bool IsHostIndoors =>
        SceneUnitContainer.MainPlayer is { } host && HomeSceneContainer.Ground?.IsIndoors(host.Position) == true;

    static RandomSource Chance => World.Current.Random;

    /// <summary>Lets the timetable decide once more what is to be done.</summary>
    public void ContextCreate() => State.ZWaveState?.OnContextCreate();

    /// <summary>The home is built anew: nobody walks there yet, and no building is anybody's goal.</summary>
    public void ForgetScene()
    {
        mlAppendSpawnMonsters.Clear();
        mlOcuppiedBuild.Clear();
        leftAlone.Clear();
        mqSpawnedZombies.Clear();
        HasHostStruck = false;
        followers.Clear();
        hunters.Clear();
        last = null;
        IsDark = false;
        hasToldOfDark = false;
    }

    public void OnHostStrikes() => HasHostStruck = true;

    /// <summary>One of the late still lets others go first.</summary>
    public bool IsWaiting(long resId) => followers.ContainsKey(resId);

    /// <summary>Nobody is left of those who go before one of the late, and their host has had time to breathe.</summary>
    public bool IsTurnOf(long resId) => IsQuiet && Time.Now >= quietSince + Breath
        && followers.TryGetValue(resId, out var wait) && wait == followers.Values.Min();

    /// <summary>
    /// One of those who have let the others go first comes on, and with him who has waited for as long. Their host hears of it once.
    /// </summary>
    public void OnFollowerComesOn(long resId)
    {
        if (!followers.TryGetValue(resId, out var wait))
            return;

        var company = FollowersFor(wait);
        company.ForEach(follower => followers.Remove(follower));

        if (!IsHostWithThem)
            return;

        // What was dark may have been lit again by now. A fire that has burned down by itself deceives nobody.
        IsDark = putOut.Count > 0 && !IsAnythingLit;
        hasSeenLight = IsAnythingLit;
        RefreshKey();

        // Nobody comes for a host whom they spare. Where nothing is left for them either, they only turn round.
        if (SparesHost && (IsEnd || !IsAnythingLit))
            return;

        var isLast = last?.Id == resId;
        if (!isLast && !heardOf.Add(wait))
            return;

        var greeting = IsDark ? "dark" : IsAnythingLit ? "last" : "unlit";
        hasToldOfDark |= isLast && IsDark;
        Post(UIMsg.MsgCode.ShowTipMsg, isLast
            ? LocalData.Instance.GetString($"txt_wave_{greeting}_{last?.Kind}")
            : NightWords.Format(wait > SecondWait ? "txt_wave_third" : "txt_wave_others", TellWhere(company, SideOf(wait))), true);
        UISound.Play(isLast ? $"Sound/last{last?.Kind}" : Knock);
    }

    /// <summary>Their host puts out a lamp or a fire. When nothing is lit any more, nobody is in.</summary>
    public void PutOut(NetHomeBuild light)
    {
        putOut.Add(light.BuildSrl);
        NetworkManager.Instance.MapProxy?.ProtoZombieWaveBuildingInfoRequest(new() { putOut = light.BuildSrl });
        Show(light.BuildSrl, true);
        LookForLight();
        if (FindLight(SceneUnitContainer.MainPlayer?.Position ?? default) is not { } next)
            return;

        Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.Format("txt_wave_still_light", LocalData.Instance.ItemName(next.BuildID)));
        WyxGameService.messageBus.Post(new HomeZombieMsg(HomeZombieMsg.MsgCode.OnHomeBuildDestory, light.BuildSrl));
    }

    public void ResetLostLuxury(int value) => mLostLuxury = value;

    /// <summary>Notes somebody who was still walking when the player left.</summary>
    public void AppendSpawnMonster(ProtoMapResource resource) => mlAppendSpawnMonsters.Add(resource);

    public void ResumeMonsters()
    {
        // The server doesn't know yet that it is over, if the link was lost just then.
        mbEnded = false;

        // What their host has put out stays so while he is away, also from the game.
        putOut.UnionWith(State.ZWaveState?.PutOut ?? []);
        foreach (var light in putOut)
            Show(light, true);
        IsDark = putOut.Count > 0 && !IsAnythingLit;
        HasHostStruck |= State.FarmMapResource?.Stand?.foes.Exists(static foe => foe.isHunting) == true;
        SpwanHomeZombies(mlAppendSpawnMonsters);
        mlAppendSpawnMonsters.Clear();
        CheckEnded();
    }

    /// <summary>Shows how a building holds, and takes it away when it has fallen.</summary>
    public void ZombieWaveAttackBuild(ProtoZombieWaveBuildInfo info)
    {
        if (info.curHp > 0)
        {
            TakeBlow(info);
            LookForLight();
            return;
        }

        var building = State.HomeData?.GetBuilding<NetHomeBuild>(info.buildSrl);
        if (building is NetHomeBuildFence || (building is not null && NetHomeBuild.IsWall(building.ModelData)))
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString("txt_wave_is_through"), true);
        mlOcuppiedBuild.Remove(info.buildSrl);
        if (building is NetHomeBuildFence fence)
        {
            // What is left of it can be mended.
            fence.Wear(0);
            HomeSceneContainer.UpdateBuildState(info.buildSrl);
        }
        else
        {
            Lose(info.buildSrl);
            State.HomeData?.DelBuilding(info.buildSrl);
            HomeSceneContainer.DelBuild(info.buildSrl, growsBack: false);
        }

        LookForLight();
        TellFallen(info.buildSrl);
    }

    /// <summary>Notes and shows how much is left of a building.</summary>
    public static void Damage(ProtoZombieWaveBuildInfo info)
    {
        if (State.HomeData?.GetBuilding<NetHomeBuild>(info.buildSrl) is not { } building)
            return;

        var wasBeaten = building.IsBeaten;
        var price = building.Mending.FindAll(static need => need.Count > 0);
        (building as NetHomeBuildFence)?.Wear(info.curHp);
        building.Intact = (float)info.curHp / building.ModelData.iMaxHP;
        HomeSceneContainer.GetUnit<HomeUnit>(info.buildSrl)?.ShowDamage();
        HomeSceneContainer.UpdateBuildState(info.buildSrl);
        if (!wasBeaten || building.IsBeaten)
            return;

        var texts = LocalData.Instance;
        var key = price.Count > 0 ? "txt_mended_for" : "txt_mended";
        Post(UIMsg.MsgCode.ShowTipMsg, texts.Format(key, texts.ItemName(building.BuildID), texts.ListItems(price)));
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_Build);
        RefreshKey();
    }

    /// <summary>One of the late has fallen or walked off.</summary>
    public void OnHomeZombieDead(long resId)
    {
        mqSpawnedZombies.Remove(resId);
        followers.Remove(resId);
        hunters.Remove(resId);
        if (last?.Id == resId)
            last = null;
        CheckEnded();
        RefreshKey();
        if (mbEnded || !IsQuiet)
            return;

        quietSince = Time.Now;
        if (IsHostWithThem)
            Post(UIMsg.MsgCode.ShowTipMsg, TellQuiet(), true);
    }

    public void CheckEnded()
    {
        if (mbEnded || mqSpawnedZombies.Count > 0)
            return;

        mbEnded = true;
        NightWords.OnNightOver();
        foreach (var light in putOut)
            Show(light, false);
        putOut.Clear();
        SceneBGMPlayer.Instance.StopEventBGM(Music);
        NetworkManager.Instance.MapProxy?.ProtoZombieWaveEndRequest(new());
        SleepersSun.Current.AwaitDawn();
    }

    /// <summary>Reckons what the wave destroyed while nobody was there, and reports only that.</summary>
    public void SimulateEnd()
    {
        var fences = State.HomeData?.lBuilds.FindAll(build => build.ModelData.iFunctionType == NetHomeBuild.Functype_Fence) ?? [];
        var broken = fences.Count > 0 && fences.Count >= State.ZWaveState?.Config?.iTriggerDestroyNum
            ? fences[Chance.Range(0, fences.Count)]
            : null;
        mlOcuppiedBuild.Clear();
        for (var i = 0; i < MostTries && !IsEnd; i++)
        {
            var corner = Chance.Range(0, Sides);
            var from = FormatCellId(corner % 2 * (GroundMaxX - 1), corner / 2 * (GroundMaxZ - 1));
            if (FindTarget(from, mlOcuppiedBuild, out var serial) is null)
                continue;

            Lose(serial);
            mlOcuppiedBuild.Add(serial);
        }

        if (broken is not null && !mlOcuppiedBuild.Contains(broken.BuildSrl))
            mlOcuppiedBuild.Add(broken.BuildSrl);
        var report = new ProtoZombieWaveEndRequest();
        report.builds.AddRange(mlOcuppiedBuild);
        NetworkManager.Instance.MapProxy?.ProtoZombieWaveEndRequest(report);
    }

    /// <summary>Their host hears of the first blow at each thing. Those who have beaten one down that they spare turn to another.</summary>
    void TakeBlow(ProtoZombieWaveBuildInfo info)
    {
        if (State.HomeData?.GetBuilding<NetHomeBuild>(info.buildSrl) is not { } building)
            return;

        var wasDown = building.IsDown;
        Damage(info);
        if (toldOf.Add(info.buildSrl))
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.Format("txt_wave_beats", LocalData.Instance.ItemName(building.BuildID)));
        if (!building.IsDown || leftAlone.Contains(info.buildSrl))
            return;

        leftAlone.Add(info.buildSrl);
        if (!wasDown)
            Lose(info.buildSrl);
        TellFallen(info.buildSrl);
    }

    /// <summary>The nearest thing that is lit.</summary>
    /// <param name="place">From where.</param>
    /// <param name="isToTake">Only what they can take: nobody can carry a burning kiln.</param>
    static NetHomeBuild? FindLight(Vector3 place, bool isToTake = false) => State.MyHomeData?.lBuilds
        .Where(build => build.IsLit && (!isToTake || LocalData.Instance.ZWaveParam.lMonsterTarget.Contains(build.BuildID)))
        .MinBy(light => HomeSceneContainer.GetUnit<HomeUnit>(light.BuildSrl)?.Position.HorizonDistance(place) ?? float.MaxValue);

    /// <summary>
    /// Whoever has come for the light says what he thinks when there is none. If he or others have beaten it out he knows that somebody is in.
    /// </summary>
    void LookForLight()
    {
        var wasSought = IsLightSought;
        hasSeenLight &= IsAnythingLit || putOut.Count > 0;
        IsDark = hasSeenLight && !IsAnythingLit;
        hasToldOfDark &= IsDark;
        if (!wasSought || !IsDark)
            return;

        if (last is { Id: var id } && SceneUnitContainer.GetUnit(NetUnitMapping.GetUnitSrl(id)) is HomeZombie { HasJustBeenStruck: true })
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString("txt_wave_dark_struck"), true);
        else
            TellOfDark();
    }

    /// <summary>The last one goes because nothing is lit, which he says once.</summary>
    public void TellOfDark()
    {
        if (!hasToldOfDark)
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString($"txt_wave_dark_{last?.Kind}"), true);
        hasToldOfDark = true;
    }

    void TellFallen(long buildSrl)
    {
        if (IsEnd)
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString(HasHunters ? "txt_wave_others_stay" : "txt_wave_has_enough"));
        WyxGameService.messageBus.Post(IsEnd
            ? new HomeZombieMsg(HomeZombieMsg.MsgCode.ZombieWaveEnded)
            : new HomeZombieMsg(HomeZombieMsg.MsgCode.OnHomeBuildDestory, buildSrl));
    }

    /// <summary>
    /// Seconds after which those who follow the first come on, all together; 0 for who comes at once. Less than 0 for who comes from their side as
    /// soon as the host fights the first, or after so many seconds at the latest.
    /// </summary>
    static int DelayOf(ProtoMapResource zombie) =>
        LocalData.Instance.MonsterGenerator.GetValueOrDefault(zombie.resDataId)?.iListClanDamage is [var seconds, ..] ? seconds : 0;

    /// <summary>The things that one of the late has eyes for, the dearest first.</summary>
    static List<int> WishesOf(ProtoMapResource zombie) =>
        LocalData.Instance.MonsterGenerator.GetValueOrDefault(zombie.resDataId)?.iListClanDamage is [_, _, _, .. var wishes] ? wishes : [];

    /// <summary>Somebody has come for the host, or to have a word with him, whatever the others have taken by then.</summary>
    static bool NeedsNoLamp(ProtoMapResource zombie) => ComesLast(zombie) || (DelayOf(zombie) != 0 && WishesOf(zombie).Count == 0);

    static bool ComesLast(ProtoMapResource zombie) => LocalData.Instance.ZWaveParam.Last.Contains(zombie.resDataId);

    static void Show(long light, bool isPutOut)
    {
        if (State.MyHomeData?.GetBuilding<NetHomeBuild>(light) is not { } building)
            return;

        building.IsPutOut = isPutOut;
        HomeSceneContainer.UpdateBuildState(light);
        HomeSceneContainer.GetUnit<HomeUnit>(light)?.ShowDamage();
        RefreshKey();
    }

    /// <summary>What the key is for changes when the late come, pause and go.</summary>
    static void RefreshKey()
    {
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
        Post(UIMsg.MsgCode.RefreshCollectPoint);
    }

    /// <summary>It isn't over: who is still to come, and from where, also when the last one is to be seen there already.</summary>
    string TellQuiet()
    {
        if (last is { Id: var id, Kind: var kind } && Waiting == 1)
            return LocalData.Instance.Format($"txt_wave_quiet_{kind}", TellWhere([id], LastSide));

        var wait = followers.Values.Min();
        var isLastSeen = last is { Id: var known } && SceneUnitContainer.GetUnit(NetUnitMapping.GetUnitSrl(known)) is HomeZombie { IsVisible: true };
        return NightWords.FormatNext(
            isLastSeen ? "txt_wave_quiet_seen" : "txt_wave_quiet",
            wait > SecondWait ? 1 : 0,
            TellWhere(FollowersFor(wait), SideOf(wait)));
    }

    /// <summary>The second lot comes from beside the first, and the third from where nobody has been yet.</summary>
    int SideOf(int wait) => wait > SecondWait ? (State.ZWaveState!.Side + Sides / 2) % Sides : FollowersSide;

    List<long> FollowersFor(int wait) => [.. followers.Where(follower => follower.Value == wait).Select(static follower => follower.Key)];

    /// <summary>Where their host sees some of them. Whoever comes over the northern edge can stand in the east for him.</summary>
    /// <param name="late">Who they are.</param>
    /// <param name="side">The side of the plot, for those who aren't there.</param>
    static string TellWhere(IEnumerable<long> late, int side) => WayTo(late) is { } way
        ? LocalData.Instance.GetString($"txt_turn_way_{Compass.WayTowards(way)}")
        : NetZWaveState.NameOf(side);

    /// <summary>From their host to the middle of those who are there; null when nobody is.</summary>
    static Vector3? WayTo(IEnumerable<long> late)
    {
        List<Vector3> places = [.. late.Select(static id => SceneUnitContainer.GetUnit(NetUnitMapping.GetUnitSrl(id))?.Position).OfType<Vector3>()];
        return places.Count > 0 && SceneUnitContainer.MainPlayer is { } host
            ? places.Aggregate(Vector3.Add) / places.Count - host.Position
            : null;
    }

    string TellArrival()
    {
        var texts = LocalData.Instance;
        if (SparesHost)
            return texts.GetString("txt_wave_spares_the_weak");
        if (State is { FarmMapResource.Stand.foes.Count: > 0, MainPlayerData.CurHP: > 0 })
            return texts.GetString("txt_back_in_danger");

        // A host who has gone to the edge to meet them sees them come along it.
        List<long> punctual = [.. mqSpawnedZombies.Where(id => !IsWaiting(id))];
        if (!IsHostIndoors && State.ZWaveState is { Side: var side } && WayTo(punctual.Except(hunters)) is { } way
            && Compass.SideTowards(way) != side)
            return texts.Format("txt_wave_is_aside", NetZWaveState.NameOf(side), TellWhere(punctual, side));

        if (hunters.Count == 0)
            return NightWords.Format(IsHostIndoors ? "txt_wave_is_at_door" : "txt_wave_is_here");

        // One who has come for his host, and doesn't wait, is at his back already. How many there are nobody tells him.
        List<long> behind = [.. hunters.Where(hunter => !IsWaiting(hunter))];
        return NightWords.Format(behind.Count switch
        {
            0 => "txt_wave_follower",
            1 => "txt_wave_follower_behind",
            _ => "txt_wave_followers_round",
        }, TellWhere(behind, FollowersSide));
    }

    void Lose(long serial) => mLostLuxury += State.HomeData?.GetBuilding<NetHomeBuild>(serial)?.ModelData.iLuxury ?? 0;
}
