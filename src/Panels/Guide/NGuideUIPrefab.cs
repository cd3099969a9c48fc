using Engine;

namespace Zell.UI;

/// <summary>An overlay of the guide. One whose template is missing shows nothing, and never holds the player up.</summary>
public abstract class NGuideUIPrefab(SceneObject uiroot, string path)
{
    protected SceneObject? myRoot { get; } = UIUtiliy.Open(path, uiroot);

    public void Show(bool isShown) => myRoot?.SetActive(isShown);

    public virtual void Destroy() => myRoot?.Destroy();
}
