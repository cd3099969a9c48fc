/*
 * Checks how the sun, the fog and the player's lamp follow a list of settings over a repeating
 * day. Make builds a camera, a sun with its SunLightSwitcher and a lamp, and Pass then moves time
 * on by one long frame. The clock starts ten minutes after midnight, 600 seconds, which is a whole
 * number of the short days used here, so the tests begin at second 0 of a day. SunLightSwitcher
 * keeps static state that outlasts a single sun, which the tests of the countdowns and of the
 * first day rely on.
 */
using Engine;
using Zell.Scene;

namespace Game.Tests.Scene;

public class DaylightTests
{
    static readonly Color red = new(1, 0, 0), blue = new(0, 0, 1);

    [GameFact]
    public void The_day_blends_from_one_time_to_the_next_and_begins_at_midnight()
    {
        using var world = new TestWorld();
        world.World.Clock.UtcNow = new DateTime(2031, 5, 6, 0, 10, 0, DateTimeKind.Utc);
        var (sun, lamp) = Make(world, new(0, red, red, red, 0, 0), new(300, blue, blue, blue, 90, 1), new(600, red, red, red, 0, 0));
        Assert.InRange(SceneLook.Current.FogColor.R, 0.99f, 1);

        // Second 150 is halfway between the settings at 0 and 300, so red falls from 1 to 0.5 and
        // the lamp rises from 0 to 0.5.
        Pass(world, 150);
        Assert.Equal((0.5f, 0.5f), (MathF.Round(sun.Color.R, 2), MathF.Round(lamp.Intensity, 2)));
        Assert.True(sun.CastsShadow);
        Pass(world, 130);
        Assert.False(sun.CastsShadow);
        // Second 589, where the lamp has faded to about 0.04: its object is switched off. Twelve
        // seconds later the day has begun again at second 1.
        Pass(world, 309);
        Assert.False(lamp.Object.ActiveSelf);
        Pass(world, 12);
        Assert.InRange(sun.Color.R, 0.99f, 1);

        var camera = Camera.Main!;
        camera.Enabled = false;
        // Set by hand so that the false below can only come from the frame that ran without a main
        // camera.
        sun.CastsShadow = true;
        world.Frames();
        Assert.False(sun.CastsShadow);
        // The switcher has to go on working after its lamp is gone.
        lamp.Object.DestroyNow();
        camera.Enabled = true;
        world.Frames();
        Assert.True(sun.CastsShadow);
    }

    [GameFact]
    public void It_is_told_how_long_the_day_lasts_and_the_night()
    {
        using var world = new TestWorld();
        world.World.Clock.UtcNow = new DateTime(2031, 5, 6, 0, 10, 0, DateTimeKind.Utc);
        // The sun has no light from 300 to 400, which counts as dark. The lamp brightens from 0 to
        // 300 and fades from 400 to 600.
        Make(world, new(0, red, red, red, 0, 0), new(300, default, blue, blue, 0, 1),
            new(400, default, blue, blue, 0, 1), new(600, red, red, red, 0, 0));
        Assert.Equal((300, 0), (SunLightSwitcher.UntilDark, SunLightSwitcher.UntilLight));

        // The player takes it for night for longer: while his lamp is bright.
        Assert.Equal((240, 0), (SunLightSwitcher.UntilDusk, SunLightSwitcher.UntilDawn));

        Pass(world, 350);
        // At second 350 the next darkness is 600 - 350 + 300 = 550 away. A countdown is 0 while
        // its state already holds.
        Assert.Equal((550, 50), (SunLightSwitcher.UntilDark, SunLightSwitcher.UntilLight));
        Assert.Equal((0, 90), (SunLightSwitcher.UntilDusk, SunLightSwitcher.UntilDawn));
        Pass(world, 100);
        Assert.Equal((450, 0), (SunLightSwitcher.UntilDark, SunLightSwitcher.UntilLight));
        Assert.Equal((390, 0), (SunLightSwitcher.UntilDusk, SunLightSwitcher.UntilDawn));

        // The player's own sun can be ahead of the clock.
        SunLightSwitcher.Ahead = 500;
        // 450 + 500 is 950, which is second 350 of the day again. No frame is needed, as the
        // values are worked out when read.
        Assert.Equal((550, 50), (SunLightSwitcher.UntilDark, SunLightSwitcher.UntilLight));
    }

    [GameFact]
    public void A_new_role_has_its_first_day_on_all_maps_together()
    {
        using var world = new TestWorld();
        world.World.Clock.UtcNow = new DateTime(2031, 5, 6, 0, 10, 0, DateTimeKind.Utc);
        SunLightSwitcher.FirstCreateCharacter = true;
        Assert.Equal(1, RedOfNextMap());
        Pass(world, 150);
        // The second map continues at second 150 and doesn't start the first day anew.
        Assert.Equal(0.5f, RedOfNextMap());

        // It goes on after a restart, as long as the server remembers by how much he is ahead.
        SunLightSwitcher.FirstCreateCharacter = false;
        Assert.Equal(0.5f, RedOfNextMap());

        float RedOfNextMap() =>
            MathF.Round(Make(world, new(0, red, red, red, 0, 0), new(300, blue, blue, blue, 0, 0)).Sun.Color.R, 2);
    }

    [GameTheory]
    [InlineData("300 ff0000 00ff00 0000ff 40.5 0.2", true)]
    [InlineData("300 ff0000 00ff00 0000ff 40.5", false)]
    [InlineData("300 red 00ff00 0000ff 40 0", false)]
    public void A_time_of_the_day_is_read_from_six_values(string text, bool isValid)
    {
        Assert.Equal(isValid, EnvSetting.TryParse(text, out var setting));
        if (isValid)
            Assert.Equal((300f, red, blue, 40.5f, 0.2f),
                (setting.Time, setting.LightColor, setting.EquatorColor, setting.LightAngle, setting.CharacterLightIntense));
    }

    static (Light Sun, Light Lamp) Make(TestWorld world, params EnvSetting[] day)
    {
        new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        var item = new SceneObject("sun");
        // The item stays inactive until the settings and the lamp are in place, so the switcher
        // doesn't start without them. The frame afterwards applies the first colours.
        item.SetActive(false);
        var light = item.Add<Light>();
        var switcher = item.Add<SunLightSwitcher>();
        switcher.Setting = day;
        switcher.CharacterLight = new SceneObject("lamp").Add<Light>();
        item.SetActive(true);
        world.Frames();
        return (light, switcher.CharacterLight);
    }

    static void Pass(TestWorld world, float seconds) => world.Frames(1, seconds);
}
