using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Shows what the player has called the box at which he stands.</summary>
public sealed class BuildBoxName(SceneObject selfTran, SceneObject uiRoot) : BuildingSign(selfTran.FindDeep("BuildBoxName")!, uiRoot)
{
    /// <summary>A step from one building to the next brings no word of leaving the first.</summary>
    protected override void OnCloseTo(object? focus)
    {
        if (focus is not HomeNetBuildProp building)
            return;

        Hide();
        if (building.BuildInfo is NetHomeBuildBox { BoxName: not "" } box && ShowOver(box.BuildSrl))
            Sign.Find<Label>("BuilldName").Plain = box.BoxName;
    }
}
