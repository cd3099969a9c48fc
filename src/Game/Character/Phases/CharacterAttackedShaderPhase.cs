using CSV;
using Engine;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Lets a character flash because it was hit. What flashes already isn't taken by another hit.</summary>
public sealed class CharacterAttackedShaderPhase : ICharacterPhase
{
    const string Flash = "_FlashColor";
    const string Outline = "_OutLineColor";

    [ThreadStatic] static HashSet<Material>? inPhase;

    readonly double mfStartTime = Time.Now;
    readonly float mfDuration;
    readonly List<Material> mlMats = [];
    readonly AttackedShaderData? mLightAnim;

    /// <param name="data">The colours and how long they last.</param>
    /// <param name="bCritical">The hit was a hard one.</param>
    /// <param name="renderers">The character.</param>
    public CharacterAttackedShaderPhase(CSVEvtLightEffect data, bool bCritical, List<Renderer> renderers)
    {
        foreach (var renderer in renderers)
        {
            if (renderer.Materials is not [var material, ..] || !material.Has(Flash) || !mInPhaseMats.Add(material))
                continue;

            mlMats.Add(material);
            mLightAnim = new AttackedShaderData(data, material.GetColor(Flash), material.Has(Outline) ? material.GetColor(Outline) : Color.Black);
            mfDuration = bCritical ? data.fCriticalDuration : data.fNormalDuration;
        }
    }

    public float Life => (float)Math.Max(0, mfStartTime + mfDuration - Time.Now);

    static HashSet<Material> mInPhaseMats => inPhase ??= [];

    public void Update() => Paint((float)(Time.Now - mfStartTime));

    public void PhaseEnd() => Rest();

    public void DestroyPhase() => Rest();

    public void OnDead()
    {
    }

    public void OnAnimEnd()
    {
    }

    void Rest()
    {
        Paint(mfDuration + 1);
        foreach (var material in mlMats)
            mInPhaseMats.Remove(material);
        mlMats.Clear();
    }

    void Paint(float time)
    {
        if (mLightAnim is null)
            return;

        mLightAnim.GetNormalAnim(time, out var body, out var outline);
        foreach (var material in mlMats)
        {
            material.Set(Flash, body);
            if (material.Has(Outline))
                material.Set(Outline, outline);
        }
    }
}
