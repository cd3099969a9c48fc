using System.Numerics;
using Engine;

namespace Zell.Utils;

/// <summary>Small helpers of all parts of the game.</summary>
public static partial class Tools
{
    /// <summary>How steeply things that fall or jump set off and land.</summary>
    public const float curve_in_tangent = 5.425f;

    public const float curve_out_tangent = -5.426f;

    const string LastServerKey = "LastSevrerId";

    public static float EaseOutSine(float t, float b, float c, float d) => b + c * MathF.Sin(t / d * (MathF.PI / 2));

    /// <summary>Makes a colour of red, green and blue from 0 to 255.</summary>
    public static Color ParseColor(float[] values) => new(Share(values[0]), Share(values[1]), Share(values[2]));

    /// <summary>Whether the main camera has a place in its picture.</summary>
    public static bool IsInViewport(Vector3 position) =>
        Camera.Main?.ToViewport(position) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };

    /// <summary>Whether the screen has the shape of a tablet.</summary>
    public static bool ValidateIpadDevice() => Screen.Current is { Height: >= 1, Aspect: < 1.4f };

    public static void SaveLoginServer(string serverId)
    {
        Settings.Current.Set(LastServerKey, serverId);
        Settings.Current.Save();
    }

    public static string GetLoginServerId() => Settings.Current.GetText(LastServerKey);

    static float Share(float value) => Math.Clamp(value / 255, 0, 1);
}
