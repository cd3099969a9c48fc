using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Tells whom a click means. In a fight one clicks in haste: a body counts with a step around it, and where a hand has just seen it, and the ground
/// that lies right between the player and somebody who is after him. Whoever stands on red ground wants to get off it, and has to hit a body.
/// </summary>
static class Aim
{
    /// <summary>Metres around a body that still mean it, on red ground and elsewhere.</summary>
    const float Rim = 0.35f, WideRim = 0.7f;

    /// <summary>Metres up to which the ground before somebody means him.</summary>
    const float Sight = 7;

    /// <summary>Metres from one height at which a body is looked for to the next, and up to which anybody is meant, however small.</summary>
    const float Slice = 0.45f, LeastHeight = 0.9f;

    /// <summary>Who stands under the pointer; null for nobody.</summary>
    public static ICharacterUnit? Find(Ray ray, MainPlayerComponent player)
    {
        ICharacterUnit? found = null;
        var least = 1f;
        var isOnRedGround = IsOnRedGround(player);
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (!mobs[i].IsAlive)
                continue;

            var isHunter = Danger.IsAfter(mobs[i], player.Srl);
            var miss = MissOf(mobs[i], ray, player, isHunter && isOnRedGround ? Rim : WideRim);
            if (miss >= 1 && isHunter && !isOnRedGround && IsBefore(mobs[i], ray, player))
                miss = 0.99f;
            if (miss >= least)
                continue;

            least = miss;
            found = mobs[i];
        }

        return found;
    }

    /// <summary>How far the pointer is from the middle of a body, where 1 is its rim.</summary>
    static float MissOf(ICharacterUnit mob, Ray ray, MainPlayerComponent player, float rim)
    {
        var size = mob.CProperty?.ColliderSize ?? default;
        var lag = mob is CharacterCombat { Trail: var trail } ? player.Position - player.Trail + trail - mob.Position : Vector3.Zero;
        var miss = float.MaxValue;
        for (var height = 0f; height <= MathF.Max(size.Y, LeastHeight); height += Slice)
        {
            var place = ray.At((mob.Position.Y + height - ray.Origin.Y) / ray.Direction.Y);
            miss = MathF.Min(miss, DistanceFrom(place, mob.SeenAt, lag));
        }

        return miss / (size.X / 2 + rim);
    }

    /// <summary>The pointer is on the ground on the way to somebody.</summary>
    static bool IsBefore(ICharacterUnit mob, Ray ray, MainPlayerComponent player)
    {
        var way = (mob.Position - player.Position) with { Y = 0 };
        var place = ray.At((player.Position.Y - ray.Origin.Y) / ray.Direction.Y);
        return way.Length() < Sight && Vector3.Dot(place - player.Position, way) > 0 && DistanceFrom(place, player.Position, way) < Rim * 2
            && GeometryExtensions.IsInTheClear(mob.Position, player.Position);
    }

    /// <summary>Metres over the ground between a place and a stretch of way.</summary>
    static float DistanceFrom(Vector3 place, Vector3 start, Vector3 way)
    {
        var length = (way with { Y = 0 }).LengthSquared();
        var share = length > 0 ? Math.Clamp(Vector3.Dot((place - start) with { Y = 0 }, way) / length, 0, 1) : 0;
        return (start + way * share).HorizonDistance(place);
    }

    /// <summary>Whoever stands there clicks to get off it.</summary>
    static bool IsOnRedGround(MainPlayerComponent player)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (BlowWatch.IsAboutToStrike(mobs[i], player.Position))
                return true;
        }

        return false;
    }
}
