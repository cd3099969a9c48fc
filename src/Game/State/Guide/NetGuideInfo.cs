using System.Numerics;
using CSV;
using Engine;
using SDK;
using Zell.Messages;
using Zell.Scene;
using static Zell.GameData.NetGuideConst;

namespace Zell.GameData;

/// <summary>
/// How far the player has come with the guide. It runs one step at a time; of several that could begin, the last chain's does.
/// </summary>
public sealed partial class NetGuideInfo : IDisposable
{
    /// <summary>By group, in the order in which the table first names them.</summary>
    readonly OrderedDictionary<int, NetGuideChain> mChains = [];
    readonly Dictionary<int, GuideSavedMapPos> mGuideSavedMapPos = [];
    readonly HashSet<int> mOpenedUI = [];
    readonly HashSet<int> mOpendFunc = [];
    NetGuideRuntime? mNextGuide;
    double mfInvenUpdateTime = double.MaxValue;

    public enum EGuideType
    {
        Narrate = 0,
        Formal = 1,
        AllDone = 2,
    }

    /// <summary>The step that the player is at; null for none.</summary>
    public NetGuideRuntime? CurGuide { get; set; }

    public EGuideType GuideType { get; private set; }

    public bool IsAllDone => GuideType == EGuideType.AllDone;

    /// <summary>Whether the guide lets the player see a part of the interface.</summary>
    public bool IsUIOpened(int uiId) => IsAllDone || mOpenedUI.Contains(uiId) || IsAtHand(uiId);

    /// <summary>Whether the player knows a part of the interface. Until then nothing may lead or invite him there.</summary>
    public static bool HasShown(int uiId) => NetData.Instance.GuideInfo?.IsUIOpened(uiId) != false;

    /// <summary>The level from which the guide shows a widget.</summary>
    public static int LevelFor(int uiId) =>
        LocalData.Instance.GameGuide.Values.Where(row => row.iListMainUIOpen.Contains(uiId)).Min(static row => row.iNeedLv);

    /// <summary>
    /// Shows a widget to a player who asks for it before the guide has found the time. Answers whether he has reached its level.
    /// </summary>
    public bool OpenEarly(int uiId)
    {
        var rows = LocalData.Instance.GameGuide.Values.Where(row => row.iListMainUIOpen.Contains(uiId));
        if (rows.MinBy(static row => row.iNeedLv) is not { } first || !(NetData.Instance.MainPlayerData?.Level >= first.iNeedLv))
            return false;

        Open(first);
        Post(UIMsg.MsgCode.OnGuideShowUI, first.iListMainUIOpen);
        return true;
    }

    public bool IsFuncOpened(int func) => IsAllDone || mOpendFunc.Contains(func);

    public bool IsCompleteGuide(int guideId) => !LocalData.Instance.GameGuide.TryGetValue(guideId, out var row)
        || mChains.GetValueOrDefault(row.iGroupID)?.Header is not { } first || guideId < first.Data.iGameGuideID;

    /// <summary>Puts the player where an unfinished chain has left him on this map.</summary>
    public void ValidatePlayerInitPos(ref Vector3 startPos)
    {
        if (NetData.Instance.MainPlayerData is { } player && mGuideSavedMapPos.TryGetValue(player.CurMapId, out var saved)
            && mChains.GetValueOrDefault(saved.ChainId)?.Header is not null)
            startPos = saved.InitPos;
    }

    public void OnUpdate()
    {
        if (IsAllDone)
            return;

        if (Time.Now >= mfInvenUpdateTime)
        {
            mfInvenUpdateTime = double.MaxValue;
            ChooseNext(static chain => chain.OnCheckNeed());
        }

        if (mNextGuide is { } next)
            Begin(next);
        else if (CurGuide is { Data.iCompleteCondtion1: CompleteUIActionDone, qUIActions.Count: 0 }
            or { Data.iCompleteCondtion1: CompleteUIDesc, qUIDesc.Count: 0 }
            or { Completed: false, IsOutdated: true } or { Completed: false, IsOldNews: true })
            CompleteCurGuide();
    }

