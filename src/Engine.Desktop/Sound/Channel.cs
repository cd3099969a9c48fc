namespace Engine.Desktop;

/// <summary>
/// Plays one voice after the other. The game's thread says how, and the device's thread mixes: each writes only its own fields while
/// the channel is busy. The volume glides to what is wanted, since a leap is heard as a click.
/// </summary>
sealed class Channel
{
    /// <summary>Seconds from full volume to silence.</summary>
    const float QuickGlide = 0.02f, SceneFade = 0.4f;

    /// <summary>The last samples of a clip that doesn't go round fade, since a tune ends in the middle of a wave.</summary>
    const float Tail = 256;

    volatile bool isBusy;

    // The game's.
    SoundVoice? voice;
    volatile float wantedLeft;
    volatile float wantedRight;
    volatile float glide;
    volatile bool loops;
    volatile bool isPaused;
    volatile bool isCut;

    // The device's.
    Samples? samples;
    double place;
    float left;
    float right;

    public bool IsFree => voice is null && !isBusy;

    public void Begin(SoundVoice next)
    {
        voice = next;
        next.DeviceData = this;
        samples = Samples.Of(next.Clip);
        place = 0;
        glide = QuickGlide;
        isCut = false;
        Follow();
        left = wantedLeft;
        right = wantedRight;
        isBusy = samples.Count > 0;
    }

    /// <summary>Takes over what the voice does now. One whose time is up is heard to its end, since the device lags.</summary>
    public void Follow()
    {
        if (voice is null)
            return;

        if (voice.IsOver)
        {
            if (voice.Clip.IsDestroyed)
                glide = SceneFade;
            isCut = voice.IsStopped || voice.Clip.IsDestroyed;
            loops &= isCut;
            voice.DeviceData = null;
            voice = null;
            return;
        }

        // Both ears together get the same power from every side.
        var (volume, side) = voice.Heard;
        var (toRight, toLeft) = MathF.SinCos((Math.Clamp(side, -1, 1) + 1) * MathF.PI / 4);
        volume = Math.Clamp(volume, 0, 1);
        wantedLeft = volume * toLeft;
        wantedRight = volume * toRight;
        loops = voice.IsLooping;
        isPaused = voice.IsPaused;
    }

    /// <summary>Adds the next samples, left and right by turns.</summary>
    public void AddTo(Span<float> mix)
    {
        if (!isBusy)
            return;

        var ends = isCut;
        var goesRound = loops;
        var halts = ends || isPaused;
        var (toLeft, toRight) = halts ? (0, 0) : (wantedLeft, wantedRight);
        var stride = (double)samples!.Rate / Mixer.Rate;
        var most = 1 / (glide * Mixer.Rate);
        for (var i = 0; i < mix.Length && place < samples.Count && !(halts && IsSilent); i += 2)
        {
            left += Math.Clamp(toLeft - left, -most, most);
            right += Math.Clamp(toRight - right, -most, most);
            var heard = samples.At(place, goesRound);
            var rest = goesRound ? 1 : Math.Min(1, (float)(samples.Count - place) / Tail);
            mix[i] += heard.Left * left * rest;
            mix[i + 1] += heard.Right * right * rest;
            place += stride;
            if (goesRound && place >= samples.Count)
                place %= samples.Count;
        }

        if (place < samples.Count && !(ends && IsSilent))
            return;

        samples = null;
        isBusy = false;
    }

    bool IsSilent => left == 0 && right == 0;
}
