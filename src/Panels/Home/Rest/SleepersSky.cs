using System.Numerics;
using Engine;
using Zell.Scene;

namespace Zell.UI;

/// <summary>The sky over a sleeper, in which sun and moon go their way while the hours run.</summary>
sealed class SleepersSky(SceneObject root)
{
    /// <summary>Seconds from moonrise to nightfall, and from the end of the night until the sun is up.</summary>
    const float Moonrise = 240, Moonset = 90;

    /// <summary>Half the width and the height of the way over the picture.</summary>
    const float Width = 460, Height = 100;

    static readonly Color sunlight = new(1, 0.8f, 0.45f);

    readonly Sprite ground = root.Find<Sprite>("Ground");
    readonly Sprite stars = root.Find<Sprite>("Stars");
    readonly Sprite moon = root.Find<Sprite>("Ways/Moon");
    readonly Sprite sun = root.Find<Sprite>("Ways/Sun");

    public void Show()
    {
        var look = SceneLook.Current;
        ground.Color = look.AmbientSky;
        stars.Alpha = SunLightSwitcher.Darkness;
        sun.Color = Color.Lerp(look.FogColor, sunlight, 0.5f);

        // One goes up where the other has gone down.
        var night = SunLightSwitcher.NightLength + Moonrise + Moonset;
        var day = SunLightSwitcher.DayLength - night;
        var sinceMoonrise = (night + day - SunLightSwitcher.UntilDark + Moonrise) % (night + day);
        Place(moon, sinceMoonrise / night);
        Place(sun, (sinceMoonrise - night) / day);
    }

    /// <summary>Lets it rise on the left and set on the right.</summary>
    static void Place(Sprite light, float part)
    {
        var (height, way) = MathF.SinCos(part * MathF.PI);
        light.Transform.LocalPosition = new Vector3(-way * Width, height * Height, 0);
        light.Alpha = part is > 0 and < 1 ? MathF.Min(1, height * 4) : 0;
    }
}
