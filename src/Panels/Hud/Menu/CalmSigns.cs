using System.Numerics;
using Engine;
using Zell.Character;

namespace Zell.UI;

/// <summary>
/// The board of the features' signs and the diary's line. Nobody needs them in a fight, so they leave the screen while somebody is after the
/// player, and are back as soon as the fight is over: he may look for them there.
/// </summary>
sealed class CalmSigns(SceneObject menu)
{
    const float BoardLift = 90;

    /// <summary>Takes the diary's line beyond the closed chat, which would keep its key from it.</summary>
    const float LineShift = 700;

    const float LeaveTime = 0.25f;

    readonly SignBoard board = menu.Find<SignBoard>("RightTop/Board");
    readonly Vector3 boardPlace = menu.Find("RightTop/Board")!.Transform.LocalPosition;
    readonly SceneObject? diary = menu.Find("Left/DiaryLeftLong(Clone)");

    /// <summary>0 for on the screen, 1 for gone.</summary>
    float away;

    public void Update()
    {
        // Whoever asks for the signs finds them in their places, and clicks there at once.
        var step = Time.Delta / LeaveTime;
        var next = board.IsOpen ? 0 : Math.Clamp(Danger.Current.IsCalm ? 0 : 1, away - step, away + step);
        if (next == away)
            return;

        away = next;
        board.Transform.LocalPosition = boardPlace + new Vector3(0, BoardLift * away, 0);
        board.Arrange();
        diary.OrNull()?.Transform.LocalPosition = new Vector3(-LineShift * away, 0, 0);
    }
}
