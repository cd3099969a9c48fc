using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Utils;
using GiftState = Zell.GameData.NetTimeLimitGiftStateData.GiftState;

namespace Zell.GameData;

/// <summary>The gifts that are offered for a while. They are earned, and shown unasked, only at home.</summary>
public sealed class NetAllTimeLimitGiftStateData
{
    readonly TimeLimitGiftCheckTriggerrData mCheckTriggerrData = new();
    readonly Dictionary<int, NetTimeLimitGiftStateData> mStateDataDict = [];
    readonly List<NetTimeLimitGiftStateData> mlStateDatas = [];
    bool mbAutoPop;
    bool mbCheckPopUI;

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

    public static int ReSortList(NetTimeLimitGiftStateData data1, NetTimeLimitGiftStateData data2) =>
        data1.RemainTime.CompareTo(data2.RemainTime);

    /// <summary>Looks whether the player has earned an offer.</summary>
    public void CheckTrriggerCondition()
    {
        if (!IsAtHome)
            return;

        mbAutoPop = true;
        mCheckTriggerrData.CheckTrriggerCondition();
    }

    /// <summary>Runs while no panel covers the screen.</summary>
    public void OnUIUpdate()
    {
        if (!IsAtHome)
            return;

        mCheckTriggerrData.OnUpdate();
        if (mbAutoPop && mbCheckPopUI)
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
        if (mbCheckPopUI)
            mbAutoPop = mbCheckPopUI = false;
    }

    /// <summary>What can be bought now, the most urgent first.</summary>
    public List<NetTimeLimitGiftStateData> GetActiveGifts()
    {
        var active = mlStateDatas.FindAll(offer => offer.IsActive);
        active.Sort(ReSortList);
        return active;
    }

    public bool NeedShowBtn() => mlStateDatas.Exists(offer => offer.IsActive);

    public GiftState GetGiftState(int giftId) => mStateDataDict.GetValueOrDefault(giftId)?.CurrentGiftState ?? GiftState.None;

    public bool GetGiftBuyState(int giftId)
    {
        if (mStateDataDict.TryGetValue(giftId, out var offer))
            return offer.IsBuy;

        MyLog.LogError("不存在这个礼包");
        return false;
    }

    void Add(NetTimeLimitGiftStateData offer)
    {
        mStateDataDict.Add(offer.GiftId, offer);
        mlStateDatas.Add(offer);
    }
}
