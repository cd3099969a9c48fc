/*
 * Checks which ambient sounds can be heard as the valley's clock moves on and when sound effects
 * are switched off, by running a real game and reading its list of voices.
 */
using Engine;
using Stage.Driving;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Tests;

public sealed class ValleyTests : IDisposable
{
    readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    [GameFact]
    public void Birds_sing_by_day_and_crickets_by_night_until_sounds_are_switched_off()
    {
        game.Enter();
        Assert.Equal(["birds", "wind"], Heard());
        World.Current.Clock.UtcOffset += TimeSpan.FromSeconds(2200);
        Assert.Equal(["night", "wind"], Heard());
        NetData.Instance.Options!.RefreshPlaySoundEffect(false);
        Assert.Empty(Heard());
    }

    string[] Heard()
    {
        // A few frames let the voices follow the changed clock or setting; the names are sorted,
        // so voice order doesn't matter.
        for (var i = 0; i < 3; i++)
            game.Frame();
        var voices = World.Current.Get<SoundList>().Voices.Where(
            voice => voice.IsPlaying && voice.Heard.Volume > 0 && voice.Source?.Object.Get<AmbientSound>() is not null);
        return [.. voices.Select(voice => voice.Clip.Name).Order()];
    }
}
