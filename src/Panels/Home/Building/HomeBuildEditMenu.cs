using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The menu of a standing building: move it, turn it, take it back.</summary>
public sealed class HomeBuildEditMenu : HomeBuildMenu
{
    public HomeBuildEditMenu(SceneObject parent, int recycling) : base(PathDef.HomePanelGroup.HomeEditPopupMenu, parent)
    {
        Bind("move", OnMoveClicked);
        Bind("rotate", OnRotateClicked);
        Bind("recycle", OnRecycleClicked);
        myRoot.Find("recycle")!.SetActive(recycling <= 0);
    }

    static void OnMoveClicked()
    {
        Close();
        Edit?.CurFocus?.StartEditPos();
    }

    static void OnRecycleClicked() => Edit?.RecycleUtilBuild();
}
