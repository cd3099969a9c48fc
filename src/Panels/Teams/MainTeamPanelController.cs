using Engine;
using Game.ServerCore.pb;

namespace Zell.UI;

/// <summary>The teams that the player could join.</summary>
// The rest is not built yet.
public sealed class MainTeamPanelController(SceneObject uiRoot) : NUISubController
{
    public SceneObject _UIRoot { get; } = uiRoot;

    public void OpenSelf(List<ProtoTeam> teams)
    {
    }

    public void CloseSelf()
    {
    }
}
