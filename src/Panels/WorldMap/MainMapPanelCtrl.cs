using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>
/// The display over the world map: stamina, gold and buttons around the edges, and a sign over every place. Features add their buttons by
/// their <see cref="MapMenuPlace"/>; what nobody has added is not shown.
/// </summary>
public sealed partial class MainMapPanelCtrl : NUISubController
{
    /// <summary>The number by which the guide knows that the world map is open.</summary>
    public const int PanelId = 12;

    const float WideScreen = 16f / 9;

    /// <summary>The same order as on the display, counted from the button: the first hangs lowest here.</summary>
    static readonly string[][] signs =
    [
        ["RightBottom/FriendBtn/MainMenuFriend(Clone)", "LeftBottom/HeroBtn/MainMenuHero(Clone)", "RightBottom/ShopBtn/MainMenuShop(Clone)",
            "RightBottom/GuildBtn/MainMenuGuild(Clone)", "LeftBottom/ActivityBtn/MainMenuActivity(Clone)",
            "LeftBottom/ArsenalBtn/MainMenuArsenal(Clone)"],
    ];

    readonly SceneObject _SelfTran2;
    readonly SignBoard board;
    readonly LaterKeys laterKeys;
    readonly SceneObject _PointSign;
    readonly Label _PointLabel;
    readonly SceneObject _BtnGlobalMap;
    readonly Camera? mUICam;
    readonly List<(int Module, SceneObject Widget)> guided = [];
    bool isBadgeDue = true;

    public MainMapPanelCtrl(SceneObject uiroot)
    {
        _UIRoot = uiroot;
        _SelfTran = UIUtiliy.Make(PathDef.MainCity.MapPanel, uiroot);
        _SelfTran2 = UIUtiliy.Make(PathDef.MainCity.MapPanel2, uiroot);
        mUICam = uiroot.GetBelow<Camera>();
        _PointSign = _SelfTran.Find<Sprite>("RightBottom/DrawingBtn/PointSign").Object;
        _PointLabel = _PointSign.Find<Label>("PointLabel");
        _BtnGlobalMap = _SelfTran.Find<Button>("Bottom/E_UI_shijieditu_World_01").Object;
        _MapName = _SelfTran.Find<Label>("LeftBottom/MapName");
        _MapNameLabel = _SelfTran.Find<Label>("LeftBottom/MapNameLabel");
        _MyLocation = _SelfTran.Find<Sprite>("MyLocation").Object;
        _MovingTime = _MyLocation.Find<Label>("MovingTime");
        _MySign = _MyLocation.Find<Sprite>("MySign");
        passage = _SelfTran.Find<Sprite>("Passage").Object;
        _CellList = _SelfTran2.Find("MapList")!;

        FitRing();
        AddPieces();
        board = _SelfTran.Find<SignBoard>("Board");
        board.Hang(_SelfTran, signs);
        laterKeys = new LaterKeys(_SelfTran, LaterKeys.Village, LaterKeys.Companions);
        SetModule(NetGuideConst.ShelterBtn, _BtnGlobalMap);
        SetModule(NetGuideConst.ShelterBtn, _SelfTran.Find("Bottom/GlobalMapLabel")!);
        FollowGuide();
        BindButtons();
        ShowSign();
        CountBlueprints();
        mOriginCameraPos = Camera.Main?.Transform.Position ?? mOriginCameraPos;
        AddCells();
        FieldUIController.ShowingPanels.Add(PanelId);
        UpdateMapState();
        ResetZombieWaves();
    }

    /// <summary>Where the camera stands when it looks at the middle of the world map.</summary>
    [field: ThreadStatic] public static Vector3 mOriginCameraPos { get; private set; }

    /// <summary>The scene's interface root, under which windows open.</summary>
    public SceneObject _UIRoot { get; }

    /// <summary>What stands around the edges.</summary>
    public SceneObject _SelfTran { get; }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    /// <summary>Lets the camera glide until a place is in the middle of the screen.</summary>
    public static void GlideTo(MainMapUnit unit)
    {
        if (Camera.Main is { } camera)
            Post(Code.MapCameraMove, unit.Position + mOriginCameraPos - camera.Transform.Position);
    }

    /// <summary>Hides a widget until the guide has opened what it leads to. The template lines them up in the order in which that happens.</summary>
    public void SetModule(int id, SceneObject widget) => guided.Add((id, widget));

    public void SetActive(bool bActive)
    {
        _SelfTran.SetActive(bActive);
        _SelfTran2.SetActive(bActive);
        if (bActive)
            FieldUIController.ShowingPanels.Add(PanelId);
        else
            FieldUIController.ShowingPanels.Remove(PanelId);
    }

