using Wyx.Services;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Messages;

/// <summary>Posts a message by its code. The game and its panels see these methods everywhere.</summary>
public static class Bus
{
    public static void Post(UIMsg.MsgCode code, object? data = null, object? data1 = null) =>
        WyxGameService.messageBus.Post(new UIMsg(code, data, data1));

    public static void Post(CharacterMsg.MsgCode code, object? data = null) => WyxGameService.messageBus.Post(new CharacterMsg(code, data));

    public static void Post(CameraMsg.MsgCode code, object? data = null) => WyxGameService.messageBus.Post(new CameraMsg(code, data));

    public static void Post(FieldSceneMsg.MsgCode code, object? data = null) =>
        WyxGameService.messageBus.Post(new FieldSceneMsg(code, data));

    /// <summary>Shows a text for a moment, with its placeholders filled.</summary>
    public static void ShowTip(string key, params object?[] values) =>
        Post(UIMsg.MsgCode.ShowTipMsg, TextFormat.Fill(LocalData.Instance.GetString(key), values));

    /// <summary>Covers the screen until the server has answered.</summary>
    public static void StartWait() => WyxGameService.messageBus.Post(UIMsg.NetWait_START);

    public static void EndWait() => WyxGameService.messageBus.Post(UIMsg.NetWait_FINISH);
}
