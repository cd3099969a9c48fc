using Engine;

namespace Zell.Character;

/// <summary>An effect that begins a little later.</summary>
public sealed class DelayedAttachEffect(ICAttachedEffect e, LoadEffectData.State s, float delay, string animName)
{
    public ICAttachedEffect Effect { get; } = e;

    /// <summary>The game time at which it begins.</summary>
    public double AttachTime { get; } = Time.Now + delay;

    public LoadEffectData.State CreateState { get; } = s;

    public string AnimName { get; } = animName;
}
