using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>How many ground cells wide the border is, less one.</summary>
    const int BorderCells = 6;

    readonly BorderSigns borderSigns = new(BorderCells);

    /// <summary>The player has reached the border and is leaving.</summary>
    bool mbPendingLeaveMap;

    /// <summary>Asks to wake up at home, and tells where the player fell if he is still to be seen.</summary>
    public static void RequestRevive()
    {
        var request = new ProtoMapReviveRequest { mapType = NetData.Instance.MainPlayerData?.CurMapType ?? 0 };
        if (SceneUnitContainer.MainPlayer is { Position: var place })
            request.deathPos.AddRange([(int)place.X, (int)place.Z]);
        NetworkManager.Instance.MapProxy?.ProtoMapReviveRequest(request);
        StartWait();
    }

    /// <summary>Ends the story's map, a visit or a stay on a shared map before the player goes to the world map.</summary>
    public void QuitMapDispose()
    {
        if (myPlayerInfo is not { } info)
            return;

        if (info.IsNarrateGuide)
        {
            NetData.Instance.GuideInfo?.OnNarrateGuideCompile();
            info.OnQuitNarrateGuide();
        }

        if (info.IsFriendHome)
            info.OnQuitVisitFriend();
        else if (info is { IsNearDeathState: false, IsSyncMap: true })
            info.OnQuitSyncMap();
    }

    /// <summary>Begins or calls off leaving. Answers false once there is no way back.</summary>
    bool WatchBorder(Vector3 position)
    {
        var countDown = SceneChangeCountDown.Instance;
        borderSigns.Follow(position);
        if (GroundAttrs.IsGroundBorder(position, BorderCells))
        {
            if (!mbPendingLeaveMap)
                BeginLeaving();
        }
        else if (!countDown.IsCountDownFinish)
        {
            Post(UIMsg.MsgCode.OnShowQuitMapCountDown, false);
            mbPendingLeaveMap = false;
        }

        return !(mbPendingLeaveMap && countDown.IsCountDownFinish);
    }

    /// <summary>A player who crawls off the map gives up.</summary>
    void BeginLeaving()
    {
        mbPendingLeaveMap = true;
        if (!IsCrawling)
        {
            Post(UIMsg.MsgCode.OnShowQuitMapCountDown, true);
            return;
        }

        QuitMapDispose();
        NetworkManager.Instance.CloseBattleClient();
        RequestRevive();
    }
}
