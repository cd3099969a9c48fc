using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Warns of those who are after the player and whom he may not see: a sign at his feet points to each who comes from behind or from beyond
/// the picture, and his steps are heard from there. The sign of one who strikes flares up.
/// </summary>
public sealed class HunterSigns : INUICtrl
{
    const string Template = "UI/MainCity/HunterSign";

    /// <summary>So many are pointed at; what else comes is beside them.</summary>
    const int Most = 4;

    /// <summary>The cosine of the angle to both sides within which the player sees whoever stands in the picture.</summary>
    const float SightCosine = 0.4f;

    readonly List<GroundPointer> signs = [];
    double shownBlow = Danger.Current.LastBlow;

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count && signs.Count < Most; i++)
        {
            if (mobs[i] is { } mob && IsUnseen(mob, player) && !Has(mob.Srl))
                signs.Add(new GroundPointer(mob.Srl, Template, player) { IsQuietAtRest = true });
        }

        for (var i = signs.Count - 1; i >= 0; i--)
        {
            var hunter = SceneUnitContainer.GetUnit<ICharacterUnit>(signs[i].Srl);
            if (!signs[i].Update(hunter?.Position, hunter is not null && IsUnseen(hunter, player), Danger.Reach))
                signs.RemoveAt(i);
        }

        // A blow comes from the nearest of them, if the player didn't see it coming.
        if (shownBlow != Danger.Current.LastBlow)
            signs.MinBy(static sign => sign.Distance)?.Flare();
        shownBlow = Danger.Current.LastBlow;
    }

    static bool IsUnseen(ICharacterUnit mob, MainPlayerComponent player)
    {
        var way = mob.Position - player.Position;
        return mob.IsAlive && Danger.IsAfter(mob, player.Srl) && way.LengthSquared() < Danger.Reach * Danger.Reach
            && (Vector3.Dot(way.HorizonDirection(), player.Direction) < SightCosine || !Tools.IsInViewport(mob.Position));
    }

    bool Has(int srl)
    {
        foreach (var sign in signs)
        {
            if (sign.Srl == srl)
                return true;
        }

        return false;
    }
}
