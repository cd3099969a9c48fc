namespace Rules;

/// <summary>How many relief coupons a player can have, and how the server tells of them, for which there is no message.</summary>
public static class CouponRules
{
    /// <summary>Nothing in the store has this id. Among its counts it stands for the coupons that the player has.</summary>
    public const int CountId = 0;

    /// <summary>With so many no more come.</summary>
    public const int Most = 30;
}
