using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lies unseen over the whole interface, so that nothing can be pressed.</summary>
public sealed class NBlankMask(SceneObject uiRoot)
{
    readonly SceneObject myRoot = UIUtiliy.Make(PathDef.CommonGroup.BlankMask, uiRoot);

    public bool IsShown => myRoot.Exists();

    public void DestroySelf() => myRoot.Destroy();
}
