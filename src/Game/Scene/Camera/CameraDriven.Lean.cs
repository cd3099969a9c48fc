using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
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

    /// <summary>How far up names and health are seen, as a part of the picture from below, and metres that they take over a head.</summary>
    const float PlateLine = 0.9f, PlateHeight = 1.1f;

    /// <summary>How far down the player, and whoever is upon him, may stand while the view leans towards somebody ahead.</summary>
    const float LowestPlayer = 0.2f, LowestPursuer = 0.12f;

    /// <summary>Metres within which somebody is upon the player.</summary>
    const float ArmsLength = 4;

    /// <summary>
    /// By which part of its distance the view steps back from somebody great, and at most, where leaning doesn't show everybody; and seconds until it
    /// has done most of that.
    /// </summary>
    const float StepBack = 0.2f, MostStepBack = 0.4f, StepTime = 0.8f;

    /// <summary>Metres more of the ground that are seen from a metre farther off.</summary>
    const float Gain = 0.8f;

    /// <summary>Seconds of the way ahead by which the view leads a driver.</summary>
    const float Foresight = 0.45f;

    /// <summary>Metres by which it leads him away from the camera, where the picture shows more of the way.</summary>
    const float MostLeadAway = 1.5f;

    [NotCopied] SmoothStep leanAside = new(LeanTime);
    [NotCopied] SmoothStep leanBack = new(LeanTime);
    [NotCopied] SmoothStep stepBack = new(StepTime);

    /// <summary>Metres by which the view stands further to the right than the player, and nearer to the camera.</summary>
    Vector2 lean;

    /// <summary>By which part of its distance the view has stepped back.</summary>
    float steppedBack;

    /// <summary>
    /// Whoever takes part in the player's fight doesn't hide behind the small map or the buttons: the view leans towards him. After a hare it
    /// doesn't turn its head. Whom the player shoots at, a robber and somebody great are seen from head to foot ahead of him, too.
    /// </summary>
    void LeanToFoes()
    {
        var wanted = Vector2.Zero;
        var room = MostLean;
        var ahead = float.NegativeInfinity;
        var isGreat = false;
        var step = 0f;
        if (mCamera.Exists() && SceneUnitContainer.MainPlayer is { } player)
        {
            var target = player is MainPlayerComponent { IsFighting: true, mnCurrentTargetSrl: var struck } ? struck : 0;
            var roomBelow = -MetresBelow(mCamera, player.Position, LowestPlayer);
            var mobs = SceneUnitContainer.Mobs;
            for (var i = 0; i < mobs.Count; i++)
            {
                var mob = mobs[i];
                var place = mob.Position;
                if (!mob.IsAlive || place.HorizonDistance(player.Position) >= Danger.Reach || !Foreground.IsFoe(mob, player)
                    || (mob is MonsterComponent { IsAggressive: false } && !Danger.IsAfter(mob, player.Srl)))
                    continue;

                wanted = Vector2.Max(wanted, new Vector2(Worth(MetresAside(mCamera, place)), Worth(MetresBelow(mCamera, place, CoveredBelow))));
                room = MathF.Min(room, RoomBeside(mCamera, place));
                var isMighty = mob.CProperty is MonsterProperty { IsGreat: true };
                isGreat |= isMighty;
                if (isMighty || mob is AIDrivePlayer || mob.Srl == target)
                    ahead = MathF.Max(ahead, MetresAbove(mCamera, mob));
                if (place.HorizonDistance(player.Position) < ArmsLength)
                    roomBelow = MathF.Min(roomBelow, -MetresBelow(mCamera, place, LowestPursuer));
            }

            wanted.Y = ahead > 0 ? -Math.Clamp(roomBelow, 0, ahead) : MathF.Min(wanted.Y, -ahead);
            var lack = ahead - MathF.Max(roomBelow, -MostLean);
            step = Math.Clamp(steppedBack + lack / (Gain * mSoftDistance), isGreat ? StepBack : 0, MostStepBack);
        }

        lean = new Vector2(Glide(ref leanAside, lean.X, MathF.Min(wanted.X, room)), Glide(ref leanBack, lean.Y, wanted.Y));
        steppedBack = stepBack.Move(steppedBack, step);
    }

    /// <summary>Whoever drives sees what he comes to, also when he drives towards the camera, where the picture ends soon.</summary>
    void LeanAhead(ChariotComponent car)
    {
        var way = car.Direction * (car.RoadSpeed * Foresight);
        var right = Transform.Right;
        var aside = Math.Clamp(Vector3.Dot(way, right), -MostLean, MostLean);
        var back = Math.Clamp(Vector3.Dot(way, BackFrom(right)), -MostLeadAway, MostLean);
        lean = new Vector2(Glide(ref leanAside, lean.X, aside), Glide(ref leanBack, lean.Y, back));
        steppedBack = stepBack.Move(steppedBack, 0);
    }

    /// <summary>Looks straight at what is in the middle again.</summary>
    void StandUpright()
    {
        lean = default;
        steppedBack = 0;
        leanAside = leanBack = new SmoothStep(LeanTime);
        stepBack = new SmoothStep(StepTime);
    }

    static float Glide(ref SmoothStep step, float current, float wanted)
    {
        step.SmoothTime = MathF.Abs(wanted) > MathF.Abs(current) ? LeanTime : ReturnTime;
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

    /// <summary>How far somebody stands on this side of a line across the picture, which is told as its part from below.</summary>
    float MetresBelow(Camera camera, Vector3 place, float line)
    {
        var eye = camera.Transform.Position;
        var way = camera.FromViewport(new Vector3(0.5f, line, 1)) - eye;
        if (way.Y >= 0)
            return float.PositiveInfinity;

        var ground = eye + way * ((place.Y - eye.Y) / way.Y);
        return lean.Y + Vector3.Dot(place - ground, BackFrom(camera.Transform.Right));
    }

    /// <summary>How far somebody would have to come nearer so that his name and health are seen.</summary>
    float MetresAbove(Camera camera, ICharacterUnit mob) =>
        -MetresBelow(camera, mob.Position + Vector3.UnitY * ((mob.CProperty?.ColliderSize.Y ?? 0) + PlateHeight), PlateLine);

    /// <summary>The way over the ground towards the camera.</summary>
    static Vector3 BackFrom(Vector3 right) => Vector3.Cross(Vector3.UnitY, right);
}
