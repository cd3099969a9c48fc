using Engine;

namespace Zell.UI;

/// <summary>The player's roles on all servers, the best first but for the one that was played last.</summary>
public sealed class RoleInfoLstView(SceneObject root) : BaseInfoView(root)
{
    readonly SceneObject nothing = root.Find("Nothing")!;

    public override void SetActive(bool isActive)
    {
        if (isActive == IsShown)
            return;

        base.SetActive(isActive);
        Refresh();
    }

    public override void Refresh()
    {
        if (!IsShown)
            return;

        var roles = NetFileMgr.RoleInfoLst ?? [];
        roles.Sort((a, b) => b.RoleLevel.CompareTo(a.RoleLevel));
        ResortServerList(roles, NetFileMgr.LobbyId, role => role.ServerID);
        Fill(roles);
        nothing.SetActive(roles.Count == 0);
        base.Refresh();
    }

    private protected override IInfoNode MakeNode(SceneObject root) => new RoleInfoNode(root);
}
