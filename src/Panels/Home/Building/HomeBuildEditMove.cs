using Engine;

namespace Zell.UI;

/// <summary>The menu of a building that is being carried to another cell.</summary>
public sealed class HomeBuildEditMove(SceneObject parent) : HomeBuildAddMenu(parent)
{
    protected override bool IsAffordable => true;

    protected override void OnBuildClicked() => Edit?.ConfirmFocusPos(NotePlace);

    protected override void OnCanelClicked()
    {
        Close();
        Edit?.QuitEditPosMode();
    }
}
