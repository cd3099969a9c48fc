using Engine;
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.GameData;

/// <summary>The heroes that the player owns, what each of them is doing, and the letters of all.</summary>
public sealed partial class NetHeroData
{
    /// <summary>The event that tells the field of a hero who has <see cref="Joined"/> or <see cref="Left"/> the team.</summary>
    public const int TeamChanged = 6;

    public const int Left = 0;
    public const int Joined = 1;

    const string AtkKey = "HEROATKSTATE";
    const int Untold = -1;

    readonly Dictionary<long, HeroProperty> mHeroDic = [];
    readonly Dictionary<int, HeroProperty> mHeroDicWithId = [];
    readonly Dictionary<int, int> mHeroChip = [];
    readonly Dictionary<int, HeroProperty> mBattleHeroDic = [];
    readonly List<int> mTaskItemList = [];
    readonly Dictionary<int, HeroProperty> mTaskHeroDic = [];
    int mAutoMedicine = Untold;

    public NetHeroData() => InitAtkState();

    public EHeroAtkState1 AtkState1 { get; private set; }

    public EHeroAtkState2 AtkState2 { get; private set; }

    /// <summary>The server has sent its list.</summary>
    public bool IsTold => mAutoMedicine != Untold;

    /// <summary>Whether companions go with the player.</summary>
    public bool IsAnybodyAlong => mBattleHeroDic.Count > 0;

    public void Refresh(S2CGetAllHerosInfo ret)
    {
        mAutoMedicine = ret.autoUseMedicine;
        mHeroDicWithId.Clear();
        mHeroChip.Clear();
        mBattleHeroDic.Clear();
        mTaskItemList.Clear();
        mTaskHeroDic.Clear();
        foreach (var info in ret.heros.Where(IsKnown))
            Take(Keep(info.heroid), info);
        foreach (var chips in ret.debris)
            mHeroChip[chips.id] = chips.num;
        NetData.Instance.GuideInfo?.OnInvetoryUpdated();
        mTaskItemList.AddRange(ret.unlockIndex);
        Announce(Code.OnGetHeroInfos, null);
    }

    public void OnS2CHeroInfoUpdateResult(S2CHeroInfoUpdateResult ret)
    {
        if (!IsKnown(ret.hero))
            return;

        var hero = Keep(ret.hero.heroid);
        var wasInTeam = Unfile(mBattleHeroDic, hero);
        Unfile(mTaskHeroDic, hero);
        RefreshHeroUnit(hero, ret.hero);
        Take(hero, ret.hero);
        if (wasInTeam && hero.State != HeroState.HERO_TEAM)
            OnS2CHeroDismiss(hero.NetSrl);
        Announce(Code.UpdateHeroInfoResult, hero);
    }

    public void UpdateHp(ProtoUpdateHpResponse ret) => GetData(ret.attackHeroId)?.UpdateHp(ret.curHp);

    /// <param name="index">1 for how readily the heroes fight, 2 for whom they choose.</param>
    /// <param name="state">The choice.</param>
    public void SetAtkState(int index, int state)
    {
        if (index is not (1 or 2))
            return;

        Settings.Current.Set(AtkKey + index, state);
        InitAtkState();
    }

    /// <summary>Whether hurt heroes help themselves from the player's bags.</summary>
    public bool GetAutoState() => mAutoMedicine != 0;

    public HeroProperty? GetData(long serial) => mHeroDic.GetValueOrDefault(serial);

    /// <summary>Null for a hero that the player doesn't own.</summary>
    public HeroProperty? GetHeroWithId(int configId) => mHeroDicWithId.GetValueOrDefault(configId);

    /// <summary>By the server's serial.</summary>
    public Dictionary<long, HeroProperty> GetAllHeroData() => mHeroDic;

    /// <summary>By their positions in the team, from 1.</summary>
    public Dictionary<int, HeroProperty> GetBattleHeroesDic() => mBattleHeroDic;

    /// <summary>By the slots of their errands, from 1.</summary>
    public Dictionary<int, HeroProperty> GetTaskHeroDic() => mTaskHeroDic;

    /// <summary>The slots for errands that are open.</summary>
    public List<int> GetTaskItem() => mTaskItemList;

    public int GetHerosCount() => mHeroDicWithId.Count;

