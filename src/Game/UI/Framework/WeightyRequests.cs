using System.Collections.Frozen;
using Game.ServerCore.pb;

namespace Zell.UI;

/// <summary>
/// The requests by which a player pays, gives, throws away or decides. What he merely takes or looks at isn't among them.
/// </summary>
public static class WeightyRequests
{
    static readonly PBCMD[] pay =
    [
        PBCMD.CMDC2SCompoundHeroDebris,
        PBCMD.CMDC2SConversion,
        PBCMD.CMDC2SHeroUpStar,
        PBCMD.CMDC2SHeroWork,
        PBCMD.CMDC2SLevelUpCar,
        PBCMD.CMDC2SMakeCar,
        PBCMD.CMDC2SRestoreCarHp,
        PBCMD.CMDC2SUnlockCar,
        PBCMD.CMDC2SUnlockCarPosition,
        PBCMD.CMDC2SUnlockField,
        PBCMD.CMDC2SUnlockPartPosition,
        PBCMD.CMDOpenSupplyBoxRequest,
        PBCMD.CMDPBThirtySignInDailyActivityReplenishRequest,
        PBCMD.CMDProtoBackBlackmarkItemRequest,
        PBCMD.CMDProtoCreateGentesRequest,
        PBCMD.CMDProtoDungeonExchangeRequest,
        PBCMD.CMDProtoFestivalmarketeerExchangeRequest,
        PBCMD.CMDProtoGentesBuildingLevelUpRequest,
        PBCMD.CMDProtoGentesShopItemExchangeRequest,
        PBCMD.CMDProtoGoldExchangeSilverRequest,
        PBCMD.CMDProtoHomeBuidingProduceFastFinishRequest,
        PBCMD.CMDProtoHomeBuildLevelUpRequest,
        PBCMD.CMDProtoPhysicalPowerBuyRequest,
        PBCMD.CMDProtoPlayLuckDrawRequest,
        PBCMD.CMDProtoRechargeOrderRequest,
        PBCMD.CMDProtoResetPointRequest,
        PBCMD.CMDProtoSleepFastOnBedRequest,
        PBCMD.CMDProtoStudyRequest,
        PBCMD.CMDProtoUnlockRestRoleRequest,
        PBCMD.CMDPurchaseMallRequest,

        // Where a parcel's prize is taken, the next parcel can be hurried for gold.
        PBCMD.CMDReceiveSupplyBoxRewardRequest,
        PBCMD.CMDRefreshRobberyRequest,
        PBCMD.CMDRefreshShopPriceRequest,
    ];

    /// <summary>Where things like those in a box were stored, everything can be stored next.</summary>
    static readonly PBCMD[] give =
    [
        PBCMD.CMDC2SHomeBoxInteraction,
        PBCMD.CMDProtoContributeItemToGentesMemberRequest,
        PBCMD.CMDProtoGentesDepotContributeRequest,
    ];

    /// <summary>Where a letter's goods are taken, it can be thrown away next.</summary>
    static readonly PBCMD[] throwAway =
    [
        PBCMD.CMDProtoAchiveEmailItemRequest,
        PBCMD.CMDProtoDelEquipRequest,
        PBCMD.CMDProtoDelItemRequest,
        PBCMD.CMDProtoDeleteMessageOnBoardRequest,
        PBCMD.CMDProtoRemoveEmailRequest,
    ];

    static readonly PBCMD[] decide =
    [
        PBCMD.CMDC2SHeroSend,
        PBCMD.CMDC2SImpeachment,
        PBCMD.CMDProtoAnnounceGentesContributionRequest,
        PBCMD.CMDProtoClearGentesMessageRequest,
        PBCMD.CMDProtoDealFriendApplicationRequest,
        PBCMD.CMDProtoDealJoinGentesApplicationRequest,
        PBCMD.CMDProtoDealJoinTeamInvitationRequest,
        PBCMD.CMDProtoDeleteFriendRequest,
        PBCMD.CMDProtoDissolveGentesRequest,
        PBCMD.CMDProtoExitGentesRequest,
        PBCMD.CMDProtoKickOutGentesRequest,
        PBCMD.CMDProtoKickOutMemberRequest,
        PBCMD.CMDProtoMapReviveRequest,
        PBCMD.CMDProtoOutTeamRequest,
        PBCMD.CMDProtoSetGentesPositionRequest,
        PBCMD.CMDProtoTransforGentesPositionRequest,
    ];

    /// <summary>Answers that aren't named like their request.</summary>
    static readonly FrozenDictionary<PBCMD, PBCMD> otherAnswers = new Dictionary<PBCMD, PBCMD>
    {
        [PBCMD.CMDC2SCompoundHeroDebris] = PBCMD.CMDS2CHeroInfoUpdateResult,
        [PBCMD.CMDC2SHeroSend] = PBCMD.CMDS2CHeroInfoUpdateResult,
        [PBCMD.CMDC2SHeroUpStar] = PBCMD.CMDS2CHeroInfoUpdateResult,
        [PBCMD.CMDC2SHomeBoxInteraction] = PBCMD.CMDProtoUpdateBagResponse,
        [PBCMD.CMDC2SUnlockField] = PBCMD.CMDS2CGetAllHerosInfo,
        [PBCMD.CMDProtoGoldExchangeSilverRequest] = PBCMD.CMDProtoUpdateSilverInfoResponse,
        [PBCMD.CMDProtoKickOutMemberRequest] = PBCMD.CMDProtoUpdateTeamResponse,
        [PBCMD.CMDProtoMapReviveRequest] = PBCMD.CMDProtoPlayerHomeLandResponse,
        [PBCMD.CMDProtoPhysicalPowerBuyRequest] = PBCMD.CMDProtoUpdatephysicalPowerResponse,
        [PBCMD.CMDProtoResetPointRequest] = PBCMD.CMDProtoResetPointSucResponse,
    }.ToFrozenDictionary();

    static readonly FrozenDictionary<PBCMD, PBCMD?> answers =
        pay.Concat(give).Concat(throwAway).Concat(decide).ToFrozenDictionary(static request => request, FindAnswer);

    public static bool Contains(PBCMD request) => answers.ContainsKey(request);

    /// <summary>The message that answers a request of this table; null when it has none of its own.</summary>
    public static PBCMD? AnswerTo(PBCMD request) => answers[request];

    static PBCMD? FindAnswer(PBCMD request)
    {
        if (otherAnswers.TryGetValue(request, out var other))
            return other;

        var name = request.ToString().Replace("Request", "Response", StringComparison.Ordinal).Replace("C2S", "S2C", StringComparison.Ordinal);
        return Enum.TryParse<PBCMD>(name, out var answer) && answer != request ? answer : null;
    }
}
