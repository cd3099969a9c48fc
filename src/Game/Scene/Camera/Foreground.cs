using System.Numerics;
using Engine;
using Zell.Character;

namespace Zell.Scene;

/// <summary>Lets houses and trees turn to glass while they stand between the camera and the player, or whoever is upon him.</summary>
sealed class Foreground
{
    /// <summary>How much is left of them.</summary>
    const float Thin = 0.25f;

    /// <summary>Parts of their presence a second.</summary>
    const float Speed = 4;

    /// <summary>Seconds between two looks for what is in the way.</summary>
    const double Pause = 0.1;

    /// <summary>The heights at which the player can be hidden.</summary>
    const float Waist = 1, Head = 1.6f;

    /// <summary>Whatever is lower, such as a mark on the ground, always stays whole.</summary>
    const float Knee = 0.5f;

    /// <summary>Metres by which a door or a lamp may stand out from its house and still go with it.</summary>
    const float Jut = 0.8f;

    /// <summary>Metres below his feet within which the player stands on a thing.</summary>
    const float Footing = 0.6f;

    /// <summary>Metres within which the player has to see who is after him.</summary>
    const float Upon = 5;

    /// <summary>All that isn't whole.</summary>
    readonly Dictionary<Renderer, Glass> thinned = [];
    readonly Material[] glass = [new("Glass")];
    readonly List<Renderer> changed = [];
    readonly List<Bounds> inTheWay = [];
    double lastLook = double.NegativeInfinity;
    int looks;

    public void Update(Vector3 eye, Vector3 feet)
    {
        if (Time.Now - lastLook >= Pause)
        {
            lastLook = Time.Now;
            Look(eye, feet);
        }

        var step = Speed * Time.Delta;
        changed.AddRange(thinned.Keys);
        foreach (var renderer in changed)
        {
            var wanted = thinned[renderer].LastLook == looks ? Thin : 1;
            var presence = renderer.Exists() ? Math.Clamp(wanted, renderer.Tint.A - step, renderer.Tint.A + step) : 1;
            if (presence < 1)
                renderer.Tint = renderer.Tint.WithAlpha(presence);
            else
                MakeWhole(renderer);
        }

        changed.Clear();
    }

    /// <summary>Lets all of them stand whole again at once.</summary>
    public void Clear()
    {
        changed.AddRange(thinned.Keys);
        changed.ForEach(MakeWhole);
        changed.Clear();
    }

    /// <summary>
    /// Whether a renderer belongs to what stands there. The ground and whoever walks about hide nobody for long, nor does a picture in
    /// the air such as what a blow took, and a locked room keeps its secret.
    /// </summary>
    static bool IsScenery(Renderer renderer) =>
        renderer is MeshRenderer { Object.Layer: Layers.Default or Layers.Units or Layers.Obstacles }
        && renderer.Mesh.Exists() && !Array.Exists(renderer.Materials, static look => look.Shader is "Picture" or "Glow" or "Overlay")
        && renderer.Object.GetAbove<CharacterComponent>() is null && renderer.Object.GetAbove<MapSubRoom>() is null;

    void MakeWhole(Renderer renderer)
    {
        thinned.Remove(renderer, out var before);
        if (renderer.Missing())
            return;

        renderer.Tint = renderer.Tint.WithAlpha(1);
        renderer.Materials = before.Materials;
    }

    void Look(Vector3 eye, Vector3 feet)
    {
        looks++;
        inTheWay.Clear();
        var renderers = World.Current.Get<RenderList>().Renderers;
        FindInTheWay(renderers, eye, feet);
        if (Danger.FindPursuer(Upon) is { Position: var foe })
            FindInTheWay(renderers, eye, foe);

        for (var i = 0; i < renderers.Count && inTheWay.Count > 0; i++)
        {
            if (renderers[i] is not MeshRenderer renderer || !IsPart(renderer, feet))
                continue;

            if (thinned.TryGetValue(renderer, out var known))
            {
                thinned[renderer] = known with { LastLook = looks };
            }
            else if (renderer.Tint.A == 1)
            {
                thinned[renderer] = new Glass(looks, renderer.Materials);
                renderer.Materials = glass;
            }
        }
    }

    /// <summary>Whoever shows his face can be followed: then nothing is in the way.</summary>
    void FindInTheWay(IReadOnlyList<Renderer> renderers, Vector3 eye, Vector3 feet)
    {
        var hidesHead = false;
        var known = inTheWay.Count;
        for (var i = 0; i < renderers.Count; i++)
        {
            if (renderers[i] is not MeshRenderer renderer)
                continue;

            var hides = PartHidden(renderer, eye, feet);
            hidesHead |= hides.Head;
            if (hides != default)
                inTheWay.Add(renderer.Bounds);
        }

        if (!hidesHead)
            inTheWay.RemoveRange(known, inTheWay.Count - known);
    }

    static (bool Waist, bool Head) PartHidden(MeshRenderer renderer, Vector3 eye, Vector3 feet)
    {
        var waist = feet + new Vector3(0, Waist, 0);
        var head = feet + new Vector3(0, Head, 0);
        if (!(renderer.Bounds.IsBetween(waist, eye) || renderer.Bounds.IsBetween(head, eye)) || !IsScenery(renderer)
            || !Matrix4x4.Invert(renderer.Transform.Matrix, out var back))
            return default;

        var from = Vector3.Transform(eye, back);
        var hides = (Waist: renderer.Mesh!.IsBetween(from, Vector3.Transform(waist, back)),
            Head: renderer.Mesh.IsBetween(from, Vector3.Transform(head, back)));
        return hides != default && !IsUnder(renderer, feet) ? hides : default;
    }

    /// <summary>Nobody stands on glass.</summary>
    static bool IsUnder(MeshRenderer renderer, Vector3 feet) => Matrix4x4.Invert(renderer.Transform.Matrix, out var back)
        && renderer.Mesh!.IsBetween(
            Vector3.Transform(feet + new Vector3(0, Knee, 0), back), Vector3.Transform(feet - new Vector3(0, Footing, 0), back));

    /// <summary>Whether it is one of those in the way, or stands on or in one of them.</summary>
    bool IsPart(MeshRenderer renderer, Vector3 feet)
    {
        var bounds = renderer.Bounds;
        if (bounds.Max.Y < feet.Y + Knee)
            return false;

        foreach (var house in inTheWay)
        {
            var low = house.Min - new Vector3(Jut);
            var high = house.Max + new Vector3(Jut);
            if (Vector3.Max(bounds.Min, low) == bounds.Min && Vector3.Min(bounds.Max, high) == bounds.Max)
                return IsScenery(renderer) && !IsUnder(renderer, feet);
        }

        return false;
    }

    /// <param name="LastLook">The number of the look that last found it in the way.</param>
    /// <param name="Materials">What it is made of otherwise.</param>
    readonly record struct Glass(int LastLook, Material[] Materials);
}
