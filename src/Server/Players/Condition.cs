namespace Server;

/// <summary>Tells whether somebody can do anything at all.</summary>
static class Condition
{
    /// <summary>Neither dead nor near it.</summary>
    public static bool IsUp(this Player player) => player.Get<VitalState>().Health > 0;

    /// <summary>He has been down not long ago. If he falls again, nobody can help him up.</summary>
    public static bool IsWeak(this Player player) => player.Get<VitalState>().WeakTime > 0;
}
