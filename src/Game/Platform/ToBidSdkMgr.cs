/*
 * Runs one rewarded advert at a time and reports its course to the server. Begin refuses a kind
 * whose daily count is used up, otherwise it stores the request in mReq and calls LoadAction,
 * which loads or shows the advert of the placement. The advert's events come back through
 * RewardVideoAdListener, which turns them into a report of the start and then of the end or the
 * failure. End sends the last report, clears the request and its callback, and ends the wait that
 * LoadAction began.
 */
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace SDK;

/// <summary>Shows adverts in place of a price, and tells the server how they went. Only the server rewards them.</summary>
public sealed class ToBidSdkMgr : Singleton<ToBidSdkMgr>
{
    const int Shown = 1;
    const int Ended = 2;
    const int Failed = 3;

    /// <summary>
    /// Holds one advert per placement, together with its listener, so the next request for that
    /// placement uses both again.
    /// </summary>
    readonly Dictionary<string, RewardVideoAd> mRewardVideoAdDict = [];

    /// <summary>How many of each kind were used today.</summary>
    readonly Dictionary<int, int> mVideoAdCountDict = [];

    bool mSDKOpen;
    /// <summary>
    /// The request of the advert under way: Begin makes it, Report sends it with a changed type,
    /// and End sets it back to null.
    /// </summary>
    C2SGetAdvertisementReward? mReq;
    IUseItemCallback? rewarded;

    public bool IsInitComplete { get; private set; }

    /// <summary>An advert is on the screen, so the game isn't waiting for the server.</summary>
    public bool IsShowing => mReq is { type: Shown };

    static PlatformConfig Config => World.Current.Get<PlatformConfig>();

    public void Init(bool isOpen)
    {
        mSDKOpen = isOpen;
        IsInitComplete = true;
    }

    public void Dispose() => mRewardVideoAdDict.Clear();

    public bool IsEnableSDK() => !GameDefine.IsIOSTrial && IsInitComplete && mSDKOpen;

    /// <summary>How many of a kind are left today; it can be below 0.</summary>
    public int GetRewardVideoAdCount(int type) => (ERewardVideoAdType)type switch
    {
        ERewardVideoAdType.MakeAcceleration => LocalData.Instance.Globals.AdBoostCraftingCount - Used(type),
        ERewardVideoAdType.RecoverStamina => LocalData.Instance.Globals.AdRocoverStrengthCount - Used(type),
        _ => 1,
    };

    public CSVRewardVideoAd? GetCSVRewardVideoAd(int type) => LocalData.Instance.CRewardVideoAd.GetValueOrDefault(type);

    /// <summary>Replaces all counts of used adverts.</summary>
    public void SetRewardVideoAdCount(List<PBIntIntValue>? counts)
    {
        if (counts is null)
            return;

        // Kinds that the new list leaves out count as unused from here on. A null list has
        // returned above and changed nothing.
        mVideoAdCountDict.Clear();
        foreach (var count in counts)
            mVideoAdCountDict[count.type] = count.value;
    }

    public void SetRewardVideoAdCount(int id, int count)
    {
        mVideoAdCountDict[id] = count;
        Post(UIMsg.MsgCode.UpdateRewardVideoAdCount);
    }

    public void LoadDailyMallGift() => Begin(ERewardVideoAdType.DailyMallGift, Config.DailyGiftPlacement);

    public void LoadManufacturingAcceleration(long srl) => Begin(ERewardVideoAdType.MakeAcceleration, Config.MachinePlacement, srl);

    /// <param name="afterwards">Runs when the server has paid for this advert, however long that ran.</param>
    public void LoadRecoverStamina(IUseItemCallback? afterwards = null) =>
        Begin(ERewardVideoAdType.RecoverStamina, Config.StaminaPlacement, afterwards: afterwards);

    /// <summary>No advert brings the dead back.</summary>
    public void LoadReviveAfterDeath()
    {
    }

    /// <summary>No advert pays for a draw.</summary>
    public void LoadMilitaryArsenalLottery()
    {
    }

