namespace Zell.Messages;

/// <summary>Tells the field scene what has happened to the main player and the map.</summary>
public sealed class FieldSceneMsg(FieldSceneMsg.MsgCode code, object? data = null) : Message<FieldSceneMsg.MsgCode>(code, data)
{
    public enum MsgCode
    {
        ReviveMainPlayer = 0,
        Restore2StartPos = 1,
        RespawnMainPlayer = 2,
        HideMainPlayerFoucsBed = 3,
        CameraViewBed = 4,
        FarmMapResourceRecved = 5,
        RefreshHero = 6,
        ReconnectRefresh = 7,
    }
}
