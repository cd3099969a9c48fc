using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A crescent on the ground before the player's feet that points to somebody, who is heard from there.</summary>
/// <param name="srl">The serial of the one to whom it points.</param>
/// <param name="template">The path of its template.</param>
/// <param name="player">Before whose feet it lies.</param>
sealed class GroundPointer(int srl, string template, MainPlayerComponent player)
{
    /// <summary>The size of a sign for somebody far away, at hand, and as he appears or strikes.</summary>
    const float FarSize = 0.75f, NearSize = 1.05f, FlareSize = 1.5f;

    const float FlareTime = 0.5f;

    /// <summary>Sizes a second.</summary>
    const float Growth = 5;

    /// <summary>Seconds for which somebody may stand still between two steps.</summary>
    const double Pause = 0.2;

    readonly SceneObject root = UIUtiliy.Make(template, player.Object);
    float size;
    double flaresUntil = Time.Now + FlareTime;
    double lastStep;
    Vector3 lastPlace;

    /// <summary>A driver sees it beyond the bumper: so much larger, and by so many metres further ahead.</summary>
    public static float Stretch => ChariotComponent.AtWheel is null ? 1 : 1.5f;

    public static float Lead => ChariotComponent.AtWheel is { Property.ColliderSize.Z: var length } ? length / 2 - 1 : 0;

    public int Srl => srl;

    public float Distance { get; private set; } = float.MaxValue;

    /// <summary>He is heard only while he walks.</summary>
    public bool IsQuietAtRest { get; init; }

    SoundSource Sound => field ??= root.Find<SoundSource>("Sound");

    /// <summary>Draws the eye for a moment.</summary>
    public void Flare() => flaresUntil = Time.Now + FlareTime;

    /// <summary>Answers false once it has gone.</summary>
    /// <param name="place">Where the other one is; null when he is gone.</param>
    /// <param name="isWanted">The player needs the sign. It goes slowly.</param>
    /// <param name="range">From so many metres on the sign is smallest.</param>
    public bool Update(Vector3? place, bool isWanted, float range)
    {
        if (root.Missing())
            return false;

        var wanted = 0f;
        if (place is { } there)
        {
            Follow(there);
            if (Time.Now < flaresUntil)
                wanted = FlareSize;
            else if (isWanted)
                wanted = float.Lerp(NearSize, FarSize, MathF.Min(1, Distance / range));
        }

        size = Math.Clamp(wanted, size - Growth * Time.Delta, size + Growth * Time.Delta);
        root.Transform.LocalScale = new Vector3(size * Stretch, 1, size * Stretch);
        if (size > 0)
            return true;

        root.Destroy();
        return false;
    }

    void Follow(Vector3 place)
    {
        // The player can't be seen at the wheel, nor what hangs on him.
        var seen = ChariotComponent.AtWheel?.Object ?? player.Object;
        if (root.Parent != seen)
            root.SetParent(seen);

        var way = place - player.Position;
        Distance = way.Length();
        root.Transform.Rotation = Rotation.Look(way.HorizonDirection());
        root.Transform.Position = player.Position + way.HorizonDirection().Normalized() * Lead;
        if (place != lastPlace)
            lastStep = Time.Now;
        Sound.Transform.Position = lastPlace = place;

        var isHeard = !IsQuietAtRest || Time.Now - lastStep < Pause;
        if (isHeard && !Sound.IsPlaying)
            Sound.Play();
        else if (!isHeard)
            Sound.Stop();
    }
}
