/*
 * Shapes of the JSON answers that NetGameServerInfo deserializes and copies into the game's own
 * types. Property names must equal the JSON keys, case included, because the serializer is called
 * without options; a key that doesn't match is ignored and the default stays.
 */
namespace NetFileUtils;

/// <summary>The answer to the question which servers there are, as JSON.</summary>
public sealed class ServerListReply
{
    public ServerListData? data { get; set; }
}

public sealed class ServerListData
{
    /// <summary>
    /// Null or empty means that neither servers nor roles are taken over.
    /// </summary>
    public List<ServerListInfo>? allServerInfos { get; set; }

    public int lobbyId { get; set; }

    public List<ServerRoleInfo>? roleInfos { get; set; }
}

public sealed class ServerListInfo
{
    public int id { get; set; }

    public string name { get; set; } = "";

    public int status { get; set; }

    public string ip { get; set; } = "";

    public int sort { get; set; }

    /// <summary>
    /// Port numbers as text. Null makes the reading fail, while an empty list drops the server.
    /// </summary>
    public List<string>? ports { get; set; }

    public string openTime { get; set; } = "";

    public int area { get; set; }
}

public sealed class ServerRoleInfo
{
    public int serverId { get; set; }

    public string roleName { get; set; } = "";

    public int roleLevel { get; set; }

    public int roleModelId { get; set; }

    public long lastLoginTime { get; set; }
}

/// <summary>The answer to the question which notices there are, as JSON.</summary>
public sealed class ServerNoticeInfoReply
{
    public ServerNoticeLst? data { get; set; }
}

public sealed class ServerNoticeLst
{
    /// <summary>
    /// One entry is enough to count as maintenance when the maintenance notices were asked for.
    /// </summary>
    public List<ServerNoticeInfo>? notices { get; set; }
}

public sealed class ServerNoticeInfo
{
    public int id { get; set; }

    public string toggle { get; set; } = "";

    public string title { get; set; } = "";

    public string content { get; set; } = "";

    public string ending { get; set; } = "";
}
