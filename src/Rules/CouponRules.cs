namespace Rules;

/// <summary>How the server tells of relief coupons, for which there is no message.</summary>
public static class CouponRules
{
    /// <summary>Nothing in the store has this id. Among its counts it stands for the coupons that the player has.</summary>
    public const int CountId = 0;
}
