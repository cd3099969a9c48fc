using Engine;

namespace Zell.UI;

/// <summary>The mark that a finger leaves for a moment. It plays anew each time it is shown.</summary>
public sealed class ClickEffect : Component
{
    const float mLife = 1;

    double mStartTime;

    public bool IsDead => mLife < Time.Now - mStartTime;

    public void Begin()
    {
        mStartTime = Time.Now;
        Object.SetActive(true);
        foreach (var tween in Object.GetAllBelow<Tween>())
        {
            tween.ResetToBeginning();
            tween.PlayForward();
        }
    }
}
