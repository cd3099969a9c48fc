using Engine;

namespace Zell.GameData;

/// <summary>
/// What was said since the player entered the game, also before he lost his link. Each list holds the newest lines, the oldest of them first.
/// </summary>
public sealed class NetChatData(int free)
{
    public const int ChatType_MapAround = 1;
    public const int ChatType_World = 2;
    public const int ChatType_Clans = 3;
    public const int ChatType_Radio = 9;
    public const int MaxChatNumber = 30;

    /// <summary>In seconds.</summary>
    const double ShortestPause = 1;

    double lastLine = double.NegativeInfinity;

    /// <summary>By the id of the friend.</summary>
    public Dictionary<long, List<ChatInfoData>> SaveFriendChatMsgDict { get; } = [];

    public List<ChatInfoData> SaveWorldChatMsgList { get; } = [];

    public List<ChatInfoData> SaveMapChannelChatMsgList { get; } = [];

    public List<ChatInfoData> SaveClansChatMsgList { get; } = [];

    public List<ChatInfoData> SaveRadioChatMsgList { get; } = [];

    /// <summary>Lines to the world that still cost nothing.</summary>
    public int FreeCount { get; set; } = free;

    /// <summary>The name of the radio's host.</summary>
    public string? LiveName { get; set; }

    /// <summary>The address of his picture.</summary>
    public string? LiveLogo { get; set; }

    public SpriteImage? LiveLogoSp { get; set; }

    /// <summary>Null for a type that is no channel.</summary>
    public List<ChatInfoData>? LinesOf(int chatType) => chatType switch
    {
        ChatType_MapAround => SaveMapChannelChatMsgList,
        ChatType_World => SaveWorldChatMsgList,
        ChatType_Clans => SaveClansChatMsgList,
        ChatType_Radio => SaveRadioChatMsgList,
        _ => null,
    };

    /// <summary>The clan is heard only by who has its building.</summary>
    public void RefreshChatMsg(ChatInfoData data)
    {
        if (LinesOf(data.ChatType) is { } lines
            && (data.ChatType != ChatType_Clans || NetData.Instance.MyHomeData is { ClanBuildOpened: true }))
            Append(lines, data);
    }

    public void RefreshFriendChatMsg(long friendId, ChatInfoData data)
    {
        if (!SaveFriendChatMsgDict.TryGetValue(friendId, out var lines))
            SaveFriendChatMsgDict[friendId] = lines = [];
        Append(lines, data);
        if (!data.IsOwn)
            NetData.Instance.MainPlayerData?.Friends?.AddReceiveMsgFlag(friendId);
    }

    /// <summary>The server carries one line a second, whatever the channel. Answers whether the next may go now, and counts it.</summary>
    public bool TakeTurn()
    {
        if (Time.Real < lastLine + ShortestPause)
            return false;

        lastLine = Time.Real;
        return true;
    }

    public void RefreshLiveInfo(string avatarUrl, string name)
    {
        LiveLogo = avatarUrl;
        LiveName = name;
    }

    static void Append(List<ChatInfoData> lines, ChatInfoData line)
    {
        lines.Add(line);
        if (lines.Count > MaxChatNumber)
            lines.RemoveRange(0, lines.Count - MaxChatNumber);
    }
}
