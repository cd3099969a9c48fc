using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Tells how to walk, for as long as the player doesn't.</summary>
public sealed class NGuideUIPrefabJoyStick : NGuideUIPrefab
{
    static readonly Vector3 HandOffset = new(-80, -70, 0);

    readonly TouchStick? stick;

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

    void OnMoved(TouchStick moved) => myRoot.OrNull()?.SetActive(false);

    void OnMoveEnded(TouchStick moved) => myRoot.OrNull()?.SetActive(true);
}
