using Engine;

namespace Zell.UI;

/// <summary>
/// Puts the signs below the player's picture side by side, and the text about them behind, also behind the badges. What is hidden takes no
/// room.
/// </summary>
sealed class DialRow(SceneObject leftTop)
{
    const float Step = 42;

    /// <summary>The text begins so far before the middle of the place where the next sign would be.</summary>
    const float TextLead = 16;

    /// <summary>A badge is as wide as the words below it.</summary>
    const float BadgeStep = 56;

    static readonly string[] names = ["HungerBar", "ThirstyBar", "BrainBar", "BioHpBar", "Radiation"];

    readonly SceneObject[] dials = [.. names.Select(name => leftTop.Find(name)).OfType<SceneObject>()];
    readonly SceneObject complaint = leftTop.Find("Complaint")!;
    readonly SceneObject badges = leftTop.Find("Grid")!;
    readonly float start = leftTop.Find(names[0])!.Transform.LocalPosition.X;

    public void Arrange()
    {
        var place = start;
        foreach (var dial in dials)
        {
            if (!dial.ActiveSelf)
                continue;

            dial.Transform.LocalPosition = dial.Transform.LocalPosition with { X = place };
            place += Step;
        }

        for (var i = 0; i < badges.ChildCount; i++)
        {
            if (badges[i].ActiveSelf)
                place = Math.Max(place, leftTop.Transform.ToLocal(badges[i].Transform.Position).X + BadgeStep);
        }

        complaint.Transform.LocalPosition = complaint.Transform.LocalPosition with { X = place - TextLead };
    }
}
