using Engine;
using Zell.AssetLoad;

namespace Zell.Scene;

/// <summary>Lets a trap or a mine that strangers don't see glint in the grass now and then. A raider who looks goes round it.</summary>
static class HiddenGlint
{
    const string Effect = "Effect/E_hidden_glint";

    /// <param name="glint">The unit's own; null until it is needed.</param>
    /// <param name="unit">What lies there.</param>
    /// <param name="isHidden">It waits for a stranger.</param>
    public static void Show(ref SceneObject? glint, SceneObject unit, bool isHidden)
    {
        if (isHidden)
            glint ??= ResourceManager.Instance.UIAsset?.GetPrefab(Effect)?.Instantiate(unit);
        glint.OrNull()?.SetActive(isHidden);
    }
}
