using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A line of a conversation: who said it, and a bubble as large as the text.</summary>
public abstract class SpeechCell
{
    /// <summary>What the bubble of a single line is wider than its text.</summary>
    const int LineMargins = 30;

    readonly RolePortraits portraits;
    readonly Label _RoleName;
    readonly Label _RoleLevel;
    readonly float levelPlace;
    readonly Label _ChatContent;
    readonly Sprite _ChatBg;
    readonly Widget _SelfWidget;

    protected SpeechCell(SceneObject table, bool mySelf, string template)
    {
        IsSelf = mySelf;
        GetGo = UIUtiliy.Make(template, table);
        portraits = new RolePortraits(GetGo, "RoleLogo");
        _RoleName = GetGo.Find<Label>("RoleName");
        _RoleLevel = GetGo.Find<Label>("RoleLevel");
        levelPlace = _RoleLevel.Transform.LocalPosition.X;
        _ChatContent = GetGo.Find<Label>("ChatMessage");
        _ChatBg = GetGo.Find<Sprite>("Bg");
        _SelfWidget = GetGo.Get<Widget>()!;
    }

    /// <summary>Made for the player's own lines, which stand at the right.</summary>
    public bool IsSelf { get; }

    public SceneObject GetGo { get; }

    /// <summary>The height of the bubble of a single line.</summary>
    protected abstract int ChatBgBaseHeight { get; }

    /// <summary>What the cell is higher than its text.</summary>
    protected abstract int SelfWidgetBaseHeight { get; }

    /// <summary>What the bubble of several lines is larger than its text.</summary>
    protected abstract Vector2 Margins { get; }

    public abstract void OpenSelf(ChatInfoData message);

    public void ClearData()
    {
        portraits.Hide();
        _RoleName.Plain = _RoleLevel.Plain = _ChatContent.Plain = "";
    }

    protected void Show(long playerId, int role, string? name, int level, string text)
    {
        portraits.Show(role, playerId);
        _RoleName.Plain = name ?? "";
        _RoleLevel.Plain = LevelTexts.Of(level);

        // It stands beside the name, however short that is.
        var free = Math.Max(0, _RoleName.Width - _RoleName.PrintedSize.X);
        _RoleLevel.Transform.LocalPosition = _RoleLevel.Transform.LocalPosition with { X = levelPlace + (IsSelf ? free : -free) };
        _ChatContent.Plain = text;

        var printed = _ChatContent.PrintedSize;
        var isWrapped = printed.Y > _ChatContent.FontSize;
        _ChatContent.Align = IsSelf && !isWrapped ? TextAlign.Right : TextAlign.Left;
        _ChatBg.Size = isWrapped
            ? new Vector2(_ChatContent.Width, printed.Y) + Margins
            : new Vector2(MathF.Round(printed.X) + LineMargins, ChatBgBaseHeight);
        _SelfWidget.Height = printed.Y + SelfWidgetBaseHeight;
    }
}

/// <summary>A line in a channel of the chat panel.</summary>
public sealed class ChatCellCtrl(SceneObject table, bool mySelf)
    : SpeechCell(table, mySelf, mySelf ? PathDef.Chat.ChatMySelfNoRadioLive : PathDef.Chat.ChatReceiverNoRadioLive)
{
    protected override int ChatBgBaseHeight => 32;

    protected override int SelfWidgetBaseHeight => 60;

    protected override Vector2 Margins => new(20, 10);

    public override void OpenSelf(ChatInfoData message) =>
        Show(message.SenderId, message.SenderRoleId, message.SenderName, message.SenderLevel, message.ChatMsg);
}

/// <summary>A line between two friends.</summary>
public sealed class FriendChatCellCtrl(SceneObject tableChat, bool mySelf)
    : SpeechCell(tableChat, mySelf, mySelf ? PathDef.Friends.FriendChatMySelf : PathDef.Friends.FriendChatReceiver)
{
    protected override int ChatBgBaseHeight => 40;

    protected override int SelfWidgetBaseHeight => 80;

    protected override Vector2 Margins => new(30, 20);

    /// <summary>The player's own lines don't say who he is.</summary>
    public override void OpenSelf(ChatInfoData message)
    {
        var (id, role, name, level) = IsSelf && NetData.Instance.MainPlayerData is { } player
            ? (player.PlayerId, player.RoleType, player.Name, player.Level)
            : (message.SenderId, message.SenderRoleId, message.SenderName, message.SenderLevel);
        Show(id, role is 1 or 3 ? role : 2, name, level, message.ChatMsg);
    }
}
