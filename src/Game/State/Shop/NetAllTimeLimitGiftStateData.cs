namespace Zell.GameData;

/// <summary>The gifts that are offered for a while.</summary>
// The rest is not built yet.
public sealed partial class NetAllTimeLimitGiftStateData
{
    /// <summary>Looks whether the home has earned the player an offer.</summary>
    public void CheckTrriggerCondition()
    {
    }

    /// <summary>Whether one is offered that has not been bought.</summary>
    public bool NeedShowBtn() => false;
}

partial class NetData
{
    [PlayersOwn] public NetAllTimeLimitGiftStateData? NetAllTimeLimitGiftStateData { get; set; }
}
