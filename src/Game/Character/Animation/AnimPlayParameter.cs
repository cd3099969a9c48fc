using Engine;

namespace Zell.Character;

/// <summary>A request to animate a body in a state.</summary>
public sealed class AnimPlayParameter(string state, int animState)
{
    const float UsualTransition = 0.2f;

    public string MState { get; } = state;

    /// <summary>What kind of movement it is; see <see cref="AnimatorMState"/>.</summary>
    public int AnimState { get; } = animState;

    /// <summary>The game time of the request.</summary>
    public float createdTime { get; private set; } = (float)Time.Now;

    public float speed { get; set; } = 1;

    public float transitionTime { get; set; } = UsualTransition;

    /// <summary>How far into its clip the state begins.</summary>
    public float startNormalizeTime { get; set; }

    public List<IAnimEvent> lEvts { get; } = [];

    /// <summary>Called when the state has ended, or cancelled when another one took its place.</summary>
    public AnimEndEvt? endEvt { get; set; }

    public bool bPaused { get; set; }

    /// <summary>Makes the request as it was when it was new.</summary>
    public AnimPlayParameter Renew()
    {
        createdTime = (float)Time.Now;
        speed = 1;
        transitionTime = UsualTransition;
        startNormalizeTime = 0;
        bPaused = false;
        ResetEvts();
        return this;
    }

    public void ResetEvts()
    {
        lEvts.Clear();
        endEvt = null;
    }
}
