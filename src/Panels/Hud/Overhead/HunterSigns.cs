using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Warns of those who are after the player and whom he may not see: a crescent on the ground before his feet points to each who comes from
/// behind or from beyond the picture, and his steps are heard from there. The sign of one who strikes flares up.
/// </summary>
public sealed class HunterSigns : INUICtrl
{
    const string Template = "UI/MainCity/HunterSign";

    /// <summary>So many are pointed at; what else comes is beside them.</summary>
    const int Most = 4;

    /// <summary>The cosine of the angle to both sides within which the player sees whoever stands in the picture.</summary>
    const float SightCosine = 0.4f;

    /// <summary>The size of a sign for somebody at the end of the danger's reach, at hand, and as he appears or strikes.</summary>
    const float FarSize = 0.75f, NearSize = 1.05f, FlareSize = 1.5f;

    const float FlareTime = 0.5f;

    /// <summary>Sizes a second.</summary>
    const float Growth = 5;

    readonly List<Sign> signs = [];
    double shownBlow = Danger.Current.LastBlow;

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count && signs.Count < Most; i++)
        {
            if (mobs[i] is { } mob && IsUnseen(mob, player) && !Has(mob.Srl))
                signs.Add(new Sign(mob.Srl, UIUtiliy.Make(Template, player.Object)));
        }

        for (var i = signs.Count - 1; i >= 0; i--)
        {
            if (!signs[i].Update(player))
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

    sealed class Sign(int srl, SceneObject root)
    {
        /// <summary>Seconds for which somebody may stand still between two steps.</summary>
        const double Pause = 0.2;

        readonly SoundSource steps = root.Find<SoundSource>("Steps");
        float size;
        double lastStep;
        Vector3 lastPlace;
        double flaresUntil = Time.Now + FlareTime;

        public int Srl => srl;

        public float Distance { get; private set; } = float.MaxValue;

        public void Flare() => flaresUntil = Time.Now + FlareTime;

        /// <summary>Answers false once it has gone.</summary>
        public bool Update(MainPlayerComponent player)
        {
            if (root.Missing())
                return false;

            var hunter = SceneUnitContainer.GetUnit<ICharacterUnit>(srl);
            var isFlaring = Time.Now < flaresUntil;
            var wanted = 0f;
            if (hunter is not null)
            {
                Hear(hunter.Position);
                var way = hunter.Position - player.Position;
                Distance = way.Length();
                root.Transform.Rotation = Rotation.Look(way.HorizonDirection());
                if (isFlaring || IsUnseen(hunter, player))
                    wanted = isFlaring ? FlareSize : float.Lerp(NearSize, FarSize, Distance / Danger.Reach);
            }

            size = Math.Clamp(wanted, size - Growth * Time.Delta, size + Growth * Time.Delta);
            root.Transform.LocalScale = new Vector3(size, 1, size);
            if (size > 0)
                return true;

            root.Destroy();
            return false;
        }

        /// <summary>The steps rest with him.</summary>
        void Hear(Vector3 place)
        {
            var isWalking = place != lastPlace;
            steps.Transform.Position = lastPlace = place;
            if (isWalking && !steps.IsPlaying)
                steps.Play();
            else if (!isWalking && Time.Now - lastStep > Pause)
                steps.Stop();
            if (isWalking)
                lastStep = Time.Now;
        }
    }
}
