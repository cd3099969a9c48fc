using System.Globalization;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A note on the board of a home.</summary>
public sealed class HomeBoardMsgData(ProtoLeaveMessage message)
{
    const int LongestNote = 35;

    public long mBoardId { get; } = message.id;

    /// <summary>The player who wrote it.</summary>
    public long mRoleId { get; } = message.playerId;

    public int mRoleType { get; } = message.role;

    public int mRoleLv { get; } = message.level;

    public string mRoleName { get; } = TextFormat.CutName(message.name);

    public string mMsgContent { get; } = TextFormat.Cut(message.content, LongestNote);

    public string mMsgTime { get; } = Tools.JavaTime2DateTime(message.createTime).ToString("yyyy-MM-dd ", CultureInfo.InvariantCulture);

    /// <summary>The server's milliseconds since 1970.</summary>
    public long createTime { get; } = message.createTime;
}
