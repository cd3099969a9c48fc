namespace Engine;

/// <summary>A controller in which one body plays clips of its own.</summary>
public sealed class AnimatorOverrides : AnimatorController
{
    readonly AnimatorController original;
    readonly Dictionary<string, AnimationClip> own = [];

    public AnimatorOverrides(AnimatorController original)
        : base(original.States)
    {
        this.original = original;
        MoveState = original.MoveState;
    }

    public void Set(string state, AnimationClip clip) => own[state] = clip;

    public override AnimationClip? Find(string state) => own.GetValueOrDefault(state) ?? original.Find(state);
}
