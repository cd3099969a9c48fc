using System.Numerics;
using Engine;
using Zell.AssetLoad;

namespace Zell.Scene;

/// <summary>An effect that stands in the scene as a unit, and removes itself when its time is up.</summary>
[Element("CustomEffect")]
public sealed class CustomEffect : FixedUnit
{
    /// <summary>Seconds left.</summary>
    float mfDuration = 1;

    /// <param name="path">The effect's template.</param>
    /// <param name="place">Where it stands.</param>
    /// <param name="duration">For how many seconds.</param>
    public static void Show(string path, Vector3 place, float duration)
    {
        var effect = new SceneObject(nameof(CustomEffect), SceneDefine.UnitContainer.OrNull()?.Object).Add<CustomEffect>();
        effect.Transform.Position = place;
        effect.Init(duration);
        effect.RegisterToSceneMgr();
        ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(path, effect.Srl));
    }

    public void Init(float duration) => mfDuration = duration;

    protected override void OnFrame()
    {
        mfDuration -= Time.Delta;
        if (mfDuration < 0)
            DestroySelf();
    }
}
