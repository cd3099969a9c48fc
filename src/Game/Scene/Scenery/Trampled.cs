using System.Numerics;
using Engine;
using Zell.Character;

namespace Zell.Scene;

/// <summary>A plant that a vehicle presses to the ground. Everybody else walks through it.</summary>
[Element("Trampled")]
public sealed class Trampled : Component, ITriggerListener
{
    /// <summary>The part of its height that is left, and the seconds that it takes.</summary>
    const float Rest = 0.2f, Duration = 0.15f;

    [NotCopied] Vector3? whole;

    public void OnEntered(Collider other)
    {
        if (whole is null && other.Object.Get<ChariotComponent>() is not null)
            Run(Press(Transform.LocalScale));
    }

    public void OnLeft(Collider other)
    {
    }

    /// <summary>Scenery that is streamed stands upright elsewhere.</summary>
    protected override void OnHidden()
    {
        if (whole is { } size)
            Transform.LocalScale = size;
        whole = null;
    }

    IEnumerator<IWaitable?> Press(Vector3 size)
    {
        whole = size;
        for (var part = 0f; part < 1;)
        {
            yield return null;
            part = MathF.Min(part + Time.Delta / Duration, 1);
            Transform.LocalScale = size with { Y = size.Y * float.Lerp(1, Rest, part) };
        }
    }
}
