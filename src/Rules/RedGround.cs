namespace Rules;

/// <summary>The ground that turns red before one of the late strikes: whoever has his feet off it isn't hit, however near he stands.</summary>
public static class RedGround
{
    /// <summary>Metres by which it is larger than the blow on all sides, since that also hits a shoulder.</summary>
    public const float Shoulder = 0.4f;

    const float Round = 360;

    /// <summary>The degrees that it covers.</summary>
    /// <param name="angle">Those of the blow; 0 for a strip.</param>
    /// <param name="reach">How many metres the blow reaches.</param>
    public static float AngleOf(float angle, float reach) => angle is > 0 and < Round
        ? MathF.Min(Round, angle + 2 * MathF.Asin(MathF.Min(1, Shoulder / reach)) * Round / MathF.Tau)
        : angle;
}
