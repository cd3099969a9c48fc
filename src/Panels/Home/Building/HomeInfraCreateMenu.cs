using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The menu of a new floor or wall.</summary>
public sealed class HomeInfraCreateMenu(SceneObject parent)
    : HomePlacingMenu(PathDef.HomePanelGroup.HomeCreateInfraMenu, parent, NetGuideConst.HomeInfraCreatePopup);
