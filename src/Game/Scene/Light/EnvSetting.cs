using Engine;
using Zell.Character;

namespace Zell.Scene;

/// <summary>The light at one time of the day; between two of them everything is blended.</summary>
/// <param name="Time">Seconds from the beginning of the day.</param>
/// <param name="LightColor">The colour of the sun and of the haze.</param>
/// <param name="SkyColor">What shines from above.</param>
/// <param name="EquatorColor">What shines from the sides.</param>
/// <param name="LightAngle">How far the sun has turned about its axis, in degrees.</param>
/// <param name="CharacterLightIntense">How strong the lamp is that the player carries.</param>
public readonly record struct EnvSetting(
    float Time, Color LightColor, Color SkyColor, Color EquatorColor, float LightAngle, float CharacterLightIntense)
{
    const int Values = 6;

    static readonly Color usualEquator = new(0.13f, 0.13f, 0.13f);

    public EnvSetting()
        : this(0, default, default, usualEquator, 10, 0)
    {
    }

    /// <summary>Reads the values in their order with blanks between them, such as "300 ffc998 8ea7c6 736770 40 0".</summary>
    public static bool TryParse(string text, out EnvSetting setting)
    {
        setting = default;
        if (text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) is not { Length: Values } parts
            || !Numbers.TryFloat(parts[0], out var time)
            || !Color.TryParse(parts[1], out var light)
            || !Color.TryParse(parts[2], out var sky)
            || !Color.TryParse(parts[3], out var equator)
            || !Numbers.TryFloat(parts[4], out var angle)
            || !Numbers.TryFloat(parts[5], out var lamp))
        {
            return false;
        }

        setting = new EnvSetting(time, light, sky, equator, angle, lamp);
        return true;
    }

    /// <summary>What lies between two settings; only the time is that of the first.</summary>
    public static EnvSetting Blend(in EnvSetting a, in EnvSetting b, float part) => new(
        a.Time,
        Color.Lerp(a.LightColor, b.LightColor, part),
        Color.Lerp(a.SkyColor, b.SkyColor, part),
        Color.Lerp(a.EquatorColor, b.EquatorColor, part),
        float.Lerp(a.LightAngle, b.LightAngle, part),
        float.Lerp(a.CharacterLightIntense, b.CharacterLightIntense, part));
}
