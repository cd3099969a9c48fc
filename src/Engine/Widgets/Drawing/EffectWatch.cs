namespace Engine;

/// <summary>
/// Has panels drawn anew while there are particles in them, and shows the effects of the interface that stand in no panel over all others.
/// </summary>
sealed class EffectWatch
{
    readonly HashSet<ParticleEffect> lively = [];

    public Painter Painter { get; } = new();

    /// <summary>Looks at all effects; true when those outside the panels show something new.</summary>
    public bool Refresh(PixelView view)
    {
        var before = Painter.Corners.Length;
        Painter.Begin(ScreenBox.Everything, view.Scale);
        var effects = World.Current.Get<EffectList>().Effects;
        for (var i = 0; i < effects.Count; i++)
        {
            var effect = effects[i];
            if (effect.Object.Layer != Layers.UI || !IsOrWasAlive(effect))
                continue;

            if (Panel.Of(effect.Object) is { } panel)
                panel.Touch();
            else
                EffectDrawing.Show(Painter, effect, view, 1);
        }

        return before > 0 || Painter.Corners.Length > 0;
    }

    /// <summary>The panel has to be drawn once more when the last particle has gone.</summary>
    bool IsOrWasAlive(ParticleEffect effect)
    {
        if (!effect.IsAlive)
            return lively.Remove(effect);

        lively.Add(effect);
        return true;
    }
}
