/*
 * Carries a change to the interface with up to two payloads: the base class keeps the first and
 * Data1 the second.
 */
namespace Zell.Messages;

/// <summary>Tells the interface of a change.</summary>
public sealed partial class UIMsg(UIMsg.MsgCode code, object? data = null, object? data1 = null) : Message<UIMsg.MsgCode>(code, data)
{
    /// <summary>
    /// Both messages are reused for every wait on their thread, so a change to their Data would
    /// show in later posts.
    /// </summary>
    [ThreadStatic] static UIMsg? waitStart;
    [ThreadStatic] static UIMsg? waitFinish;

    public static UIMsg NetWait_START => waitStart ??= new UIMsg(MsgCode.NetWait, true);

    public static UIMsg NetWait_FINISH => waitFinish ??= new UIMsg(MsgCode.NetWait, false);

    /// <summary>A second payload.</summary>
    public object? Data1 { get; set; } = data1;
}
