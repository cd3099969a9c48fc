using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using GiftState = Zell.GameData.NetTimeLimitGiftStateData.GiftState;

namespace Zell.GameData;

/// <summary>
/// The gifts that are offered for a while. They are earned only at home, and shown there unasked: once a day, and not to somebody who is
/// busy, awaits a wave or has just logged in.
/// </summary>
public sealed class NetAllTimeLimitGiftStateData
{
    /// <summary>Seconds for which a player stands still, with his hands at rest, before anything may open over what he sees.</summary>
    const float RestTime = 8;

    /// <summary>Seconds that belong to a player who has come home, enjoys what he has earned, or has just closed a panel.</summary>
    const float ArrivalTime = 10;

    /// <summary>Seconds after a log-in in which a player takes up what he came for.</summary>
    const float SettlingTime = 180;

    /// <summary>How dark it is when an evening begins.</summary>
    const float Dusk = 0.5f;

    readonly DateTime loggedIn = GlobalDate.Now;
    readonly TimeLimitGiftCheckTriggerrData mCheckTriggerrData = new();
    readonly Dictionary<int, NetTimeLimitGiftStateData> mStateDataDict = [];
    readonly List<NetTimeLimitGiftStateData> mlStateDatas = [];
    bool mbAutoPop;
    bool mbCheckPopUI;

    /// <summary>When the player came home, earned something there, or had something else before his eyes.</summary>
    double lastNews;

    /// <summary>When the player last walked, gathered or wrote.</summary>
    double lastDeed;

    /// <summary>The frame in which nothing covered the screen.</summary>
    int lastFree;

    public NetAllTimeLimitGiftStateData(List<ProtoGiftInfo> infos)
    {
        foreach (var info in infos)
        {
            if (mStateDataDict.ContainsKey(info.giftId))
                MyLog.LogError($"NetAllTimeLimitGiftStateData初始化出现重复礼包id : {info.giftId}");
            else if (new NetTimeLimitGiftStateData(true, info) is { CurrentGiftState: not GiftState.GiftCDDone } offer)
                Add(offer);
        }
    }

    static bool IsAtHome => NetData.Instance.MainPlayerData is { IsHome: true };

    static string Today => $"{GlobalDate.Now:yyyy-MM-dd}";

    static string DayKey => $"OffersShown{NetData.Instance.MainPlayerData?.PlayerId}";

    /// <summary>Nobody looks at prices in the dark, while the late are on their way to him, or while he is weak after a death.</summary>
    static bool IsCalm => SunLightSwitcher.Darkness < Dusk
        && NetData.Instance is { ZWaveState: null or { IsAwaitingNight: true }, MainPlayerData.CurWeakTime: <= 0 };

    bool HasSettled => (GlobalDate.Now - loggedIn).TotalSeconds > SettlingTime;

    public static int ReSortList(NetTimeLimitGiftStateData data1, NetTimeLimitGiftStateData data2) =>
        data1.RemainTime.CompareTo(data2.RemainTime);

    /// <summary>Looks whether the player has earned an offer.</summary>
    public void CheckTrriggerCondition()
    {
        if (!IsAtHome)
            return;

        mbAutoPop = true;
        lastNews = Time.Now;
        mCheckTriggerrData.CheckTrriggerCondition();
    }

    /// <summary>Runs while no panel covers the screen or is awaited. What is earned before the guide has shown the shop begins after that.</summary>
    public void OnUIUpdate()
    {
        if (!IsAtHome || !NetGuideInfo.HasShown(NetGuideConst.ShopBtn))
            return;

        mCheckTriggerrData.OnUpdate();
        if (!IsAtRest() || !mbAutoPop || !mbCheckPopUI || !HasSettled || !IsCalm || !NeedShowBtn())
            return;

        if (Settings.Current.GetText(DayKey) == Today)
            mbAutoPop = false;
        else
            Post(UIMsg.MsgCode.ShowTimeLimitGiftPanel, true);
    }

    public void OnTriggerGiftResponse(TriggerGiftResponse ret)
    {
        var info = new ProtoGiftInfo { giftId = ret.giftId, triggerTime = ret.triggerTime };
        if (mStateDataDict.TryGetValue(ret.giftId, out var offer))
            offer.ResetInfo(false, info);
        else
            Add(new(false, info));
        mbCheckPopUI = true;
    }

    public void RefreshBuyState(int giftId) => mStateDataDict.GetValueOrDefault(giftId)?.SetBought();

    /// <summary>The panel has opened.</summary>
    public void SetUIPoped()
    {
        foreach (var offer in mlStateDatas)
            offer.SetHaveShow();
        if (!mbCheckPopUI)
            return;

        mbAutoPop = mbCheckPopUI = false;
        if (NeedShowBtn())
            Settings.Current.Set(DayKey, Today);
    }

    /// <summary>What can be bought now, the most urgent first.</summary>
    public List<NetTimeLimitGiftStateData> GetActiveGifts()
    {
        var active = mlStateDatas.FindAll(offer => offer.IsActive);
        active.Sort(ReSortList);
        return active;
    }

    public bool NeedShowBtn() => !GameDefine.IsBlockedPay && mlStateDatas.Exists(offer => offer.IsActive);

    public GiftState GetGiftState(int giftId) => mStateDataDict.GetValueOrDefault(giftId)?.CurrentGiftState ?? GiftState.None;

    public bool GetGiftBuyState(int giftId)
    {
        if (mStateDataDict.TryGetValue(giftId, out var offer))
            return offer.IsBuy;

        MyLog.LogError("不存在这个礼包");
        return false;
    }

    /// <summary>Has to be asked in every frame, since it notes what the player does.</summary>
    bool IsAtRest()
    {
        if (Time.Frame != lastFree + 1)
            lastNews = Time.Now;
        lastFree = Time.Frame;
        var isAtWork = SceneUnitContainer.MainPlayer is CharacterMovable { IsMoving: true } or MainPlayerComponent { IsCollecting: true };
        if (isAtWork || InputField.IsAnySelected)
            lastDeed = Time.Now;
        return Time.Now - lastNews > ArrivalTime && Time.Now - Math.Max(lastDeed, Input.Current.LastUsed) > RestTime;
    }

    void Add(NetTimeLimitGiftStateData offer)
    {
        mStateDataDict.Add(offer.GiftId, offer);
        mlStateDatas.Add(offer);
    }
}