    /// <summary>
    /// Who has just come home from the team and can't be called again yet. Each free position has another of them; null when there is none left.
    /// </summary>
    public HeroProperty? FindResting(int position)
    {
        var before = 0;
        for (var other = 1; other < position; other++)
            before += mBattleHeroDic.ContainsKey(other) ? 0 : 1;
        foreach (var hero in mHeroDicWithId.Values)
        {
            if (hero.State == HeroState.HEROE_IDLE && hero.HeroBaseInfo?.cdEndTime > NetData.Instance.ServerNow && before-- == 0)
                return hero;
        }

        return null;
    }

    /// <summary>-1 for a hero who isn't in the team.</summary>
    public int GetBattleHeroPos(int configId) =>
        mBattleHeroDic.Where(place => place.Value.Data?.iID == configId).Select(place => place.Key).FirstOrDefault(-1);

    /// <summary>How many of a hero's letters the player holds.</summary>
    public int GetHeroChipCount(int itemId) => mHeroChip.GetValueOrDefault(itemId);

    public HeroProperty? GetHeroInWorkWithBuildingId(long buildSrl) =>
        mHeroDic.Values.FirstOrDefault(hero => hero.State == HeroState.HERO_WORK && hero.HeroActionInfo!.workBuildSrlId == buildSrl);

    /// <summary>The hero who is meant without being chosen, since there is no other; 0 when there are several, or none.</summary>
    public int OnlyHero => mHeroDicWithId.Count == 1 ? mHeroDicWithId.Keys.Single() : 0;

    /// <summary>The heroes that the player owns, the idle ones first.</summary>
    public List<HeroProperty> GetUnlockHeros() =>
        [.. mHeroDicWithId.OrderBy(owned => owned.Value.State).ThenBy(owned => owned.Key).Select(owned => owned.Value)];

    /// <summary>All others, made anew to be looked at.</summary>
    public List<HeroProperty> GetLockHeros() =>
        [.. LocalData.Instance.HeroInfos.Keys.Where(id => !mHeroDicWithId.ContainsKey(id)).Select(id => new HeroProperty(id))];

    static bool IsKnown(HeroBaseInfo info)
    {
        if (LocalData.Instance.HeroInfos.ContainsKey(info.heroConId))
            return true;

        MyLog.LogError($"There is no hero {info.heroConId} in the tables");
        return false;
    }

    static bool Unfile(Dictionary<int, HeroProperty> places, HeroProperty hero) =>
        places.FirstOrDefault(place => place.Value == hero) is { Value: not null } found && places.Remove(found.Key);

    static void RefreshHeroUnit(HeroProperty old, HeroBaseInfo info)
    {
        var change = (old.State, (HeroState?)info.actionInfo?.state);
        if (change == (HeroState.HEROE_IDLE, HeroState.HERO_TEAM))
            Messenger.Post(TeamChanged, Joined, info.heroid);
        else if (change == (HeroState.HERO_TEAM, HeroState.HEROE_IDLE))
            Messenger.Post(TeamChanged, Left, info.heroid);
    }

    static void OnS2CHeroDismiss(long serial)
    {
        Messenger.Post(TeamChanged, Left, serial);
        Post(Code.OnS2CHeroDismiss);
    }

    static void Announce(Code news, HeroProperty? hero)
    {
        Messenger.Post((int)Code.OnGetHeroInfos);
        Post(news, hero);
        Post(Code.RefreshHeroTeamRole);
        Post(Code.RefreshAutoState);
        Post(Code.RefreshTaskWidget);
        Post(Code.RefreshHeroPanelRed);
    }

    void InitAtkState()
    {
        AtkState1 = (EHeroAtkState1)Settings.Current.GetInt(AtkKey + 1);
        AtkState2 = (EHeroAtkState2)Settings.Current.GetInt(AtkKey + 2);
    }

    HeroProperty Keep(long serial) => GetData(serial) ?? (mHeroDic[serial] = ReferencePool.Acquire<HeroProperty>());

    void Take(HeroProperty hero, HeroBaseInfo info)
    {
        hero.Refresh(info);
        mHeroDicWithId[info.heroConId] = hero;
        if (hero.State == HeroState.HERO_TEAM)
            mBattleHeroDic.TryAdd(info.actionInfo!.teamIndex, hero);
        else if (hero.State == HeroState.HERO_SENDING)
            mTaskHeroDic.TryAdd(info.actionInfo!.sendIndex, hero);
    }
}
