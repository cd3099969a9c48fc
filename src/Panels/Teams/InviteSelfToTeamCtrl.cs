using Engine;
using Game.ServerCore.pb;

namespace Zell.UI;

/// <summary>Asks whether the player joins somebody's team.</summary>
// The rest is not built yet.
public sealed class InviteSelfToTeamCtrl(SceneObject uiRoot)
{
    public SceneObject _UIRoot { get; } = uiRoot;

    public void OpenSelf(ProtoTeamJoinInvitation invitation)
    {
    }
}
