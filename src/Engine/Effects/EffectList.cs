namespace Engine;

/// <summary>Moves the particles of all running effects on, once a frame.</summary>
sealed class EffectList
{
    readonly List<ParticleEffect> effects = [];

    public EffectList() => World.Current.AddStep(FrameStage.Animation, Step);

    public IReadOnlyList<ParticleEffect> Effects => effects;

    public void Add(ParticleEffect effect) => effects.Add(effect);

    public void Remove(ParticleEffect effect) => effects.Remove(effect);

    void Step()
    {
        foreach (var effect in effects)
            effect.Step(Time.Delta);
    }
}
