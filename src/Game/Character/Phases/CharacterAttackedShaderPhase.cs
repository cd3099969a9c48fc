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
    const float Strength = 0.45f;

    [ThreadStatic] static HashSet<Material>? inPhase;

    readonly double mfStartTime = Time.Now;
    readonly float mfDuration;
    readonly List<(Renderer Renderer, Material[] Usual, Material Own)> mlMats = [];
    readonly AttackedShaderData? mLightAnim;

    /// <param name="data">The colours and how long they last.</param>
    /// <param name="bCritical">The hit was a hard one.</param>
    /// <param name="renderers">The character; what flashes already isn't taken by another hit.</param>
    public CharacterAttackedShaderPhase(CSVEvtLightEffect data, bool bCritical, List<Renderer> renderers)
    {
        foreach (var renderer in renderers)
        {
            var usual = renderer.Materials;
            if (usual is [var flashing, ..] && mInPhaseMats.Contains(flashing))
                continue;

            var own = usual is [var main, ..] ? new Material(main) : new Material("Standard");
            renderer.Materials = [own, .. usual.Skip(1)];
            mInPhaseMats.Add(own);
            mlMats.Add((renderer, usual, own));
            var outline = own.Has(Outline) ? own.GetColor(Outline) : Color.Black;
            mLightAnim ??= new AttackedShaderData(data, own.Has(Flash) ? own.GetColor(Flash) : default, outline);
            mfDuration = bCritical ? data.fCriticalDuration : data.fNormalDuration;
        }

        Update();
    }

    public float Life => (float)Math.Max(0, mfStartTime + mfDuration - Time.Now);

    static HashSet<Material> mInPhaseMats => inPhase ??= [];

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

    /// <summary>A model that has gone back to the pool meanwhile has its looks again.</summary>
    void Rest()
    {
        foreach (var (renderer, usual, own) in mlMats)
        {
            mInPhaseMats.Remove(own);
            if (renderer.Materials is [var main, ..] && main == own)
                renderer.Materials = usual;
        }

        mlMats.Clear();
    }
}
