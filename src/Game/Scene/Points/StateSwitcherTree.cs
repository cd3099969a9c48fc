using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>A tree that falls over, lies for a moment and leaves its stump.</summary>
[Element("StateSwitcherTree")]
public sealed class StateSwitcherTree : StateSwitcher
{
    const float Lying = 90;

    float mfFallingPast;

    /// <summary>What falls.</summary>
    public SceneObject? spruce { get; set; }

    /// <summary>The stump.</summary>
    public SceneObject? remain { get; set; }

    /// <summary>The foot of the standing tree.</summary>
    public SceneObject? spruce_trunk { get; set; }

    /// <summary>The share of a right angle at each share of the fall.</summary>
    public Curve fallingCurve { get; set; } = new();

    /// <summary>In seconds.</summary>
    public float FallDuration { get; set; } = 1;

    /// <summary>The seconds for which the fallen tree lies.</summary>
    public float FallFadeOut { get; set; } = 1;

    bool IsWhole => spruce.Exists() && remain.Exists();

    public override void DoSomethingWith()
    {
        if (!IsWhole)
            return;

        CurState = State.Falling;
        Show(hasCrown: true, isCut: true);
        PlaceSound.Play(PlaceSound.TreeFall, Transform.Position);
    }

    public override void RefreshState()
    {
        if (IsWhole && CurState is State.Normal or State.Dead)
            Show(hasCrown: CurState == State.Normal, isCut: CurState == State.Dead);
    }

    public override void OnUpdate()
    {
        if (CurState is not (State.Falling or State.FallDown) || !IsWhole)
            return;

        mfFallingPast += Time.Delta;
        if (CurState == State.Falling)
        {
            spruce!.Transform.LocalAngles = new(Lying * fallingCurve.At(FallDuration > 0 ? mfFallingPast / FallDuration : 1), 0, 0);
            if (mfFallingPast >= FallDuration)
            {
                CurState = State.FallDown;
                mfFallingPast = 0;
            }
        }
        else if (mfFallingPast >= FallFadeOut)
        {
            SetState(State.Dead);
        }
    }

    void Show(bool hasCrown, bool isCut)
    {
        spruce!.SetActive(hasCrown);
        spruce.Transform.LocalRotation = Quaternion.Identity;
        remain!.SetActive(isCut);
        spruce_trunk?.SetActive(!isCut);
        mfFallingPast = 0;
    }
}