    public void LoadAction(string placementId)
    {
        ShowTip("txt_das_btn_click_tip");
        StartWait();
        if (!mRewardVideoAdDict.TryGetValue(placementId, out var advert))
            mRewardVideoAdDict[placementId] = advert = new(placementId, Config.AdvertUserId, new RewardVideoAdListener(this).Hear);
        Log.Info(advert.IsReady ? "ToBidSdkMgr ShowAd" : "ToBidSdkMgr LoadAd");
        if (advert.IsReady)
            advert.Show();
        else
            advert.Load();
    }

    /// <summary>
    /// Without a MapProxy the request is dropped silently.
    /// </summary>
    public void C2SGetAdvertisementReward(C2SGetAdvertisementReward request) =>
        NetworkManager.Instance.MapProxy?.C2SGetAdvertisementReward(request);

    public void OnVideoAdStartEvt() => Report(Shown);

    public void OnVideoAdEndEvt() => End(Ended);

    public void OnVideoAdErrorEvt() => End(Failed);

    /// <summary>
    /// A kind without an entry counts as 0 used. With a limit of 5, two used leave 3 and six used
    /// leave -1; Begin refuses 0 and anything below.
    /// </summary>
    int Used(int type) => mVideoAdCountDict.GetValueOrDefault(type);

    void Begin(ERewardVideoAdType type, string placementId, long srl = 0, IUseItemCallback? afterwards = null)
    {
        if (GetRewardVideoAdCount((int)type) <= 0)
        {
            ShowTip("txt_ads_tips_countout");
            return;
        }

        // Both fields are set before LoadAction because RewardVideoAd.Load calls its listener
        // before it returns: a failed load reaches End, which reads and clears them, inside that
        // very call.
        mReq = new() { id = (int)type, advId = placementId, srlId = srl };
        rewarded = afterwards;
        LoadAction(placementId);
    }

    void End(int how)
    {
        // A waiting callback has to be tied to the server's reply, so the report goes out through
        // Ask. Report reads mReq, so Ask has to run the function before it returns; once mReq is
        // cleared below, there would be nothing left to send.
        if (how == Ended && rewarded is not null)
            NetworkManager.Instance.Ask<S2CGetAdvertisementReward>(rewarded, _ => Report(how));
        else
            Report(how);
        mReq = null;
        rewarded = null;
        EndWait();
    }

    void Report(int what)
    {
        // There is no request when LoadAction was called without Begin or when End has already
        // run; then the server hears nothing.
        if (mReq is null)
            return;

        mReq.type = what;
        C2SGetAdvertisementReward(mReq);
    }

    /// <summary>Hears what becomes of the adverts of one placement.</summary>
    public sealed class RewardVideoAdListener(ToBidSdkMgr adverts)
    {
        /// <summary>
        /// True from Shown until Closed or a failure, so a second Shown, or a Closed without a
        /// Shown, reports nothing.
        /// </summary>
        bool mIsShow;

        public void Hear(RewardVideoAd advert, AdvertEvent happened)
        {
            if (happened is AdvertEvent.LoadFailed or AdvertEvent.PlayFailed)
                Log.Error($"Advert {advert.PlacementId}: {happened}");
            else
                Log.Info($"Advert {advert.PlacementId}: {happened}");

            // A plain course is Loaded, which calls Show, then Shown, which reports 1, then
            // Closed, which reports 2. Clicked, Skipped, PlayedToEnd and Rewarded are just logged;
            // it is Closed that settles the end.
            switch (happened)
            {
                case AdvertEvent.Loaded when !mIsShow:
                    advert.Show();
                    break;
                case AdvertEvent.Shown when !mIsShow:
                    mIsShow = true;
                    adverts.OnVideoAdStartEvt();
                    break;
                case AdvertEvent.Closed when mIsShow:
                    mIsShow = false;
                    adverts.OnVideoAdEndEvt();
                    break;
                // A failure can come before anything was shown, so mIsShow is not asked: the wait
                // begun in LoadAction has to end all the same. With mIsShow false, a later Closed
                // is ignored and cannot report the failed advert as ended too.
                case AdvertEvent.LoadFailed or AdvertEvent.PlayFailed or AdvertEvent.Interrupted:
                    mIsShow = false;
                    adverts.OnVideoAdErrorEvt();
                    break;
            }
        }
    }
}
