using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Checks what the player has typed before it is sent.</summary>
static class TypedLine
{
    /// <summary>
    /// The text without the blanks around it. Null, with a tip that says why, when it is empty or too long: then the player goes on writing there.
    /// </summary>
    /// <param name="input">Keeps its text.</param>
    /// <param name="longest">In UTF-16 units.</param>
    /// <param name="tooLong">The key of the tip, in which {0} stands for the longest.</param>
    public static string? Checked(this InputField input, int longest, string tooLong)
    {
        var text = input.Text.Trim();
        if (text.Length > 0 && text.Length <= longest)
            return text;

        Pointer.Current.Select(input.Object);
        ShowTip(text.Length == 0 ? "txt_clan_input_empty" : tooLong, longest);
        return null;
    }

    /// <summary>The same for a line of chat. One that comes too soon after the last stays in the field.</summary>
    public static string? CheckedLine(this InputField input)
    {
        var text = input.Checked(ChatInfoData.LongestLine, "txt_chat_input_too_long");
        if (text is null || NetData.Instance.ChatDatas?.TakeTurn() != false)
            return text;

        ShowTip("txt_server_chat_too_fast");
        return null;
    }
}
