using Engine;

namespace Zell.UI;

/// <summary>Asks who may join the team that the player makes.</summary>
// The rest is not built yet.
public sealed class CreatTeamLimitedCtrl(SceneObject uiRoot) : NUISubController
{
    public SceneObject _UIRoot { get; } = uiRoot;
}
