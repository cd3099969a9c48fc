using Engine;

namespace Zell.UI;

/// <summary>The servers of a region, the one of the last time first.</summary>
public sealed class ServerInfoLstView(SceneObject root) : BaseInfoView(root)
{
    int mCurrIndex = -1;

    public void SetActive(bool isActive, int selectIndex)
    {
        SetActive(isActive);
        if (selectIndex == mCurrIndex)
            return;

        mCurrIndex = selectIndex;
        Refresh(selectIndex);
    }

    public override void Refresh(int selectIndex)
    {
        if (selectIndex == BaseServerListCtrl.RoleTabIndex)
            return;

        var servers = (NetFileMgr.ServerList ?? []).Where(server => server.Area == selectIndex)
            .OrderBy(server => server.ServerSort).ToList();
        ResortServerList(servers, NetFileMgr.LobbyId, server => server.ServerID);
        Fill(servers);
        Refresh();
    }

    private protected override IInfoNode MakeNode(SceneObject root) => new ServerInfoNode(root);
}
