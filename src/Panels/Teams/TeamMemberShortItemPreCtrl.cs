/*
 * Fills one row of the team list and steers a screen marker for the same member. InitData has to
 * come first, since it stores the player id by which the later calls look him up in the shared
 * team data. RefreshInfo redraws level and health, OnUpdate decides whether the marker shows, and
 * ClearData removes row and marker.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>How one member of the team does, and a marker that points at him while he is off the screen.</summary>
public sealed class TeamMemberShortItemPreCtrl(SceneObject parent, Camera? mUICam) : INUICtrl
{
    static readonly Color green = new(0.21f, 0.91f, 0.14f, 1);

    readonly SceneObject myRoot = UIUtiliy.Make(PathDef.TeamGroup.TeamMemberShortItemPre, parent);
    PosMarker? mPosMarker;
    long playerId;

    public void InitData(UdpMapTeamInfo info)
    {
        playerId = info.playerId;
        TeamLooks.ShowName(myRoot.Find<Label>("CharacterNameValue"), info.name);
        var looks = NetData.Instance.NetTeamDataInfo?.GetMember(playerId)?.mNetTeamMemberEquips;
        TeamLooks.ShowFace(
            myRoot, "CharacterLogo", info.roleId, looks?.mPlayerHairStyle ?? 0, looks?.mPlayerHairColorId ?? 0, looks?.mPlayerBodyColorId ?? 0,
            looks?.mHead ?? 0);
        RefreshInfo();
    }

    public void RefreshInfo()
    {
        if (NetData.Instance.NetTeamDataInfo?.GetUdpTeamInfo(playerId) is not { } info)
            return;

        myRoot.Find<Label>("CharacterLevelValue").Text = LevelTexts.Of(info.level);
        myRoot.Find<Label>("HpBar/HpValue").Text = $"{info.curHp}/{info.maxHp}";
        // A maximum of 0 gives an empty bar instead of a division by zero; 30 of 120 fills it to
        // 0.25.
        myRoot.Find<Sprite>("HpBar/HpForce").Fill = info.maxHp > 0 ? (float)info.curHp / info.maxHp : 0;
    }

    public void ClearData()
    {
        // The marker is made for the camera's parent, not under this row, so it has to be
        // destroyed by itself.
        mPosMarker?.DestroySelf();
        myRoot.DestroyNow();
    }

    public void OnUpdate()
    {
        // No marker is needed for a member who is unknown, has no state or is in view.
        if (NetData.Instance.NetTeamDataInfo?.GetMember(playerId) is not { State: not null, Position: var place }
            || Tools.IsInViewport(place))
            mPosMarker?.SetActive(false);
        else if (mUICam?.Object.Parent is { } root)
            (mPosMarker ??= PosMarker.InField(root, mUICam, green).Leading()).Follow(place);
    }
}
