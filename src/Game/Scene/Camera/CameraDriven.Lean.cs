using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Utils;

namespace Zell.Scene;

partial class CameraDriven
{
    /// <summary>What the small map and the buttons below it cover at the right, in heights of the picture, with half a body beside them.</summary>
    const float CoveredWidth = 0.4f;

    /// <summary>What the companions' pictures cover at the left, with half a body beside them.</summary>
    const float CoveredLeft = 0.26f;

    /// <summary>How far down that reaches, as a part of the picture from below.</summary>
    const float CoveredFrom = 0.4f;

    /// <summary>What the chat and the round buttons cover from below, as a part of the picture, with a mark on the ground above them.</summary>
    const float CoveredBelow = 0.26f;

    /// <summary>The most metres by which the view leans.</summary>
    const float MostLean = 4;

    /// <summary>Seconds until it has leant most of the way, and until it is back: where one comes after the other, it would swing.</summary>
    const float LeanTime = 0.5f, ReturnTime = 1.6f;

    [NotCopied] SmoothStep leanAside = new(LeanTime);
    [NotCopied] SmoothStep leanBack = new(LeanTime);

    /// <summary>Metres by which the view stands further to the right than the player, and nearer to the camera.</summary>
    Vector2 lean;

    /// <summary>
    /// Whoever takes part in the player's fight doesn't hide behind the small map or the buttons: the view leans towards him. After a hare it
    /// doesn't turn its head.
    /// </summary>
    void LeanToFoes()
    {
        var wanted = Vector2.Zero;
        var room = MostLean;
        if (mCamera.Exists() && SceneUnitContainer.MainPlayer is { } player)
        {
            var mobs = SceneUnitContainer.Mobs;
            for (var i = 0; i < mobs.Count; i++)
            {
                var place = mobs[i].Position;
                if (mobs[i].IsAlive && place.HorizonDistance(player.Position) < Danger.Reach && Foreground.IsFoe(mobs[i], player)
                    && (mobs[i] is not MonsterComponent { IsAggressive: false } || Danger.IsAfter(mobs[i], player.Srl)))
                {
                    wanted = Vector2.Max(wanted, new Vector2(Worth(MetresAside(mCamera, place)), Worth(MetresBelow(mCamera, place))));
                    room = MathF.Min(room, RoomBeside(mCamera, place));
                }
            }
        }

        lean = new Vector2(Glide(ref leanAside, lean.X, MathF.Min(wanted.X, room)), Glide(ref leanBack, lean.Y, wanted.Y));
    }

    static float Glide(ref SmoothStep step, float current, float wanted)
    {
        step.SmoothTime = wanted > current ? LeanTime : ReturnTime;
        return step.Move(current, wanted);
    }

    /// <summary>The farther somebody is out of reach, the less the view leans: it wouldn't show him, and the player has to see where he runs.</summary>
    static float Worth(float metres) => MathF.Max(MathF.Min(metres, 2 * MostLean - metres), 0);

    /// <summary>How far he stands behind the small map. Reckoned from where the view would stand without leaning, or it would swing.</summary>
    float MetresAside(Camera camera, Vector3 place)
    {
        var seen = camera.ToViewport(place);
        return seen.Z > 0 && seen.Y > CoveredFrom ? MetresFrom(camera, seen, 1 - CoveredWidth / camera.Aspect) : 0;
    }

    /// <summary>How far the view may lean before somebody on the other side is covered there.</summary>
    float RoomBeside(Camera camera, Vector3 place)
    {
        var seen = camera.ToViewport(place);
        return seen.Z > 0 ? MathF.Max(MetresFrom(camera, seen, CoveredLeft / camera.Aspect), 0) : MostLean;
    }

    /// <summary>How far somebody stands to the right of a line down the picture, if the view doesn't lean.</summary>
    float MetresFrom(Camera camera, Vector3 seen, float edge) =>
        lean.X + (seen.X - edge) * Vector3.Distance(camera.FromViewport(seen with { X = 0 }), camera.FromViewport(seen with { X = 1 }));

    /// <summary>How far he stands on this side of the line on the ground below which the buttons begin.</summary>
    float MetresBelow(Camera camera, Vector3 place)
    {
        var eye = camera.Transform.Position;
        var way = camera.FromViewport(new Vector3(0.5f, CoveredBelow, 1)) - eye;
        if (way.Y >= 0)
            return 0;

        var line = eye + way * ((place.Y - eye.Y) / way.Y);
        return lean.Y + Vector3.Dot(place - line, BackFrom(camera.Transform.Right));
    }

    /// <summary>The way over the ground towards the camera.</summary>
    static Vector3 BackFrom(Vector3 right) => Vector3.Cross(Vector3.UnitY, right);
}
