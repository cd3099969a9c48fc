/*
 * Carries a question about a building with the callback for a yes. OkCallback may be null, so
 * check it before the call.
 */
namespace Zell.Messages;

/// <summary>Asks whether to use a building.</summary>
public sealed class UseBuildNotiData(string text, int buildId, UseBuildNotiData.OnOkClicked? okCallback)
{
    public delegate void OnOkClicked();

    public string Text { get; set; } = text;

    public int BuildId { get; set; } = buildId;

    public OnOkClicked? OkCallback { get; set; } = okCallback;
}
