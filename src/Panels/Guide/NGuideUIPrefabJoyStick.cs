using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>
/// Shows how to walk while the player doesn't: with the keys, or at the stick if that is on the screen. Whoever has walked a little by keys
/// knows it.
/// </summary>
public sealed class NGuideUIPrefabJoyStick : NGuideUIPrefab
{
    /// <summary>Seconds of walking after which nobody needs the keys any more.</summary>
    const float Lesson = 1;

    static readonly Vector3 HandOffset = new(-80, -70, 0);

    readonly TouchStick? stick;
    readonly bool isByKeys = WalkingHabit.Current.IsByKeys;
    float walked;

    /// <param name="uiroot">The scene's interface.</param>
    /// <param name="path">The template.</param>
    /// <param name="talk">What is said.</param>
    /// <param name="pos">The middle of the pad.</param>
    /// <param name="offset">From there to its edge.</param>
    public NGuideUIPrefabJoyStick(SceneObject uiroot, string path, string talk, Vector3 pos, float offset) : base(uiroot, path)
    {
        if (myRoot is null)
            return;

        var hand = myRoot.Find<TweenPosition>("hand");
        var swing = Vector3.UnitX * MathF.Abs(hand.From.X - hand.To.X) / 2;
        hand.From = pos + HandOffset + swing;
        hand.To = pos + HandOffset - swing;
        hand.Transform.LocalPosition = hand.From;

        var bubble = myRoot.Find("GuideTalk")!;
        var aside = offset + bubble.Find<Sprite>("leftArrow").Width + bubble.Find<Sprite>("bg").Width / 2;
        bubble.Transform.LocalPosition = pos + Vector3.UnitX * aside;
        bubble.Find<Label>("Label").Text = talk;

        var keys = myRoot.Find("Keys")!;
        keys.Find<Label>("Label").Text = talk;
        keys.SetActive(isByKeys);
        bubble.SetActive(!isByKeys);
        hand.Object.SetActive(!isByKeys);

        stick = uiroot.GetAbove<CharacterUICtrller>()?.Stick;
        stick?.Moved += OnMoved;
        stick?.MoveEnded += OnMoveEnded;
    }

    public override void Destroy()
    {
        base.Destroy();
        stick?.Moved -= OnMoved;
        stick?.MoveEnded -= OnMoveEnded;
    }

    void OnMoved(TouchStick moved)
    {
        walked += Time.Delta;
        myRoot.OrNull()?.SetActive(false);
    }

    void OnMoveEnded(TouchStick moved) => myRoot.OrNull()?.SetActive(!isByKeys || walked < Lesson);
}
