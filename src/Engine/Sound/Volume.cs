namespace Engine;

/// <summary>How loud the player wants music and everything else, from 0 to 1. It is kept between runs.</summary>
public sealed class Volume
{
    const string MusicKey = "musicVolume", EffectsKey = "effectsVolume";
    const int Percent = 100;

    public static Volume Current => World.Current.Get<Volume>();

    public float Music
    {
        get;
        set => Keep(MusicKey, field = value);
    } = Read(MusicKey);

    public float Effects
    {
        get;
        set => Keep(EffectsKey, field = value);
    } = Read(EffectsKey);

    static float Read(string key) => Math.Clamp(Settings.Current.GetInt(key, Percent), 0, Percent) / (float)Percent;

    static void Keep(string key, float value) => Settings.Current.Set(key, (int)MathF.Round(value * Percent));
}
