using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The interface root of the world map: builds the places and their display, and moves the network on. Features announce the panels that
/// open here with <see cref="PanelRegistry.On{TRoot}"/>, and add pieces by their <see cref="MapPlace"/>.
/// </summary>
[Element("MapPanelCtrl")]
public sealed partial class MapPanelCtrl : NUIController
{
    const float ShadowDistance = 80;

    [NotCopied] MainMapPanelCtrl? _mapPanelCtrl;
    [NotCopied] MapCameraMove? mMapCameraMove;
    [NotCopied] Camera? mMainCam;
    float mfDefaultShadowDis = 40;

    /// <summary>The limits of the world map that is shown.</summary>
    [field: ThreadStatic] public static MainMapCameraParam CameraSetting { get; set; }

    /// <summary>The small icons; null outside the world map.</summary>
    [field: ThreadStatic] public static MiniMapIconSprireManager? miniMapManager { get; private set; }

    public Vector2 MoveSpeed { get; set; }

    public Vector2 XRange { get; set; }

    public Vector2 ZRange { get; set; }

    /// <summary>The panel that covers the screen now.</summary>
    public IApplicationQuitPanel? FullScreenPanel
    {
        get => _QuitPanel;
        set => _QuitPanel = value;
    }

    public override void CloseFullScreenPanels(bool showMainMenu)
    {
        base.CloseFullScreenPanels(showMainMenu);
        ShowMap(showMainMenu);
    }

    /// <summary>Builds the world map in the frame in which it wakes, but once its camera runs and rays hit its ground.</summary>
    protected override void OnStart()
    {
        mMainCam = Camera.Main;
        LocalData.Instance.Initialize();
        MainMapSceneContainer.Init();
        CameraSetting = new MainMapCameraParam(MoveSpeed, XRange, ZRange);
        mfDefaultShadowDis = SceneLook.Current.ShadowDistance;
        SceneLook.Current.ShadowDistance = ShadowDistance;
        if (NetData.Instance.MainPlayerData?.CurMapState.state == NetPlayerMapState.Walking)
            MainMapSceneContainer.HandleMovingMap();
        AddCtrl(_mapPanelCtrl = new MainMapPanelCtrl(UITransform));
        miniMapManager = new MiniMapIconSprireManager(UITransform);
        UIUtiliy.Make(PathDef.CommonGroup.UIItemTip, UITransform).Add<UIItemToolTip>();
        foreach (var part in OrderedParts<MapPanelCtrl>.Current.Make(this))
            AddCtrl(part);
        NetworkManager.Instance.MapProxy?.PBRandomGameMapListRequest(new());

        var data = NetData.Instance;
        data.RobMap.InitMapInfo();
        if (data.SuplyBox is null)
            NetworkManager.Instance.MapProxy?.RefreshShopSupplyBoxInfoRequest(new());
        NetZWaveState.Ask();
    }

    /// <summary>The camera glides first, so that the signs stand over their places in the same picture.</summary>
    protected override void OnUpdate()
    {
        mMapCameraMove?.OnUpdate();
        if (mMapCameraMove is { Expired: true })
            mMapCameraMove = null;
        base.OnUpdate();
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.Update();
        NetData.Instance.OnSceneUpdate();
        NetData.Instance.GuideInfo?.OnUpdate();
        MainMapSceneContainer.OnUpdate();
        NetData.Instance.RobMap.OnUpdate();
    }

    protected override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code)
        {
            case UIMsg.MsgCode.ShowLimitMap:
                _ = new LimitMapShowController(UITransform, (int)msg.Data!);
                break;
            case UIMsg.MsgCode.ShowMainMenuPanelUI when msg.Data is false:
                _mapPanelCtrl?.SetActive(false);
                break;
            case UIMsg.MsgCode.ShowMainMenuPanel or UIMsg.MsgCode.ShowMainMenuPanelUI:
                ShowMap((bool)msg.Data!);
                break;
            case UIMsg.MsgCode.MapCameraMove when mMainCam.Exists():
                mMapCameraMove = new MapCameraMove((Vector3)msg.Data!);
                break;
            default:
                RouteTeams(msg);
                break;
        }
    }

    protected override void OnObjDestroy()
    {
        miniMapManager = null;
        MyTeamPanel?.CloseSelf();
        FieldUIController.ShowingPanels.Remove(MainMapPanelCtrl.PanelId);
        SceneUnitContainer.Clear();
        MainMapSceneContainer.Clear();
        ResourceManager.Instance.CleanUp();
        SceneLook.Current.ShadowDistance = mfDefaultShadowDis;
        UIItemToolTipManager.ClearData();
    }

    protected override void OnAppQuit()
    {
        _QuitPanel?.AppQuit();
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.FlushAndCleanUp();
    }

    /// <summary>Behind a panel that covers the screen the map is not drawn.</summary>
    void ShowMap(bool isShown)
    {
        _mapPanelCtrl?.SetActive(isShown);
        mMainCam.OrNull()?.Enabled = isShown;
    }
}