    public override void OnUpdate()
    {
        KeepInSight();
        base.OnUpdate();
        laterKeys.Update();
        UpdateMapState();
        UpdateSyncMapOpenState();
        WatchSecondClick();
        _MapInfoCtrl?.OnUpate();
        if (NetData.Instance.ZWaveState is not { IsMarching: true })
            MainMapSceneContainer.EndZombieMoveCurve();
        if (isBadgeDue)
            CountBlueprints();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code)
        {
            case Code.RefreshPocket or Code.UpdatePlayerPoint:
                isBadgeDue = true;
                break;
            case Code.AddLimitMap:
                CreateRandomMapCell();
                break;
            case Code.MapCameraMove:
                LookElsewhere();
                break;
            case Code.RemoveMapCell or Code.RemoveDeadMapCell:
                RemoveMapcell((int)msg.Data!);
                break;
            case Code.AddDeadMapCell:
                AddDeadMapCell((int)msg.Data!);
                break;
            case Code.AddNpcHomeCell when SceneUnitContainer.GetUnit<MainMapUnit>((int)msg.Data!) is { } home:
                AddCell(home, MapTypes.NpcHomeMap);
                break;
            case Code.CarMoving or Code.SpeedMoving or Code.NormalMoving:
                ShowDeparture(msg.Code);
                break;
            case Code.CloseMapInfoUI:
            case Code.RefershMapInfo when _MapInfoCtrl is MapInfoRobbedCtrl:
                CloseMapInfo();
                break;
            case Code.RefershMapInfo:
                _MapInfoCtrl?.RefreshContent();
                break;
            case Code.SeekHome when CurMapId == LocalData.DefaultHomeMapId:
                _MapCellList[CurMapId].GoIn();
                break;
            case Code.SeekHome:
                OfferWay(LocalData.Instance.MapConfig[LocalData.DefaultHomeMapId]);
                break;
            case Code.SeekPlace:
                OfferWay((CSVMapConfig)msg.Data!);
                break;
            case Code.RefreshWaitTeamMembers:
                (_MapInfoCtrl as TeamMapInfoCtrl)?.ProcessMsg(msg);
                break;
            case Code.ShowMainMenuPanel when msg.Data is false:
                _BtnGlobalMap.SetActive(false);
                break;
            case Code.ShowMainMenuPanel or Code.OnGuideShowUI:
                FollowGuide();
                break;
            case Code.ZombieWaveStateReceived:
                ResetZombieWaves();
                break;
        }
    }

    public void ResetZombieWaves()
    {
        if (NetData.Instance.ZWaveState is { IsMarching: true })
            MainMapSceneContainer.RebuildZombieMoveCurve();
        else
            MainMapSceneContainer.EndZombieMoveCurve();
    }

    static void OnBtnGlobalMapClick()
    {
        NetworkManager.Instance.LoginProxy?.RankInfoRequest(new() { rankId = 1, page = 1 });
        StartWait();
    }

    void FollowGuide()
    {
        foreach (var (module, widget) in guided)
            widget.SetActive(NetGuideInfo.HasShown(module));
        board.Arrange();
    }

    void FitRing()
    {
        if (_BtnGlobalMap.Find("World/quan") is not { } ring || _UIRoot.GetAbove<UIRoot>() is not { } root)
            return;

        var aspect = MathF.Truncate(root.ActiveWidth) / root.ActiveHeight;
        if (aspect < WideScreen)
            ring.Transform.LocalScale = new Vector3(aspect / WideScreen);
    }

    void AddPieces()
    {
        AddCtrl(new StaminaController(_SelfTran.Find("LeftTop")!, _UIRoot));
        AddCtrl(new CharacterGoldCtrl(_SelfTran.Find("RightTop")!));
        AddCtrl(new MobileState(_SelfTran.Find("RightTop/MobileState")!));
        AddCtrl(new WaveSign(_SelfTran.Find("RightTop/Wave")!, _UIRoot));
        foreach (var part in OrderedParts<MainMapPanelCtrl>.Current.Make(this))
            AddCtrl(part);
        AddCtrl(new NZombieLocCtrl(_SelfTran.Find("ZombieLoc")!, _CellList, mUICam));
    }

    void BindButtons()
    {
        Bind("LeftBottom/SettingBtn", Code.OnOpenGameSetting);
        Bind("RightBottom/DrawingBtn", Code.OnOpenDrawing).Sound = PathDef.UISoundGroup.UISoundClipPath_Paging;
        Bind("RightBottom/CharacterBagBtn", Code.OnOpenCharacterBag);
        _BtnGlobalMap.Get<Button>()!.Clicked = OnBtnGlobalMapClick;
        var shores = _SelfTran.Find<Button>("Bottom/ShoresBtn");
        shores.Clicked = () => LoadingSceneComponent.StartLoad(LoadingConfig.globalMap);
        shores.Object.SetActive(LocalData.Instance.GlobalMap.Values.Count(shore => shore.iUnlockLevel <= NetData.Instance.MainPlayerData?.Level) > 1);
        var ground = _SelfTran2.Find<Button>("mapMover");
        ground.Dragged = OnMapBgDrag;
        ground.Clicked = OnMapBgClicked;
    }

    Button Bind(string path, Code opens)
    {
        var button = _SelfTran.Find<Button>(path);
        button.Clicked = () => Post(opens);
        return button;
    }

    /// <summary>Shows how many of the blueprints that the player knows he could make now.</summary>
    void CountBlueprints()
    {
        isBadgeDue = false;
        var count = DrawingBadge.CountMakeable();
        _PointSign.SetActive(count > 0);
        _PointLabel.Text = $"{count}";
    }
}
