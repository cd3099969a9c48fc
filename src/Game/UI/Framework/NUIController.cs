using Engine;
using Wyx.Services;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>
/// The root of a scene's interface. All messages for the interface come in here; it hands them and the frame steps to the open panels and
/// shows what every scene can need.
/// </summary>
public abstract partial class NUIController : Component, IWyxHandleMessage<UIMsg>
{
    [NotCopied] readonly CtrlGroup children = new();
    SceneObject? uiTransform;

    /// <summary>The message that opened the last panel which one has opened.</summary>
    (IApplicationQuitPanel Panel, UIMsg Message)? opening;

    /// <summary>The object under which panels open: the root's own, unless the scene names another.</summary>
    public SceneObject UITransform
    {
        get => uiTransform ?? Object;
        set => uiTransform = value;
    }

    /// <summary>The panel that covers the screen now.</summary>
    protected IApplicationQuitPanel? _QuitPanel { get; set; }

    public void Handle(UIMsg msg)
    {
        var before = _QuitPanel;
        children.Tell(msg);
        ProcessMsg(msg);
        if (_QuitPanel is { } panel && panel != before && panel != opening?.Panel)
            opening = (panel, msg);
    }

    /// <param name="showMainMenu">Whether a scene with a main menu shows it again.</param>
    public virtual void CloseFullScreenPanels(bool showMainMenu)
    {
        if (_QuitPanel is not { } panel)
            return;

        _QuitPanel = null;
        panel.CloseSelf();
        if (panel is INUICtrl ctrl)
            RemoveCtrl(ctrl);
    }

    /// <summary>Lets the player walk, or not.</summary>
    public virtual void EnableTouchInput(bool bEnable)
    {
    }

    public void AddCtrl(INUICtrl ctrl) => children.Add(ctrl);

    public void RemoveCtrl(INUICtrl ctrl) => children.Remove(ctrl);

    /// <summary>Opens a panel in place of the one that covers the screen.</summary>
    public void OpenFullScreen(Func<SceneObject, IFullScreenPanel> make, bool showMainMenu = false)
    {
        EnableTouchInput(false);
        CloseFullScreenPanels(showMainMenu);
        Show(make(UITransform));
    }

    /// <summary>Opens a panel over the main menu. One that was opened while this one waited for its answer makes way.</summary>
    public void OpenPanel(Func<SceneObject, IFullScreenPanel> make)
    {
        if (_QuitPanel is not null)
            CloseFullScreenPanels(true);
        EnableTouchInput(false);
        Show(make(UITransform));
    }

    protected sealed override void OnCreated()
    {
        WyxGameService.messageBus.Subscribe(this);
        UIManager.Instance.SetRoot(UITransform);
        OnAwake();
    }

    protected sealed override void OnStarted() => OnStart();

    protected sealed override void OnFrame() => OnUpdate();

    protected sealed override void OnDestroyed()
    {
        // A panel that goes with its scene is never closed, but has to stop listening.
        (_QuitPanel as IDisposable)?.Dispose();
        UIManager.Instance.Leave(UITransform);
        OnObjDestroy();
        WyxGameService.messageBus.Unsubscribe(this);
    }

    protected override void OnAppPause(bool paused) => NetworkManager.Instance.OnGamePause(paused);

    protected override void OnAppFocus(bool focused) => NetworkManager.Instance.OnGamePause(!focused);

    protected virtual void OnAwake() => Screen.Current.KeepLandscape();

    protected virtual void OnObjDestroy()
    {
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnUpdate()
    {
        if (Device.Current.Kind != DeviceKind.Desktop && Input.Current.WentDown(Key.Escape))
        {
            ShowQuitAppMsg();
            return;
        }

        children.Update();
        WatchWait();
        mMapReconnecting?.OnUpdate();
        WatchJobs();
    }

    /// <summary>
    /// Opens the panel anew when all that it shows may have changed. One that was opened for a thing of the old state only closes.
    /// </summary>
    void RenewPanel()
    {
        if (_QuitPanel is not { OutlivesLinks: false } panel)
            return;

        CloseFullScreenPanels(true);
        if (opening is var (opened, message) && opened == panel && message.Data is null or ValueType)
            Handle(message);
    }

    void Show(IFullScreenPanel panel)
    {
        AddCtrl(panel);
        panel.OpenSelf();
        _QuitPanel = panel;
    }
}
