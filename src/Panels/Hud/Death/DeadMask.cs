using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Darkens the screen near death and keeps the player from everything but the stick. Its widgets are tied to the screen's edges, so the
/// lower left quarter stays free at every size. A player who has nobody to help him can give up at once.
/// </summary>
public sealed class DeadMask : IApplicationQuitPanel
{
    readonly SceneObject myRoot;

    public DeadMask(SceneObject uiRoot)
    {
        myRoot = UIUtiliy.Make(PathDef.MainCity.DeadMask, uiRoot);
        myRoot.Bind("GiveUp", () => Player?.GiveUp()).SetActive(Player is { IsSyncMap: false } && Utility.Hero.GetLastHeroToMain() is null);
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public void AppQuit() => CloseSelf();

    public void CloseSelf() => myRoot.Destroy();
}
