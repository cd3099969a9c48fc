namespace Engine;

/// <summary>The states that an animator can be in, by name, with the clips that they play.</summary>
public class AnimatorController(IReadOnlyDictionary<string, AnimationClip?> states) : Asset
{
    public IReadOnlyDictionary<string, AnimationClip?> States { get; } = states;

    /// <summary>The state whose clip moves the legs of a body that does something else with its hands.</summary>
    public string MoveState { get; init; } = "movecombat";

    /// <summary>The clip that a state plays; null for a state that only holds a place.</summary>
    public virtual AnimationClip? Find(string state) => States.GetValueOrDefault(state);
}
