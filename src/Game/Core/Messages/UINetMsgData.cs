/*
 * Carries a title and a text with a number for the cause. The constants name some causes, but
 * NetMsgCode takes any int, so a receiver must also expect other numbers.
 */
namespace Zell.Messages;

/// <summary>A box with news of the connection.</summary>
public sealed class UINetMsgData(int code, string header, string content)
{
    public const int code_logged_in_elsewhere = 111;
    public const int code_disconnected = -1;
    public const int code_incorrect_protocol = -2;
    public const int code_udp_disconnected = -3;
    public const int code_update_failed = -4;
    public const int code_selectRole_empty = -6;

    public int NetMsgCode { get; set; } = code;

    public string sHeader { get; set; } = header;

    public string sContent { get; set; } = content;
}
