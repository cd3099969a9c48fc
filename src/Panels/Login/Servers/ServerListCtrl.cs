using System.Numerics;
using Engine;
using NetFileUtils;

namespace Zell.UI;

/// <summary>Lets the player choose a server by region, or one on which a role is waiting.</summary>
public sealed class ServerListCtrl : BaseServerListCtrl
{
    /// <summary>The height of a tab.</summary>
    const float TableSize = 60;

    const int SeenTabs = 4;
    const float TabStrength = 6;

    readonly ServerInfoLstView mServerInfoLstView;
    readonly RoleInfoLstView mRoleInfoLstView;
    readonly Table mServerTab;
    readonly SceneObject mTabNodeRes;
    readonly ScrollView mScrollView;
    readonly Vector2 startPos;
    readonly List<ServerTabNode> mServerTabNodes = [];

    public ServerListCtrl(SceneObject uiRoot) : base(uiRoot)
    {
        mScrollView = _SelfTran.Find<ScrollView>("ServerLstViewTab");
        mServerTab = mScrollView.Object.Find<Table>("Tab");
        mTabNodeRes = mServerTab.Object[0];
        mTabNodeRes.SetActive(false);
        mServerInfoLstView = new ServerInfoLstView(_SelfTran.Find<ScrollView>("ServerLstView").Object);
        mRoleInfoLstView = new RoleInfoLstView(_SelfTran.Find<ScrollView>("RoleLstView").Object);
        var place = mScrollView.Transform.LocalPosition;
        startPos = new Vector2(place.X, place.Y);
        mScrollView.DragFinished = OnDragFinished;
    }

    public override void OpenSelf(IReadOnlyList<GameServerInfo> servers)
    {
        mServerTabNodes.Clear();
        foreach (var region in servers.Select(server => server.Area).Append(RoleTabIndex).Distinct().Order())
        {
            var tab = new ServerTabNode(ListScroll.Entry(mServerTab.Object, mServerTabNodes.Count, mTabNodeRes));
            tab.SetData(region, Refresh);
            mServerTabNodes.Add(tab);
        }

        FirstSelect(servers);
        mServerTab.Reposition();
    }

    /// <summary>Shows a region.</summary>
    public void Refresh(int regionIndex)
    {
        mServerInfoLstView.SetActive(regionIndex != RoleTabIndex, regionIndex);
        mRoleInfoLstView.SetActive(regionIndex == RoleTabIndex);
        foreach (var tab in mServerTabNodes)
            tab.Select(regionIndex);
    }

    /// <summary>Scrolls the tab of a region into view, as long as the regions have no gaps.</summary>
    public void RefreshTablePos(int regionIndex)
    {
        if (regionIndex >= SeenTabs)
            mScrollView.SpringTo(startPos + new Vector2(0, (regionIndex - SeenTabs + 1) * TableSize), TabStrength, OnDragFinished);
    }

    public void OnDragFinished() => ListScroll.Settle(mScrollView, startPos);

    /// <summary>Begins with the region of the last time, or else with the one that is marked for beginners.</summary>
    void FirstSelect(IReadOnlyList<GameServerInfo> servers)
    {
        var last = servers.FirstOrDefault(server => NetFileMgr.LobbyId != 0 && server.ServerID == NetFileMgr.LobbyId);
        var first = last ?? servers.FirstOrDefault(server => server.ServerSort == 0);
        var region = first?.Area ?? mServerTabNodes.Count - 1;
        RefreshTablePos(region);
        Refresh(region);
    }
}
