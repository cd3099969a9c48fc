/*
 * Hands the main menu one factory per action button, each finding its scene objects through the
 * menu passed as owner.
 */
using Engine;

namespace Zell.UI;

/// <summary>Adds the buttons with which the player acts to the heads-up display.</summary>
public sealed class ActionsFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        var menu = OrderedParts<MainMenuPanelCtrl>.Current;
        // Its icon and label are found by paths below its own object, so the whole block won't do.
        menu.Add(MainMenuPlace.FakeDeath, owner => new FakeDeathBtn(Block(owner).Find("FakeDeathBtn")!));
        menu.Add(MainMenuPlace.Attack, owner => new WeaponAttacknBtnCtrl(Block(owner)));
        menu.Add(MainMenuPlace.QuickUse, owner => new SecondaryBtnCtrl(Block(owner)));
        menu.Add(MainMenuPlace.Interact, owner => new FetchBtnCtrl(Block(owner), owner._UIRoot));
        menu.Add(MainMenuPlace.OpenChest, owner => new OpenChestController(owner.GetMainCityObj(), owner._UIRoot.GetBelow<Camera>()));
    }

    /// <summary>
    /// Four of the factories rely on a child named RightBottom; the ! checks nothing at run time.
    /// </summary>
    static SceneObject Block(MainMenuPanelCtrl menu) => menu.GetMainCityObj().Find("RightBottom")!;
}
