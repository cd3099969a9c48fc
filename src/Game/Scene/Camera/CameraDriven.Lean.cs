using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Utils;

namespace Zell.Scene;

partial class CameraDriven
{
    /// <summary>What the small map and the buttons below it cover at the right, in heights of the picture, with half a body beside them.</summary>
    const float CoveredWidth = 0.4f;

    /// <summary>How far down that reaches, as a part of the picture from below.</summary>
    const float CoveredFrom = 0.4f;

    /// <summary>The most metres by which the view leans.</summary>
    const float MostLean = 4;

    /// <summary>Seconds until it has leant most of the way.</summary>
    const float LeanTime = 0.4f;

    /// <summary>Metres by which the view stands further to the right than the player.</summary>
    float lean;

    /// <summary>Whoever the player fights, or who hunts him, doesn't hide behind the small map: the view leans towards him.</summary>
    void LeanToFoes()
    {
        var wanted = 0f;
        if (mCamera.Exists() && SceneUnitContainer.MainPlayer is CharacterPlayer player)
        {
            var mobs = SceneUnitContainer.Mobs;
            for (var i = 0; i < mobs.Count; i++)
            {
                if (mobs[i].IsAlive && (mobs[i].Srl == player.mnCurrentTargetSrl || Danger.IsAfter(mobs[i], player.Srl))
                    && mobs[i].Position.HorizonDistance(player.Position) < Danger.Reach)
                    wanted = MathF.Max(wanted, LeanFor(mCamera, mobs[i].Position));
            }
        }

        lean += (MathF.Min(wanted, MostLean) - lean) * (1 - MathF.Exp(-Time.Delta / LeanTime));
    }

    /// <summary>Reckoned from where the view would stand without leaning, or it would swing.</summary>
    float LeanFor(Camera camera, Vector3 place)
    {
        var seen = camera.ToViewport(place);
        var edge = 1 - CoveredWidth / camera.Aspect;
        return seen.Z > 0 && seen.Y > CoveredFrom
            ? lean + (seen.X - edge) * Vector3.Distance(camera.FromViewport(seen with { X = 0 }), camera.FromViewport(seen with { X = 1 }))
            : 0;
    }
}
