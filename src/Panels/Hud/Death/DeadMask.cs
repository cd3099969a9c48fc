using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Darkens the screen near death and keeps the player from everything but the stick. Its widgets are tied to the screen's edges, so the
/// lower left quarter stays free at every size.
/// </summary>
public sealed class DeadMask(SceneObject uiRoot) : IApplicationQuitPanel
{
    readonly SceneObject myRoot = UIUtiliy.Make(PathDef.MainCity.DeadMask, uiRoot);

    public void AppQuit() => CloseSelf();

    public void CloseSelf() => myRoot.Destroy();
}
