using Engine;

namespace Zell.UI;

/// <summary>Puts the signs below the player's picture side by side, and the text about them behind. What is hidden takes no room.</summary>
sealed class DialRow(SceneObject leftTop)
{
    const float Step = 42;

    /// <summary>The text begins so far before the middle of the place where the next sign would be.</summary>
    const float TextLead = 16;

    static readonly string[] names = ["HungerBar", "ThirstyBar", "BrainBar", "BioHpBar", "Radiation"];

    readonly SceneObject[] dials = [.. names.Select(name => leftTop.Find(name)).OfType<SceneObject>()];
    readonly SceneObject complaint = leftTop.Find("Complaint")!;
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

        complaint.Transform.LocalPosition = complaint.Transform.LocalPosition with { X = place - TextLead };
    }
}
