/*
 * Gathers log entries and passing packets from its creation on, and the notes shown to the player
 * once a panel has been opened. F1 builds a DebugPanel under the current screen or closes it, and
 * OnFrame refreshes it while it is open. The lines and switches are kept here, so they outlast
 * each panel.
 */
using Engine;
using Wyx.Services;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>Opens the developer's windows with F1, in every scene. Only a game that was started for a developer has it.</summary>
public sealed class DebugOverlay : Component, IWyxHandleMessage<UIMsg>
{
    const int MostLines = 60;

    [NotCopied] readonly Queue<string> lines = new();
    [NotCopied] DebugPanel? panel;

    /// <summary>What was logged and told last, the oldest first.</summary>
    public IEnumerable<string> Lines => lines;

    [field: NotCopied] public AIOperationWindow.Switches Switches { get; } = new();

    public static void Install()
    {
        var holder = new SceneObject("Debug");
        holder.KeepAcrossScenes();
        // DebugPanel fetches the GMNode from the overlay's own object, so both components have to
        // sit on this holder.
        holder.Add<GMNode>();
        holder.Add<DebugOverlay>();
    }

    /// <summary>The windows cover the notes with which the server answers.</summary>
    public void Handle(UIMsg message)
    {
        if (message is { Code: UIMsg.MsgCode.ShowTipMsg, Data: string text })
            Keep(new LogEntry(LogLevel.Info, text, null));
    }

    protected override void OnCreated()
    {
        // A desktop leaves the log as it is; elsewhere it is on only if 1 was saved.
        if (Device.Current.Kind != DeviceKind.Desktop)
            World.Current.Log.Enabled = Settings.Current.GetInt(AIOperationWindow.LogKey) == 1;
        World.Current.Log.Written += Keep;
        PacketTap.Current.Passed = (id, body) => CacheProtoMessage.Add(id, body);
    }

    protected override void OnFrame()
    {
        if (Input.Current.WentDown(Key.F1))
            Toggle();
        if (panel is { IsOpen: true })
            panel.Refresh();
    }

    protected override void OnDestroyed()
    {
        World.Current.Log.Written -= Keep;
        PacketTap.Current.Passed = null;
    }

    void Toggle()
    {
        // A panel whose objects are gone counts as closed, so F1 then builds a new one. A scene
        // without a NUIController opens none.
        if (panel is { IsOpen: true })
            panel.Close();
        else if (World.Current.Scenes.Current.Find<NUIController>() is { } screen)
            Open(screen.UITransform);
    }

    void Open(SceneObject screen)
    {
        // Removing the handler before adding it keeps a second opening from subscribing it twice,
        // which would record each note twice.
        WyxGameService.messageBus.Unsubscribe(this);
        WyxGameService.messageBus.Subscribe(this);
        panel = new DebugPanel(UIUtiliy.Make(DebugPanel.Path, screen), this);
    }

    internal void Keep(LogEntry entry)
    {
        lines.Enqueue($"{entry.Level}: {entry.Text} {entry.Error?.Message}");
        // A call adds one line, so dropping one is enough: the 61st pushes out the first.
        if (lines.Count > MostLines)
            lines.Dequeue();
    }
}
