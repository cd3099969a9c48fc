/*
 * Wires the tabs, command line and buttons of a ready-made object tree, and lives as long as that
 * tree does. The overlay owns the log lines and calls Refresh in each frame, which pulls the texts
 * anew; nothing is pushed to the panel. Typed commands go first to ExportWords and otherwise to
 * the server, while the form's commands go through the overlay's GMNode.
 */
using Engine;
using Zell.Network;

namespace Zell.UI;

/// <summary>The developer's windows: the log with a line for commands, the last messages, a form for commands, and switches.</summary>
public sealed class DebugPanel
{
    public const string Path = "UI/Tools/DebugPanel";

    const int ShownMessages = 6;

    /// <summary>
    /// Each name is used three times: for the window's object, for its button "Menu/…Tab" and for
    /// the mark under that button. A new window needs all of them in the template.
    /// </summary>
    static readonly string[] Windows = ["Console", "Messages", "Commands", "AI"];

    readonly SceneObject root;
    readonly DebugOverlay overlay;
    readonly InputField command;
    readonly Label log;
    readonly Label messages;
    readonly AIOperationWindow switches;

    public DebugPanel(SceneObject root, DebugOverlay overlay)
    {
        this.root = root;
        this.overlay = overlay;
        log = root.Find<Label>("Console/View/Text");
        messages = root.Find<Label>("Messages/View/Text");
        command = root.Find<InputField>("Console/Line");
        // The input field and the button beside it share one handler.
        command.Submitted = root.Find<Button>("Console/Submit").Clicked = Submit;
        switches = new AIOperationWindow(root.Find<Widget>("AI").Object, overlay.Switches);
        root.Find<Button>("Menu/Close").Clicked = Close;
        foreach (var window in Windows)
            root.Find<Button>($"Menu/{window}Tab").Clicked = () => Show(window);
        BindCommands(overlay.Object.Get<GMNode>()!);
        Show(Windows[0]);
        Pointer.Current.Select(command.Object);
    }

    public bool IsOpen => root.Exists();

    string m_strCmd
    {
        get => command.Text;
        set => command.Text = value;
    }

    public void Refresh()
    {
        // A label that is not running is skipped, which saves joining the lines for a hidden
        // window. Both lists are turned round, so the newest entry stands on top.
        if (log.IsRunning)
            log.Plain = string.Join('\n', overlay.Lines.Reverse());
        if (messages.IsRunning)
            messages.Plain =
                string.Join('\n', CacheProtoMessage.MESSAGE_LIST.TakeLast(ShownMessages).Reverse().Select(one => $"{one.Name} {one.Info}"));
        switches.Refresh();
    }

    public void Close() => root.Destroy();

    void Show(string shown)
    {
        foreach (var window in Windows)
        {
            root.Find(window)?.SetActive(window == shown);
            root.Find($"Menu/{window}Tab/Mark")?.SetActive(window == shown);
        }
    }

    void BindCommands(GMNode node)
    {
        root.Find<Button>("Commands/Unhurt").Clicked = GMNode.send_wudi;
        root.Find<Button>("Commands/Rich").Clicked = GMNode.send_baofu;
        root.Find<Button>("Commands/Rested").Clicked = GMNode.send_zhuangtai;
        root.Find<Button>("Commands/Send").Clicked = () =>
        {
            // The words are read at the click and have to be in the node before Send is called.
            node.gMCmd = root.Find<InputField>("Commands/Word").Text;
            node.gMCmdParameter = root.Find<InputField>("Commands/Parameter").Text;
            node.gmAddItemParas = root.Find<InputField>("Commands/Items").Text;
            node.Send();
        };
    }

    void Submit()
    {
        // Case and outer blanks do not count: " LoadMap:12" is run here as "loadmap:12", and its
        // answer becomes a log line. Whatever ExportWords returns null for goes to the server if
        // the network is initialized. An empty line sends nothing.
        var line = m_strCmd.Trim().ToLowerInvariant();
        if (ExportWords.Run(line) is { } answer)
            overlay.Keep(new LogEntry(LogLevel.Info, answer, null));
        else if (line.Length > 0 && NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.LoginProxy?.ProtoGmRequest(new() { param = line });
        m_strCmd = "";
        // The field is selected again, so that the next command can be typed at once.
        Pointer.Current.Select(command.Object);
    }
}
