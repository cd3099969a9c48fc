using Engine;

namespace Zell.Character;

/// <summary>Lets a corpse lie for a while and then fade.</summary>
public class CharacterDeadPhase : ICharacterPhase
{
    readonly double mfEndTime;
    readonly double mfDestroyTime;
    readonly float mfDestroyDuration;
    readonly List<Renderer> mlRenderers;
    readonly Dictionary<int, Material[]> mDictDefaultMats = [];
    readonly List<Material> mlMats = [];

    /// <param name="stayD">Seconds until the corpse begins to fade.</param>
    /// <param name="destroyD">Seconds that it takes to fade.</param>
    /// <param name="renderers">The corpse.</param>
    public CharacterDeadPhase(float stayD, float destroyD, List<Renderer> renderers)
    {
        mfDestroyTime = myTime + stayD;
        mfEndTime = mfDestroyTime + destroyD;
        mfDestroyDuration = destroyD;
        mlRenderers = renderers;
    }

    public float Life => (float)Math.Max(0, mfEndTime - myTime);

    public static bool IsSkillSensitive => false;

    public static bool IsInvincible => false;

    public static int WordsTypeWhenInvincible => 0;

    protected virtual double myTime => Time.Now;

    public void Update()
    {
        if (myTime < mfDestroyTime)
            return;

        if (mlMats.Count == 0)
            StartDestroy();
        var alpha = mfDestroyDuration > 0 ? Life / mfDestroyDuration : 0;
        foreach (var material in mlMats)
            material.Set("_Alpha", alpha);
    }

    /// <summary>Gives each renderer materials of its own, so that nobody else fades.</summary>
    public void StartDestroy()
    {
        mDictDefaultMats.Clear();
        foreach (var renderer in mlRenderers)
        {
            if (renderer.Missing())
                continue;

            mDictDefaultMats[renderer.Id] = renderer.Materials;
            renderer.Materials = [.. renderer.Materials.Select(material => new Material(material))];
            mlMats.AddRange(renderer.Materials);
        }
    }

    /// <summary>Gives the corpse its looks back.</summary>
    public void Restore()
    {
        foreach (var renderer in mlRenderers)
        {
            if (renderer.Exists() && mDictDefaultMats.TryGetValue(renderer.Id, out var materials))
                renderer.Materials = materials;
        }
    }

    public void PhaseEnd()
    {
    }

    public void DestroyPhase()
    {
    }

    public void OnDead()
    {
    }

    public void OnAnimEnd()
    {
    }
}
