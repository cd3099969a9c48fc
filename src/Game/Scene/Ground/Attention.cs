using System.Numerics;
using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Tells which of several things around him the player means: what he faces, and of that the nearest.</summary>
static class Attention
{
    /// <summary>What lies straight ahead seems half as far as it is, and what lies behind two and a half times as far.</summary>
    const float Aside = 1.5f;

    /// <summary>How far a thing seems to the player.</summary>
    /// <param name="from">Where he stands, or soon will.</param>
    public static float DistanceTo(Vector3 thing, Vector3 from)
    {
        var way = (thing - from) with { Y = 0 };
        var ahead = SceneUnitContainer.MainPlayer is MainPlayerComponent player ? Vector3.Dot(way.Normalized(), player.Direction) : 0;
        return way.Length() * (Aside - ahead);
    }
}
