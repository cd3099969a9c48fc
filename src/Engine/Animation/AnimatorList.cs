namespace Engine;

/// <summary>Moves all running animators on, once a frame.</summary>
sealed class AnimatorList
{
    readonly List<Animator> animators = [];

    public AnimatorList() => World.Current.AddStep(FrameStage.Animation, Step);

    public void Add(Animator animator) => animators.Add(animator);

    public void Remove(Animator animator) => animators.Remove(animator);

    void Step()
    {
        var seconds = World.Current.Clock.DeltaTime;
        for (var i = 0; i < animators.Count; i++)
            animators[i].Advance(seconds);
    }
}
