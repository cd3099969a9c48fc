using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A gift whose offer the server has started.</summary>
public sealed class NetTimeLimitGiftStateData
{
    const string NoRow = "NetTimeLimitGiftStateData mParseData = null giftId : ";

    ProtoGiftInfo mInfo;

    public NetTimeLimitGiftStateData(bool haveShow, ProtoGiftInfo info)
    {
        IsHaveShow = haveShow;
        mInfo = info;
        mParseData = LocalData.Instance.TimeLimitGiftPraseDatas.GetValueOrDefault(info.giftId);
        if (mParseData is null)
            MyLog.LogError(NoRow + info.giftId);
    }

    public enum GiftState
    {
        None,
        GiftExist,
        GiftInvalid,

        /// <summary>It may be offered again.</summary>
        GiftCDDone,
    }

    /// <summary>The player has seen it.</summary>
    public bool IsHaveShow { get; set; }

    public TimeLimitGiftParseData? mParseData { get; set; }

    public int GiftId => mInfo.giftId;

    public bool IsBuy => mInfo.isPurchase;

    /// <summary>It can be bought now.</summary>
    public bool IsActive => !IsBuy && CurrentGiftState == GiftState.GiftExist;

    public GiftState CurrentGiftState => mParseData switch
    {
        null or { IsOn: false } => GiftState.None,
        { mGiftType: TimeLimitGiftParseData.GiftType.Many } when Age > mParseData._GiftData.iResetTime => GiftState.GiftCDDone,
        _ => Age > mParseData._GiftData.iDuration ? GiftState.GiftInvalid : GiftState.GiftExist,
    };

    /// <summary>In seconds.</summary>
    public int RemainTime
    {
        get
        {
            if (mParseData is not null)
                return (int)Math.Max(0, mParseData._GiftData.iDuration - Math.Truncate(Age));

            MyLog.LogError(NoRow + GiftId);
            return 0;
        }
    }

    DateTime mGiftTriggerTime => Tools.JavaTime2DateTime(mInfo.triggerTime);

    double Age => (GlobalDate.Now - mGiftTriggerTime).TotalSeconds;

    public void SetHaveShow() => IsHaveShow = true;

    public void SetBought() => mInfo.isPurchase = true;

    public void ResetInfo(bool haveShow, ProtoGiftInfo info)
    {
        IsHaveShow = haveShow;
        mInfo = info;
    }
}
