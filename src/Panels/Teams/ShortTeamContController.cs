using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The column of cards at the display's left edge, one for each member of the team of whom the map server tells.</summary>
public sealed class ShortTeamContController : INUICtrl
{
    readonly SceneObject myRoot;
    readonly Table table;
    readonly Camera? mUICam;
    readonly Dictionary<long, TeamMemberShortItemPreCtrl> shortItemList = [];

    public ShortTeamContController(SceneObject parent, SceneObject uiRoot)
    {
        mUICam = uiRoot.GetBelow<Camera>() ?? UIManager.Instance.UICamera;
        myRoot = UIUtiliy.Make(PathDef.TeamGroup.ShortTeamContainer, parent);
        table = myRoot.Find<Table>("Table");
    }

    public void OpenSelf() => RefreshTeamInfo();

    /// <summary>A member who has left the map or the team loses his card.</summary>
    public void RefreshTeamInfo()
    {
        var team = NetData.Instance.NetTeamDataInfo;
        foreach (var (id, card) in shortItemList)
        {
            if (team?.GetUdpTeamInfo(id) is null && shortItemList.Remove(id))
                card.ClearData();
            else
                card.RefreshInfo();
        }

        foreach (var member in team?.lMembers ?? [])
        {
            if (member.State is { } state && !shortItemList.ContainsKey(member.PlayerId))
                (shortItemList[member.PlayerId] = new TeamMemberShortItemPreCtrl(table.Object, mUICam)).InitData(state);
        }

        table.Reposition();
    }

    public void OnUpdate()
    {
        foreach (var card in shortItemList.Values)
            card.OnUpdate();
    }

    public void CloseSelf()
    {
        foreach (var card in shortItemList.Values)
            card.ClearData();
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        myRoot.Destroy();
    }
}
