using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

partial class FieldSceneComponent
{
    public void Handle(FieldSceneMsg message)
    {
        switch (message.Code)
        {
            case FieldSceneMsg.MsgCode.ReviveMainPlayer:
                Revive();
                break;
            case FieldSceneMsg.MsgCode.Restore2StartPos when SceneUnitContainer.MainPlayer is MainPlayerComponent player
                && GameStart is { } start:
                player.TeleportTo(start.Position);
                break;
            case FieldSceneMsg.MsgCode.RespawnMainPlayer:
                Respawn((message.Data as Transform)?.Position);
                break;
            case FieldSceneMsg.MsgCode.HideMainPlayerFoucsBed when SceneUnitContainer.MainPlayer is { } player:
                player.DestroySelf();
                Watch(message.Data as Transform);
                break;
            case FieldSceneMsg.MsgCode.CameraViewBed:
                Watch(message.Data as Transform);
                break;
            case FieldSceneMsg.MsgCode.FarmMapResourceRecved:
                ResetFarmRes();
                break;
            case FieldSceneMsg.MsgCode.ReconnectRefresh:
                Refresh(message.Data is true);
                break;
        }
    }

    /// <summary>A player who dies at home can get up at once.</summary>
    void Revive()
    {
        if (mLocalMapCfg is not { iMapType: MapTypes.HomeMap })
        {
            MyLog.LogError("不在家死的不能原地复活");
            return;
        }

        if (SceneUnitContainer.MainPlayer is MainPlayerComponent player && GameStart is { } start)
        {
            player.TeleportTo(start.Position);
            player.ReliveSelf();
        }

        Post(UIMsg.MsgCode.PlayerRelive);
        Post(UIMsg.MsgCode.ExitNearDead);
    }

    /// <summary>Makes the scene's things and people anew after the connection was lost and found.</summary>
    void Refresh(bool isRefresh)
    {
        AdoptHome();
        ResetFarmRes();
        InitClanActivity();
        SpawnPlayers(isRefresh);
        FarmResUtil.SendStrangersAgain();
        SpawnHero();
        InitCamera();
        ActorContainer.OnSceneDestory();
        ActorContainer.OnSceneStart();
        SceneDefine.RaiseSwitchComplete();
        Post(UIMsg.MsgCode.StateRenewed);
    }
}