    public void OnDestroy()
    {
        SceneDefine.OnSwitchComplete -= OnUIStart;
        CurGuide = mNextGuide = null;
        mChains.Clear();
    }

    void IDisposable.Dispose() => OnDestroy();

    internal static bool IsTaskDone(int taskId) => NetData.Instance.NetAllDiaryData?.IsCompeletedTask(taskId) == true;

    static void Track(string name, CSVGameGuide row) =>
        ShuShuSDKMgr.Instance.Track(name, new() { ["group_id"] = row.iGroupID, ["game_group_id"] = row.iGameGuideID });

    /// <summary>Whoever has a mast needs nobody to show him his friends, nor what they say; nor, with a council table as well, their clan.</summary>
    static bool IsAtHand(int uiId) => NetData.Instance.MyHomeData is { SignalTowerOpened: true } home
        && (uiId is FriendBtn or ChatModule || (uiId == ShelterBtn && home.ClanBuildOpened));

    NetGuideChain ChainOf(int group) => mChains.TryGetValue(group, out var chain) ? chain : mChains[group] = new NetGuideChain();

    /// <summary>Lets every chain look again, and chooses a step for the next tick unless one runs.</summary>
    void ChooseNext(Action<NetGuideChain>? refresh = null)
    {
        foreach (var chain in mChains.Values)
        {
            refresh?.Invoke(chain);
            if (CurGuide is null && chain.Header is { IsOn: true } first)
                mNextGuide = first;
        }
    }

    /// <summary>What the player has done already is not shown to him.</summary>
    void Begin(NetGuideRuntime step)
    {
        CurGuide = step;
        mNextGuide = null;
        if (step.IsOutdated)
            CompleteCurGuide();
        else
            StartCurGuide(step);
    }

    void StartCurGuide(NetGuideRuntime step)
    {
        var row = step.Data;
        Track("start_guide", row);
        ShuShuSDKMgr.Instance.TimeEvent("complete_guide");
        if (row.iSave == 1)
            Save(row);
        if (row.iListMainUIOpen.Count > 0)
        {
            Open(row);
            Post(UIMsg.MsgCode.OnGuideShowUI, row.iListMainUIOpen);
        }

        ActorContainer.OnGuideStart(row.iGameGuideID);
        if (row.iCompleteCondtion1 == CompleteMoveTo2)
            ActorContainer.UpdateGuidePath(row.iGameGuideID, step.MoveToPos);
        else if (row.iCompleteCondtion1 == CompleteMoveTo && SceneUnitContainer.MainPlayer is { } player)
            ActorContainer.UpdateGuidePath(row.iGameGuideID, player.Position, step.MoveToPos);
        Post(CharacterMsg.MsgCode.AutoCollect, false);
    }

    /// <summary>Those who hear of the end may call back; a step still ends once.</summary>
    void CompleteCurGuide()
    {
        if (IsAllDone || CurGuide is not { Completed: false } step)
            return;

        Track("complete_guide", step.Data);
        step.OnEnd();
        CurGuide = mNextGuide = null;
        if (mChains.TryGetValue(step.Data.iGroupID, out var own))
            own.PopHead();
        if (own?.Header is { IsOn: true } next)
            mNextGuide = next;
        else
            ChooseNext(static chain => chain.OnCheckNeed());
        if (mChains.Values.Any(chain => chain.Header is not null))
            return;

        GuideType = EGuideType.AllDone;
        CommitData(0);
    }

    void Open(CSVGameGuide row)
    {
        mOpenedUI.UnionWith(row.iListMainUIOpen);
        mOpendFunc.UnionWith(row.iListOpenFunc);
    }

    void SavePlace(CSVGameGuide row, Vector3 place)
    {
        mGuideSavedMapPos.TryAdd(row.iActionMapID, new GuideSavedMapPos(row.iActionMapID, row.iGroupID));
        mGuideSavedMapPos[row.iActionMapID].InitPos = place;
    }

    /// <summary>Where a chain's last walk has ended on a map.</summary>
    sealed record GuideSavedMapPos(int MapId, int ChainId)
    {
        public Vector3 InitPos { get; set; }
    }
}
