namespace SDK;

/// <summary>What the player gets for watching an advertisement.</summary>
public enum ERewardVideoAdType
{
    DailyMallGift = 1,
    MakeAcceleration = 2,
    RecoverStamina = 3,
}
