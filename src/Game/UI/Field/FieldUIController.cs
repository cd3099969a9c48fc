using Engine;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.UI;

/// <summary>The interface root of the field and of the home: builds the heads-up display and opens panels over it, one at a time.</summary>
[Element("FieldUIController")]
public sealed partial class FieldUIController : CharacterUICtrller
{
    [ThreadStatic] static HashSet<int>? showingPanels;

    [NotCopied] readonly Queue<Func<FieldUIController, bool>> mqFullScreenPanels = [];
    IMainMenu? mainMenuPanel;
    MouseHand? hand;

    /// <summary>The pictures of the small map's marks; null between scenes.</summary>
    [field: ThreadStatic] public static MiniMapIconSprireManager? miniIocnManager { get; private set; }

    /// <summary>The kinds of panels that are open, for which the guide waits.</summary>
    public static HashSet<int> ShowingPanels => showingPanels ??= [];

    public Camera? mUICam { get; private set; }

    /// <summary>The panel that covers the screen now.</summary>
    public IApplicationQuitPanel? FullScreenPanel
    {
        get => _QuitPanel;
        set => _QuitPanel = value;
    }

    /// <summary>Lets the player steer, or not. A player who is walking stops.</summary>
    public override void EnableTouchInput(bool bEnable)
    {
        bEnable &= !IsDriving;
        Stick?.Enabled = bEnable;
        mJoyPad?.myRoot.SetActive(bEnable);
        if (!bEnable)
            WyxGameService.messageBus.Post(new CharacterMsg(CharacterMsg.MsgCode.JoystickMoveEnd));
    }

    public void ShowMainMenuPanel(bool isShow)
    {
        if (mainMenuPanel is null)
            return;

        mainMenuPanel.SetGameObjectActive(isShow);
        if (!isShow)
        {
            ShowingPanels.Remove(NetGuideConst.MainMenuPanel);
            return;
        }

        EnableTouchInput(true);
        ShowingPanels.Add(NetGuideConst.MainMenuPanel);
    }

    /// <summary>
    /// Closes what covers the screen. A panel that closes gives the player back the stick; when another one is
    /// about to open, it is taken away again.
    /// </summary>
    public override void CloseFullScreenPanels(bool showMainMenu)
    {
        var wasOff = Stick is { Enabled: false };
        base.CloseFullScreenPanels(showMainMenu);
        ShowMainMenuPanel(showMainMenu);
        if (!showMainMenu && wasOff && Stick is { Enabled: true })
            EnableTouchInput(false);
        Render(showMainMenu);
    }

    /// <summary>Shows something as soon as nothing else covers the screen.</summary>
    /// <param name="open">Answers whether it was shown; else it is asked again, and what comes after it waits.</param>
    public void ShowWhenFree(Func<FieldUIController, bool> open) => mqFullScreenPanels.Enqueue(open);

    public bool IsWaiting(Func<FieldUIController, bool> open) => mqFullScreenPanels.Contains(open);

    protected override void OnAwake()
    {
        base.OnAwake();
        ShowingPanels.Clear();
        mUICam = UITransform.GetBelow<Camera>();
        miniIocnManager = new MiniMapIconSprireManager(UITransform);
        foreach (var part in OrderedParts<FieldUIController>.Current.Make(this))
        {
            AddCtrl(part);
            if (part is not IMainMenu menu)
                continue;

            mainMenuPanel = menu;
            ShowingPanels.Add(NetGuideConst.MainMenuPanel);
        }

        Danger.Current.Struck += OnStruck;
        Pointer.Current.StickyTooltip = false;
        Pointer.Current.TooltipDelay = 0.5f;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SceneryRemarks.Current.BeginVisit();
        hand = Stick is null ? null : new MouseHand(Stick);
        if (NetData.Instance.GuideInfo?.IsUIOpened(NetGuideConst.JoyStick) == false)
            EnableTouchInput(false);
        NetData.Instance.NetAllTimeLimitGiftStateData?.CheckTrriggerCondition();
        if (NetData.Instance.SuplyBox is null)
            NetworkManager.Instance.MapProxy?.RefreshShopSupplyBoxInfoRequest(new RefreshShopSupplyBoxInfoRequest());
        if (NetData.Instance is { GuideInfo: null or { CurGuide: null }, HomeAttackRecords: { } records })
            Post(UIMsg.MsgCode.OpenHomeAttackRecords, records.lInfos);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        hand?.Update();
        var isFree = FullScreenPanel is null && Voices.Current.IsFree(Voice.Offer) && SceneChangeCountDown.Instance.IsCountDownFinish;
        if (isFree && mqFullScreenPanels.TryPeek(out var open) && open(this))
            mqFullScreenPanels.Dequeue();
        if (FullScreenPanel is null)
            NetData.Instance.GuideInfo?.OnUpdate();
        if (isFree && FullScreenPanel is null && !IsNetWaiting)
            NetData.Instance.NetAllTimeLimitGiftStateData?.OnUIUpdate();
    }

    protected override void OnObjDestroy()
    {
        Danger.Current.Struck -= OnStruck;
        hand?.LetGo();
        ShowingPanels.Clear();
        HeroHpController.Instance.Clear();
        miniIocnManager = null;
        UIItemToolTipManager.ClearData();
        NUIFloatTextMgr.ClearPool();
        base.OnObjDestroy();
    }

    protected override void OnAppQuit()
    {
        FullScreenPanel?.AppQuit();
        FullScreenPanel = null;
    }

    /// <summary>
    /// A player who is surprised sees what hits him. What serves him in the fight stays when he opens it then. On a map of his own the fight
    /// stands still behind a panel that hides it: that blow fell before, and its news comes late.
    /// </summary>
    void OnStruck()
    {
        var standsStill = PlayerCamera.IsSwitchedOff && !NetworkManager.Instance.Sync2UdpSvr;
        if (standsStill || !(Danger.Current.IsSurprise || FullScreenPanel is { ServesFights: false }))
            return;

        if (FullScreenPanel is not null)
            ShowTip("txt_struck_no_time");
        if (BackKeys.Current.IsScreenTaken)
            hand?.OverlookClicks();
        BackKeys.Current.CloseAll();
    }

    static void Render(bool isOn) => WyxGameService.messageBus.Post(new CameraMsg(CameraMsg.MsgCode.EnableRendering, isOn));
}
