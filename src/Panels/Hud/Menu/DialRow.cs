using Engine;

namespace Zell.UI;

/// <summary>Puts the signs below the player's picture side by side. Those that are hidden take no room.</summary>
sealed class DialRow(SceneObject leftTop)
{
    const float Step = 42;

    static readonly string[] names = ["HungerBar", "ThirstyBar", "BrainBar", "BioHpBar", "Radiation"];

    readonly SceneObject[] dials = [.. names.Select(name => leftTop.Find(name)).OfType<SceneObject>()];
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
    }
}
