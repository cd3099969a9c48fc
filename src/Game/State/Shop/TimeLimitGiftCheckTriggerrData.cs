/*
 * Tests the condition of each time-limited gift against the player's level, buildings, last death
 * and home attack records, and asks the server to start those that hold. CheckTrriggerCondition
 * puts their ids into mNeedTriggerGifts; OnUpdate empties that queue, one request for each id. An
 * id of 0 means that a condition doesn't hold. A death that matches is cleared in NetData by the
 * test itself, so it matters which gifts are tested, and in what order.
 */
using Zell.Network;
using Zell.Utils;
using GiftState = Zell.GameData.NetTimeLimitGiftStateData.GiftState;

namespace Zell.GameData;

/// <summary>Finds the gifts that the player has earned an offer of, and asks the server to start them.</summary>
public sealed class TimeLimitGiftCheckTriggerrData
{
    public const int TriggeringCondition_AchieveLv = 1;
    public const int TriggeringCondition_LoginDays = 2;
    public const int TriggeringCondition_BuildItem = 3;
    public const int TriggeringCondition_DeadFoods = 4;
    public const int TriggeringCondition_DeadKilled = 5;
    public const int TriggeringCondition_RobedHome = 6;

    public Queue<int> mNeedTriggerGifts { get; } = [];

    public bool isCheckDeadFoodsCondition { get; set; }

    public bool isCheckDeadKilledCondition { get; set; }

    static NetData State => NetData.Instance;

    public void CheckTrriggerCondition()
    {
        foreach (var gift in LocalData.Instance.TimeLimitGiftPraseDatas.Values)
        {
            var row = gift._GiftData;
            if (row.iTriggeringconditions == TriggeringCondition_LoginDays)
            {
                MyLog.LogError($"礼包触发类型 : {row.iTriggeringconditions} 目前已不再支持");
                continue;
            }

            // A iConfigID of 0 suits every role; with 2, only a player of RoleType 2 passes, and
            // nobody while MainPlayerData is null. This must stay ahead of Test, or a gift that is
            // off or has ended could use up a death.
            if (!gift.IsOn || (row.iConfigID != 0 && row.iConfigID != State.MainPlayerData?.RoleType) || HasEnded(gift))
                continue;

            // Without state data a gift counts as None, which can be triggered.
            var state = State.NetAllTimeLimitGiftStateData?.GetGiftState(row.iGiftID) ?? GiftState.None;
            if (Test(gift) is not 0 and var id && !GameDefine.IsBlockedPay && state is GiftState.None or GiftState.GiftCDDone
                && !mNeedTriggerGifts.Contains(id))
                mNeedTriggerGifts.Enqueue(id);
        }
    }

    public void OnUpdate()
    {
        // Contains sees only the ids that still wait here; after sending, the gift's state decides
        // whether it is queued again.
        while (mNeedTriggerGifts.TryDequeue(out var id))
            NetworkManager.Instance.MapProxy?.TriggerGiftRequest(new() { giftId = id });
    }

    public void CheckCondition_AchieveLv(TimeLimitGiftParseData parseData, out int giftId) =>
        giftId = IdIf(HasLevel(parseData._TriggerParam), parseData);

    public void CheckCondition_BuildItem(TimeLimitGiftParseData parseData, out int giftId) =>
        giftId = IdIf(HasBuilding(parseData._TriggerParam), parseData);

    /// <summary>
    /// A yes uses up the death: asked again about the same one, this gives 0.
    /// </summary>
    public void CheckCondition_DeadFoods(TimeLimitGiftParseData parseData, out int giftId) =>
        giftId = IdIf(TakeDeath(LocalData.DeadType_BeforeRelive_EnergyLow), parseData);

    public void CheckCondition_DeadKilled(TimeLimitGiftParseData parseData, out int giftId) =>
        giftId = IdIf(TakeDeath(LocalData.DeadType_BeforeRelive_Killed), parseData);

    /// <summary>
    /// Uses nothing up, so it holds at each check while there is a record.
    /// </summary>
    public void CheckCondition_RobedHome(TimeLimitGiftParseData parseData, out int giftId) =>
        giftId = IdIf(State.HomeAttackRecords is { lInfos.Count: > 0 }, parseData);

    static int IdIf(bool holds, TimeLimitGiftParseData gift) => holds ? gift._GiftData.iGiftID : 0;

    /// <summary>
    /// A comparison with null is false, so without player data no level is reached, not even 0.
    /// </summary>
    static bool HasLevel(int level) => State.MainPlayerData?.Level >= level;

    static bool HasBuilding(int buildId) => State.MyHomeData?.GetUniqueBuildCount(buildId) > 0;

    /// <summary>
    /// Uses the numbers of the triggering conditions: with iEndCondition 1 and iEndParam 20, the
    /// gift is over from level 20 on.
    /// </summary>
    static bool HasEnded(TimeLimitGiftParseData gift) => gift._GiftData.iEndCondition switch
    {
        TriggeringCondition_AchieveLv => HasLevel(gift._GiftData.iEndParam),
        TriggeringCondition_BuildItem => HasBuilding(gift._GiftData.iEndParam),
        _ => false,
    };

    /// <summary>One death earns one gift.</summary>
    static bool TakeDeath(int kind)
    {
        if (State.DeadType_BeforeRelive != kind)
            return false;

        // Whichever matching gift is tested first takes the death; later ones in the same pass
        // find none.
        State.DeadType_BeforeRelive = LocalData.DeadType_BeforeRelive_None;
        return true;
    }

    int Test(TimeLimitGiftParseData gift)
    {
        var id = 0;
        switch (gift._GiftData.iTriggeringconditions)
        {
            case TriggeringCondition_AchieveLv:
                CheckCondition_AchieveLv(gift, out id);
                break;
            case TriggeringCondition_BuildItem:
                CheckCondition_BuildItem(gift, out id);
                break;
            case TriggeringCondition_DeadFoods:
                CheckCondition_DeadFoods(gift, out id);
                break;
            case TriggeringCondition_DeadKilled:
                CheckCondition_DeadKilled(gift, out id);
                break;
            case TriggeringCondition_RobedHome:
                CheckCondition_RobedHome(gift, out id);
                break;
        }

        return id;
    }
}
