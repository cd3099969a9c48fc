using Engine;

namespace Zell.UI;

/// <summary>The player's own team.</summary>
// The rest is not built yet.
public sealed class MyTeamPanelController(SceneObject uiRoot) : NUISubController
{
    public SceneObject _UIRoot { get; } = uiRoot;

    public void OpenSelf()
    {
    }

    public void CloseSelf()
    {
    }
}
