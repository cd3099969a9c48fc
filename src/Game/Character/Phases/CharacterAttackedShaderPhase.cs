using CSV;
using Engine;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Lets a character flash because it was hit, in materials of its own, so that others of its kind don't.</summary>
public sealed class CharacterAttackedShaderPhase : ICharacterPhase
{
    const string Flash = "_FlashColor";
    const string Outline = "_OutLineColor";

    /// <summary>How much of the body's own colours the flash covers.</summary>
    const float Strength = 0.8f;

    /// <summary>More looks than a body and its clothes have at one time.</summary>
    const int MostCopies = 16;

    [ThreadStatic] static HashSet<Material>? inPhase;

    readonly List<(Renderer Renderer, Material[] Usual, Material Own)> mlMats = [];

    /// <summary>The materials of earlier flashes, which serve again while their originals stay as they were.</summary>
    readonly List<(Material? Original, int Version, Material[] Own)> copies = [];

    double mfStartTime;
    float mfDuration;
    AttackedShaderData? mLightAnim;
    (CSVEvtLightEffect Row, Color Body, Color Outline) lightSource;

    public CharacterAttackedShaderPhase(CSVEvtLightEffect data, bool bCritical, List<Renderer> renderers) =>
        Start(data, bCritical, renderers);

    public float Life => (float)Math.Max(0, mfStartTime + mfDuration - Time.Now);

    static HashSet<Material> mInPhaseMats => inPhase ??= [];

    /// <param name="data">The colours and how long they last.</param>
    /// <param name="bCritical">The hit was a hard one.</param>
    /// <param name="renderers">The character; what flashes for another phase isn't taken.</param>
    public void Start(CSVEvtLightEffect data, bool bCritical, List<Renderer> renderers)
    {
        Rest();
        mfStartTime = Time.Now;
        mfDuration = 0;
        foreach (var renderer in renderers)
        {
            var usual = renderer.Materials;
            if (usual is [var flashing, ..] && mInPhaseMats.Contains(flashing))
                continue;

            var own = renderer.Materials = CopyOf(usual);
            mInPhaseMats.Add(own[0]);
            mlMats.Add((renderer, usual, own[0]));
            mfDuration = bCritical ? data.fCriticalDuration : data.fNormalDuration;
        }

        if (mlMats is [var first, ..])
            Light(data, first.Usual is [var main, ..] ? main : null);
        Update();
    }

    public void Update()
    {
        if (mLightAnim is null)
            return;

        mLightAnim.GetNormalAnim((float)(Time.Now - mfStartTime), out var body, out var outline);
        foreach (var (_, _, own) in mlMats)
        {
            own.Set(Flash, body.WithAlpha(body.A * Strength));
            if (own.Has(Outline))
                own.Set(Outline, outline);
        }
    }

    public void PhaseEnd() => Rest();

    public void DestroyPhase() => Rest();

    public void OnDead()
    {
    }

    public void OnAnimEnd()
    {
    }

    Material[] CopyOf(Material[] usual)
    {
        var main = usual is [var first, ..] ? first : null;
        var others = usual.AsSpan(main is null ? 0 : 1);
        foreach (var (original, version, own) in copies)
        {
            if (original == main && version == (main?.Version ?? 0) && own.AsSpan(1).SequenceEqual(others))
                return own;
        }

        if (copies.Count == MostCopies)
            copies.Clear();
        copies.Add((main, main?.Version ?? 0, [main is null ? new Material("Standard") : new Material(main), .. others]));
        return copies[^1].Own;
    }

    void Light(CSVEvtLightEffect data, Material? main)
    {
        var body = main?.Has(Flash) == true ? main.GetColor(Flash) : default;
        var outline = main?.Has(Outline) == true ? main.GetColor(Outline) : Color.Black;
        if (lightSource != (data, body, outline))
        {
            lightSource = (data, body, outline);
            mLightAnim = new AttackedShaderData(data, body, outline);
        }
    }

    /// <summary>A model that has gone back to the pool meanwhile has its looks again.</summary>
    void Rest()
    {
        foreach (var (renderer, usual, own) in mlMats)
        {
            mInPhaseMats.Remove(own);
            if (renderer.Materials is [var main, ..] && main == own)
                renderer.Materials = renderer.Materials.Length < usual.Length ? [usual[0], .. renderer.Materials[1..]] : usual;
        }

        mlMats.Clear();
    }
}
