/*
 * Puts SceneBGMPlayer through scene changes, events and the on/off switch without loading a sound.
 * The constructor gives it two scene pieces and two event pieces; a test then calls OnLoaded with
 * a path and a clip, and so decides whether a piece comes in time, late or not at all. Frames lets
 * the fades run between those calls, and the checks read the SoundSource on the player's own
 * object. A clip is taken only if its path is the one wanted at that moment, so the order of
 * OnLoaded, Go and Frames matters.
 */
using CSV;
using Engine;
using Zell.Scene;

namespace Game.Tests.Scene;

/// <summary>Hands the player pieces of music by itself, as if they came from an archive.</summary>
public sealed class MusicTests : IDisposable
{
    readonly TestWorld world = new();

    public MusicTests()
    {
        // Answers any scene name with an empty scene, so that Go can load names that exist nowhere
        // else.
        world.World.Scenes.Source = name => new Template(SceneObject.Detached(name));
        // Volumes are in percent here and come out as fractions at the source: 50 becomes 0.5 and
        // 80 becomes 0.8.
        CSVMusicInfo.DataList.AddRange(
        [
            new() { iTriggerType = 1, iVolume = 50, sPath = "calm" },
            new() { iTriggerType = 2, iVolume = 80, sSceneName = "Home", sPath = "home" },
            Event("wave", "drums", 1),
            Event("boss", "horns", 2),
        ]);
    }

    static SceneBGMPlayer Player => SceneBGMPlayer.Instance;

    static SoundSource Source => Player.Object.Get<SoundSource>()!;

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Each_scene_has_its_music_and_others_the_usual_one()
    {
        var calm = Clip();
        var home = Clip();
        Player.OnLoaded("calm", calm);
        // Sixty frames make a second, so this is one and a half, long enough for a fade to reach
        // its full volume.
        world.Frames(90);
        Assert.Equal((true, 0.5f), (Source.IsPlaying, Source.Volume));

        Go("loading_code");
        Assert.False(Source.IsPlaying);
        Go("Home");
        // The scene wants "home" by now, so a late "calm" must not start.
        Player.OnLoaded("calm", calm);
        Assert.False(Source.IsPlaying);
        Player.OnLoaded("home", home);
        world.Frames(90);
        Assert.Equal((home, 0.8f), (Source.Clip, Source.Volume));
    }

    [GameFact]
    public void Switched_off_music_fades_and_stays_off_until_it_is_switched_on()
    {
        Player.OnLoaded("calm", Clip());
        world.Frames(90);
        Player.Enable(false);
        world.Frames(30);
        // Half a second into the fade, about half of the 0.5 is left; the remaining 60 frames then
        // bring it to a stop.
        Assert.InRange(Source.Volume, 0.2f, 0.3f);
        world.Frames(60);
        Assert.Equal((false, "False"), (Source.IsPlaying, Settings.Current.GetText("vrsk_BGM_Enable")));

        Go("Home");
        Player.OnLoaded("home", Clip());
        Assert.False(Source.IsPlaying);
        Player.Enable(true);
        // The clip handed over while the music was off was not kept for later, so it has to come
        // once more after switching on.
        Player.OnLoaded("home", Clip());
        world.Frames(90);
        Assert.Equal((true, 0.8f), (Source.IsPlaying, Source.Volume));
    }

    [GameFact]
    public void An_event_has_its_own_music_for_a_while()
    {
        var calm = Clip();
        var drums = Clip();
        Player.OnLoaded("calm", calm);
        world.Frames(90);
        Player.PlayEventBGM("wave");
        // The scene's piece arrives after the event has begun and must not take its place; the 70
        // frames let the old music fade out before the drums come.
        Player.OnLoaded("calm", calm);
        world.Frames(70);
        Player.OnLoaded("drums", drums);
        world.Frames(90);
        Assert.Equal((drums, true, 1), (Source.Clip, Source.Loop, Source.Volume));

        // Six seconds outlast the fDuration of 5, after which the scene's piece is accepted again,
        // no longer looped and back at its own volume.
        world.Frames(6 * 60);
        Player.OnLoaded("calm", calm);
        world.Frames(90);
        Assert.Equal((calm, false, 0.5f), (Source.Clip, Source.Loop, Source.Volume));
    }

    [GameFact]
    public void Music_that_never_comes_is_given_up_and_a_signal_ends_the_rest()
    {
        var calm = Clip();
        Player.OnLoaded("calm", calm);
        world.Frames(90);
        Player.PlayEventBGM("boss");
        // The horns are never handed over. After 130 frames the player must have stopped waiting
        // for them, or the "calm" that follows would be turned away.
        world.Frames(130);
        Player.OnLoaded("calm", calm);
        world.Frames(90);
        Assert.True(Source.IsPlaying);

        Player.PlayEventBGM("boss");
        world.Frames(70);
        Player.OnLoaded("horns", Clip());
        // Ten seconds are twice the fDuration, yet the horns play on, because end type 2 waits for
        // StopEventBGM.
        world.Frames(600);
        Assert.True(Source.IsPlaying);
        Player.StopEventBGM("wave");
        Player.StopEventBGM("boss");
        world.Frames(90);
        Assert.False(Source.IsPlaying);
    }

    [GameFact]
    public void An_event_that_is_switched_off_while_it_fades_gives_way_to_the_scene()
    {
        var calm = Clip();
        Go("Login");
        Player.PlayEventBGM("boss");
        world.Frames(70);
        Player.OnLoaded("horns", Clip());
        world.Frames(90);
        Player.StopEventBGM("boss");
        // Only ten frames of the fade have passed when the music is switched off, so the event is
        // caught halfway out. Afterwards the scene's piece must be taken without the event's
        // looping.
        world.Frames(10);
        Player.Enable(false);
        world.Frames(90);
        Player.Enable(true);
        world.Frames(90);
        Player.OnLoaded("calm", calm);
        world.Frames(90);
        Assert.Equal((calm, false, true), (Source.Clip, Source.Loop, Source.IsPlaying));
    }

    /// <summary>
    /// Builds a row that PlayEventBGM finds by its name. With endType 1 the piece ends after
    /// fDuration, with 2 it lasts until StopEventBGM names it.
    /// </summary>
    static CSVMusicInfo Event(string name, string clip, int endType) => new()
    {
        iTriggerType = 3,
        iEventStartType = 2,
        sEventParameter = name,
        iEventEndType = endType,
        sEventBGMPath = clip,
        fDuration = 5,
        iVolume = 100,
    };

    /// <summary>A silent piece of a hundred seconds.</summary>
    static SoundClip Clip() => SoundClip.Read(
    [
        .. "RIFF"u8, 0, 0, 0, 0, .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0, 4, 0, 0, 0, 8, 0, 0, 0, 2, 0, 16, 0,
        .. "data"u8, 32, 3, 0, 0, .. new byte[800],
    ]);

    void Go(string scene)
    {
        // Asks for the player before the scene changes, so that an instance made on first use is
        // already there to notice the change.
        _ = Player;
        world.World.Scenes.Load(scene);
        world.Frames();
    }
}
