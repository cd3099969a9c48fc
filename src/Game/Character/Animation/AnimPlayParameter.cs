using Engine;

namespace Zell.Character;

/// <summary>A request to animate a body in a state.</summary>
public sealed class AnimPlayParameter(string state, int animState)
{
    public string MState { get; } = state;

    /// <summary>What kind of movement it is; see <see cref="AnimatorMState"/>.</summary>
    public int AnimState { get; } = animState;

    /// <summary>The game time of the request.</summary>
    public float createdTime { get; } = (float)Time.Now;

    public float speed { get; set; } = 1;

    public float transitionTime { get; set; } = 0.2f;

    /// <summary>How far into its clip the state begins.</summary>
    public float startNormalizeTime { get; set; }

    public List<IAnimEvent> lEvts { get; } = [];

    /// <summary>Called when the state has ended, or cancelled when another one took its place.</summary>
    public AnimEndEvt? endEvt { get; set; }

    public bool bPaused { get; set; }

    public void ResetEvts()
    {
        lEvts.Clear();
        endEvt = null;
    }
}
