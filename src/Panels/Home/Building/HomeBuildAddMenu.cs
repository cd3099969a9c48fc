using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The menu of a new building that can be turned.</summary>
public class HomeBuildAddMenu : HomePlacingMenu
{
    public HomeBuildAddMenu(SceneObject parent)
        : base(PathDef.HomePanelGroup.HomeBuildPopupMenu, parent, NetGuideConst.HomeUtilCreatePopup) =>
        Bind("rotate", OnRotateClicked);
}
