/*
 * Reads the answers that the requests of NetGameServerInfo bring, and tells the player when one
 * fails. Ask passes the text to one of the InnerParse methods, which deserialize it and fill the
 * lists and flags of the job. What they throw is caught in Ask, which then calls TellFailure or
 * OnServerListFailed and aborts. ReadValue serves the two small files that are read for a single
 * key.
 */
using System.Globalization;
using System.Text.Json;
using SDK;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace NetFileUtils;

partial class NetGameServerInfo
{
    /// <summary>
    /// Tracks the event and then shows the same message box as the other failures.
    /// </summary>
    static void OnServerListFailed()
    {
        ShuShuSDKMgr.Instance.Track("get_server_lst_error");
        TellFailure();
    }

    static void TellFailure()
    {
        var texts = LocalData.Instance;
        var box = new UINetMsgData(
            UINetMsgData.code_logged_in_elsewhere, texts.GetString("msg_box_notification"), texts.GetString("msg_box_net_connect_error"));
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.NetMessage, box));
    }

    /// <summary>The text of a key in a small JSON object; null when there is no such key.</summary>
    static string? ReadValue(string text, string key)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            // A value that isn't text is turned into text: 12 gives "12", and a JSON null gives an
            // empty text rather than null.
            return json.RootElement.TryGetProperty(key, out var value) ? value.ToString() : null;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            MyLog.LogError(error.Message);
            return null;
        }
    }

    /// <summary>Takes the notices of maintenance. Any at all means that the servers are closed, and nothing else is waited for.</summary>
    void InnerParseServerNotice(string text)
    {
        var reply = JsonSerializer.Deserialize<ServerNoticeInfoReply>(text);
        IsServerOpen = reply?.data?.notices is not { Count: > 0 };
        ParseLoginNoticeInfo(reply);
        // Set last, when the notices are already in place. OnUpdate keeps a true value; with no
        // notices the job goes on until its tasks are done.
        IsCompleted = !IsServerOpen;
    }

    void InnerParseLoginNotice(string text) => ParseLoginNoticeInfo(JsonSerializer.Deserialize<ServerNoticeInfoReply>(text));

    void InnerParseServerLst(string text) => ParseGameServerInfo(JsonSerializer.Deserialize<ServerListReply>(text));

    void ParseLoginNoticeInfo(ServerNoticeInfoReply? reply)
    {
        // An answer without notices leaves the list as it was.
        if (reply?.data?.notices is not { Count: > 0 } notices)
            return;

        GameNotices.Clear();
        GameNotices.AddRange(
            notices.Select(notice => new GameNoticeInfo(notice.id, notice.toggle, notice.title, notice.content, notice.ending)));
    }

    void ParseGameServerInfo(ServerListReply? reply)
    {
        if (reply?.data is not { } data)
            return;

        // Taken before the servers are looked at, so the lobby is known even when the server list
        // is empty.
        LobbyId = data.lobbyId;
        if (data.allServerInfos is not { Count: > 0 } servers)
        {
            MyLog.LogError("ParseGameServerInfo allServerInfos = null");
            return;
        }

        ServerList.Clear();
        // A server with an empty port list is left out. One whose ports are missing makes
        // ReadServer throw, which ends the whole job through Ask.
        ServerList.AddRange(servers.Select(ReadServer).Where(server => server.lProxys.Count > 0));
        if (data.roleInfos is not { Count: > 0 } roles)
        {
            MyLog.Log("ParseGameSerVerInfo allRoles = null");
            return;
        }

        RoleInfos.Clear();
        RoleInfos.AddRange(roles.Select(role =>
            new GameRoleInfo(role.serverId, role.roleName, role.roleLevel, role.roleModelId, role.lastLoginTime)));
    }

    /// <summary>
    /// Makes one proxy for each port, all with the server's ip: ports "7001" and "7002" give two. A
    /// port that is no number throws.
    /// </summary>
    static GameServerInfo ReadServer(ServerListInfo info)
    {
        var status = info.status.ToString(CultureInfo.InvariantCulture);
        var server = new GameServerInfo(info.id, info.name, status, info.openTime, 0, info.sort, info.area);
        foreach (var port in info.ports ?? throw new InvalidDataException($"The server {info.id} has no ports."))
            server.lProxys.Add(new GameServerInfo.Proxy(info.ip, int.Parse(port, CultureInfo.InvariantCulture)));
        return server;
    }
}
