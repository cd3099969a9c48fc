using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Somebody who waits for a team.</summary>
public sealed class TeamMapStayPlayerCtrl
{
    const float LeaveTime = 1.5f;

    readonly SceneObject myRoot;
    readonly RolePortraits portraits;

    public TeamMapStayPlayerCtrl(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.MainCity.MapInfo_WaitMamItem, parent);
        portraits = new RolePortraits(myRoot, "PlayerLogo");
    }

    public void RefreshInfo(ProtoTeamDungeonOuter? info)
    {
        myRoot.SetActive(info is not null);
        if (info is null)
            return;

        portraits.Show(info.roleId, info.playerId);
        myRoot.Find<Label>("PlayerLv").Text = LevelTexts.Of(info.level);
        myRoot.Find<Label>("Name").Plain = info.playerName;
    }

    public void SetBasePos(Vector3 position) => myRoot.Transform.LocalPosition = position;

    public void DestorySelf() => myRoot.Destroy(LeaveTime);
}
