using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Where sign, name and buttons of a place hang: over it, as long as the display or another place doesn't cover them there.
/// </summary>
partial class MapCellCtrl
{
    /// <summary>The height from which on the buttons stand below a place: above it are the player's stamina and his purse.</summary>
    const float UpperRim = 175;
    const float ButtonsAbove = 88, ButtonsBelow = -62;

    /// <summary>From the middle of a sign to where its name begins.</summary>
    const float NameStart = 34;

    /// <summary>In square points: nobody makes room for less.</summary>
    const float Bearable = 60;

    /// <summary>What is shown at the edge lies over the place, and its sign hangs beside that.</summary>
    bool isAside;
    bool isNameLeft;

    [field: ThreadStatic] static List<(Vector2 Low, Vector2 High)> Display => field ??= [];

    [field: ThreadStatic] static List<(Vector2 Low, Vector2 High)> Others => field ??= [];

    /// <summary>A place that will go has its name and its time in place of a sign.</summary>
    bool HasSign => _MapIcon.Object.ActiveSelf;

    /// <summary>From the point over a place to the middle of its sign.</summary>
    float SignHeight => HasSign ? 34 : 2;

    /// <summary>Half the size of a sign, with some air.</summary>
    Vector2 SignReach => new(HasSign ? 28 : 72, 32);

    /// <summary>The signs of the others move, too, and come and go.</summary>
    bool MakesRoom => isAside || isNameLeft || ShownButton is not null;

    SceneObject? ShownButton =>
        _Enter.ActiveSelf ? _Enter : _TeamEnter.ActiveSelf ? _TeamEnter : _SpeedUp.ActiveSelf ? _SpeedUp : null;

    Vector2 HalfScreen => _UIRoot.GetAbove<UIRoot>() is { } screen ? new Vector2(screen.ActiveWidth, screen.ActiveHeight) / 2 : default;

    void Hang(Camera uiCamera, Vector3 pixel)
    {
        Display.Clear();
        ClearArea.AddTo(Display, _UIRoot.Transform);
        Others.Clear();
        for (var i = 0; i < _UIRoot.ChildCount; i++)
        {
            if (_UIRoot[i] != SelfTran && _UIRoot[i].ActiveSelf)
                PlaceAreas.Add(_UIRoot[i], Others);
        }

        var place = _UIRoot.Transform.ToLocal(uiCamera.FromScreen(pixel)).AsVector2();
        var middle = place + Vector2.UnitY * SignHeight;
        isAside = PlaceAreas.Shared((place - SignReach, middle + SignReach), Display) > 0;
        if (isAside)
            place = FindRoom(middle) - Vector2.UnitY * SignHeight;
        SelfTran.Transform.LocalPosition = new(place, 0);
        if (HasSign)
            PlaceName(place);
        if (ShownButton is { } button)
            PlaceButtons(place, button.Get<Widget>()!.Size / 2);
    }

    /// <summary>The nearest place for the middle of a sign that nothing covers.</summary>
    Vector2 FindRoom(Vector2 middle)
    {
        // What a sign keeps from the sides and the top of the screen. One that a side cuts off already may stay there.
        const float Margin = 36;
        var edge = HalfScreen - new Vector2(Margin);
        var side = MathF.Max(edge.X, MathF.Abs(middle.X));
        middle.Y = MathF.Min(middle.Y, edge.Y);
        var best = middle;
        var least = float.MaxValue;
        for (var i = -1; i < 2 * (Display.Count + Others.Count); i++)
        {
            for (var k = -1; k < 2 * (Display.Count + Others.Count); k++)
            {
                var other = new Vector2(i < 0 ? middle.X : Beside(i).X, k < 0 ? middle.Y : Beside(k).Y);
                var way = Vector2.DistanceSquared(other, middle);
                if (way >= least || MathF.Abs(other.X) > side || other.Y > edge.Y)
                    continue;

                var sign = (other - SignReach, other + SignReach);
                if (PlaceAreas.Shared(sign, Display) + PlaceAreas.Shared(sign, Others) > 1)
                    continue;

                least = way;
                best = other;
            }
        }

        return best;

        // Left of or below an area for even numbers, right of or above it for odd ones.
        Vector2 Beside(int number)
        {
            var (low, high) = number / 2 < Display.Count ? Display[number / 2] : Others[number / 2 - Display.Count];
            return number % 2 == 0 ? low - SignReach : high + SignReach;
        }
    }

    /// <summary>
    /// A name stands right of its sign, or left of it where the purse or the screen's edge would cut it off. What can't be read there either isn't
    /// written.
    /// </summary>
    void PlaceName(Vector2 place)
    {
        const float Padlock = 22;
        var locked = lockedTill.Object.Parent!;
        var lockedWidth = Padlock + lockedTill.PrintedSize.X;
        var width = MathF.Max(placeName.PrintedSize.X, locked.ActiveSelf ? lockedWidth : 0);
        isNameLeft = IsHidden(NameStart, isAside);
        var isWritten = !isNameLeft || !IsHidden(-NameStart - width, true);
        placeName.Alpha = isWritten ? 1 : 0;
        for (var i = 0; i < locked.ChildCount; i++)
            locked[i].SetActive(isWritten);
        Write(placeName.Transform, placeName.PrintedSize.X);
        Write(locked.Transform, lockedWidth);

        // Something lies over words that begin there, or the screen ends.
        bool IsHidden(float start, bool alsoByOthers)
        {
            var from = place + new Vector2(start, SignHeight - placeName.Height / 2);
            var area = (from, from + new Vector2(width, placeName.Height));
            return from.X < -HalfScreen.X || from.X + width > HalfScreen.X || PlaceAreas.Shared(area, Display) > 0
                || (alsoByOthers && PlaceAreas.Shared(area, Others) > Bearable);
        }

        void Write(Transform line, float length) => line.LocalPosition = line.LocalPosition with
        {
            X = placeName.Width / 2 + (isNameLeft ? -NameStart - length : NameStart),
        };
    }

    /// <summary>They stand above the sign or below it, where they hide less, and never leave the screen.</summary>
    void PlaceButtons(Vector2 place, Vector2 reach)
    {
        var side = MathF.Max(0, HalfScreen.X - reach.X);
        var inwards = Math.Clamp(place.X, -side, side) - place.X;
        var (first, second) = place.Y > UpperRim ? (ButtonsBelow, ButtonsAbove) : (ButtonsAbove, ButtonsBelow);
        var height = HiddenAt(first) <= HiddenAt(second) + Bearable ? first : second;
        foreach (var button in (ReadOnlySpan<SceneObject>)[_Enter, _TeamEnter, _SpeedUp])
            button.Transform.LocalPosition = new(inwards, height, 0);

        float HiddenAt(float height)
        {
            var middle = place + new Vector2(inwards, height);
            var area = (middle - reach, middle + reach);
            return PlaceAreas.Shared(area, Display) + PlaceAreas.Shared(area, Others);
        }
    }
}
