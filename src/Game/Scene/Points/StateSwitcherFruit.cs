/*
 * Shows the fruit only in the Normal state; being used up leads straight to Dead, with no fall
 * between.
 */
using Engine;

namespace Zell.Scene;

/// <summary>A plant that is bare once it has been picked.</summary>
[Element("StateSwitcherFruit")]
public sealed class StateSwitcherFruit : StateSwitcher
{
    public SceneObject? fruit { get; set; }

    public SceneObject? remain { get; set; }

    public override void DoSomethingWith() => SetState(State.Dead);

    public override void RefreshState()
    {
        // With a part missing, or in a falling state, the model stays as it is.
        if (fruit.Missing() || remain.Missing() || CurState is not (State.Normal or State.Dead))
            return;

        fruit.SetActive(CurState == State.Normal);
        remain.SetActive(true);
    }
}
