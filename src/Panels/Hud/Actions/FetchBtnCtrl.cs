using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The button that does whatever can be done where the player stands: gather, open, talk, help, get in.</summary>
public sealed partial class FetchBtnCtrl : INUICtrlMsg
{
    const int IconCount = 11;
    const int IdleIcon = 0, HandIcon = 1, RescueIcon = 4, CarIcon = 9, MendIcon = 10;
    const float IdleAlpha = 0.5f;

    readonly SceneObject uiRoot;
    readonly Sprite _OperationBg;
    readonly Sprite[] _OperationIcons;
    readonly SceneObject mDriveBtn;

    /// <summary>The key, and what stands in its place where it is to be held.</summary>
    readonly SceneObject key, holdKey;
    readonly Key hotKey;

    /// <summary>Names what the button is for.</summary>
    readonly Label thing;

    /// <summary>What the player stands at; null for nothing.</summary>
    object? focus;

    /// <summary>Those who lie there and can be helped up, the newest last. They come before all else.</summary>
    readonly List<NetRescureInfo> patients = [];

    /// <summary>One lies a few steps away, and the button says that it leads there.</summary>
    bool leadsToFallen;

    /// <summary>The player's own vehicle, while he stands beside it. Its luggage comes after what others have left there.</summary>
    NetChariotInfo? vehicle;

    /// <summary>The item that the player would need for it; 0 when he lacks nothing.</summary>
    int _LackWeaponId;

    /// <summary>The player has not been told yet what is wrong here.</summary>
    bool _AlertError = true;

    /// <param name="root">Where the button is.</param>
    /// <param name="uiRoot">Where a question is shown.</param>
    public FetchBtnCtrl(SceneObject root, SceneObject uiRoot)
    {
        this.uiRoot = uiRoot;
        room = new BagRoom(() => _AlertError = false);
        errand = new Errand(room, SetOut);
        mending = new MendingRound(UseBuilding);
        var button = root.Find<Button>("OperationBtn");
        button.Clicked = OnBtnClicked;
        button.Pressed = OnBtnPressed;
        button.DraggedOut = OnPressUp;
        var drive = root.Find<Button>("DriveCarBtn");
        drive.Clicked = OnDriveCarBtnClick;
        mDriveBtn = drive.Object;
        mDriveBtn.SetActive(false);
        _OperationBg = button.Object.Find<Sprite>("OperationBg");
        _OperationIcons = [.. Enumerable.Range(0, IconCount).Select(number => button.Object.Find<Sprite>($"OperationIcon{number}"))];
        hotKey = button.Object.Get<HotKey>()!.Key;
        keptKey = new KeptKey(hotKey);
        key = button.Object.Find("Key")!;
        holdKey = button.Object.Find("HoldKey")!;
        thing = button.Object.Find<Label>("Thing");
        ShowIdle();
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    static bool CanAct => Player is { IsNearDeathState: false } && SceneUnitContainer.MainPlayer is not null;

    /// <summary>What the button is about; null for nothing.</summary>
    object? _CollectData => patients is [.., var newest] ? newest : IsLuggageMeant ? vehicle : focus;

    /// <summary>Nothing else here is of use to him. What he has no room for waits until he has laid something into his luggage.</summary>
    bool HasHandsFree => focus switch
    {
        null => true,
        NetFarmInMapBox { IsLeft: true, FitsNow: false } => true,
        GroundAttrs.CellAttr { ResSrl: var srl } when Find<NetFarmResProperty>(srl) is { } point => !IsOfUse(point),
        GroundAttrs.CellAttr { ResSrl: var srl } when Find<NetDropResProperty>(srl) is { Drops: var items } => Player?.CanPickUp(items) != true,
        _ => false,
    };

    bool IsLuggageMeant => vehicle is not null && HasHandsFree && (isForLuggage || !isPressed)
        && (focus is null || SceneUnitContainer.MainPlayer is MainPlayerComponent { Clicked: null });

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.CloseToCollectPoint when msg.Data is NetRescureInfo fallen:
                patients.Add(fallen);
                TurnToNext();
                break;
            case Code.CloseToCollectPoint when msg.Data is NetChariotInfo own:
                vehicle = own;
                mDriveBtn.SetActive(true);
                RefreshContent();
                break;
            case Code.CloseToCollectPoint:
                focus = msg.Data;
                if (patients.Count == 0)
                    TurnToNext();
                break;
            case Code.RefreshCollectPoint:
            case Code.ShowMainMenuPanel or Code.ShowMainMenuPanelUI when msg.Data is true:
                RefreshContent();
                break;
            case Code.FarFromRescure when msg.Data is int srl:
                Leave(srl);
                break;
            case Code.FarFromCollectPoint or Code.PlayerRelive when patients.Count > 0:
                focus = null;
                break;
            case Code.FarFromCollectPoint or Code.PlayerRelive:
                FarFromCollectPoint();
                break;
        }
    }

    public void OnUpdate()
    {
        AnswerDriveKey();
        if (ahead.Update(_CollectData is null && CanAct && !Danger.Current.IsNear) && _CollectData is null)
            ShowIdle();
        ShowFallen();
        KeepSackInMind();
        TakeUpAgain();
        HoldOn();
        KnockWhenStill();
        GoOnCollecting();
        GoOnErrand();
        PickUpLeavings();
    }

    public void RefreshContent()
    {
        _AlertError = true;
        if ((_CollectData ?? vehicle) is not { } shown || Player is not { } player)
            return;

        _OperationBg.Alpha = 1;
        _LackWeaponId = 0;
        AskToHold(false);
        thing.Text = TextFor(shown);
        switch (shown)
        {
            case GroundAttrs.CellAttr cell:
                ShowResource(cell, player);
                break;
            case HomeNetBuildProp building:
                SetFetchIcon(IconFor(building));
                break;
            case NetRescureInfo:
                SetFetchIcon(RescueIcon);
                break;
            case NetChariotInfo:
                SetFetchIcon(CarIcon);
                break;
            case RobHomeWall { Info: var wall }:
                _LackWeaponId = player.LackingTool(wall.ModelData.iListUseWeaponId);
                Post(Code.ShowNpcHomeWallHpBar, wall.UnitSrl);
                SetFetchIcon(wall.ModelData.iIconPath);
                AskToHold(_LackWeaponId == 0);
                break;
            default:
                SetFetchIcon(HandIcon);
                AskToHold(IsAtHeap);
                break;
        }
    }

    public void FarFromCollectPoint()
    {
        if (_CollectData is GroundAttrs.CellAttr cell)
            NeverCollected(cell)?.DisablePromptEffect();
        else if (_CollectData is RobHomeWall wall)
            Post(Code.HideNpcHomeWallHpBar, wall.Info.UnitSrl);
        focus = null;
        _LackWeaponId = 0;
        ShowIdle();
        EndHold();
        RefreshContent();
    }

    public void SetFetchIcon(int fetchType)
    {
        if (fetchType is < 0 or >= IconCount)
            return;

        if (leadsToFallen)
            fetchType = RescueIcon;
        for (var i = 0; i < IconCount; i++)
            _OperationIcons[i].Alpha = i != fetchType ? 0 : i == IdleIcon ? IdleAlpha : 1;
    }

    /// <summary>
    /// A player who still holds the button goes on with what comes into reach, unless he has had enough, or is on his way to what one of the fallen
    /// has left.
    /// </summary>
    void TurnToNext()
    {
        RefreshContent();
        if (isPressed && !keptKey.HasOpened && !(hasWorked && SceneUnitContainer.MainPlayer is MainPlayerComponent { WantsAway: true }))
            BeginWork();
    }

    /// <summary>Somebody is up or beyond help, or he or the vehicle is out of reach. The button is about whatever else is there.</summary>
    void Leave(int srl)
    {
        var rest = focus;
        if (vehicle?.NetSrl == srl)
            vehicle = null;
        mDriveBtn.SetActive(vehicle is not null);
        FarFromCollectPoint();
        patients.RemoveAll(patient => patient.NetSrl == srl);
        focus = rest;
        RefreshContent();
    }

    void ShowFallen()
    {
        if (leadsToFallen == FindFallen() is not null)
            return;

        leadsToFallen = !leadsToFallen;
        ShowIdle();
        RefreshContent();
    }

    bool IsBesideVehicle
    {
        get
        {
            const float Beside = 5;
            return vehicle is not null || (SceneUnitContainer.MainPlayer is { Position: var place }
                && NetData.Instance.FarmMapResource?.Mount?.Center.HorizonDistance(place) < Beside);
        }
    }

    static T? Find<T>(long resSrl) where T : class, INetFarmMapUnit => NetData.Instance.FarmMapResource?.GetFarmResProperty<T>(resSrl);

    /// <summary>The unit of a resource of a kind that is new to the player; null for any other.</summary>
    static FarmResUnit? NeverCollected(GroundAttrs.CellAttr cell) =>
        Find<NetFarmResProperty>(cell.ResSrl) is { CollectData: { } row } point && !LocalData.Instance.LocalCollectLog.IsCollected(row)
            ? SceneUnitContainer.GetUnit<FarmResUnit>(point.UnitSrl)
            : null;

    /// <summary>
    /// At home, where many things stand and lie side by side, the button names what the key is for. So it does elsewhere beside the player's vehicle.
    /// </summary>
    string TextFor(object? thing) => thing switch
    {
        HomeNetBuildProp { BuildInfo: var building } => TextFor(building),
        MapCar or NetChariotInfo => LocalData.Instance.GetString("txt_luggage"),
        ResBag { ResSrl: var fallen } when (Player is { IsHome: true } || IsBesideVehicle) && Find<FarmNetMonsterProperty>(fallen) is { Name: var name } =>
            LocalData.Instance.Format("txt_search", name),
        _ => "",
    };

    static int IconFor(HomeNetBuildProp building) => building.BuildInfo switch
    {
        { CanBePutOut: true } and not NetHomeBuildProduction => HandIcon,
        { CanBeMended: true } => MendIcon,
        _ when SceneryRemarks.IsOrnament(building) => HandIcon,
        _ => building.ModelData.iIconPath,
    };

    /// <summary>What the key does with a building.</summary>
    static string TextFor(NetHomeBuild building)
    {
        var texts = LocalData.Instance;
        var name = (building as NetHomeBuildBox)?.Name ?? texts.ItemName(building.BuildID);
        if (building is { CanBePutOut: true } and not NetHomeBuildProduction)
            return texts.Format("txt_put_out", name);
        if (!building.CanBeMended)
            return name;

        var price = building.Mending.FindAll(static need => need.Count > 0);
        return texts.Format(price.Count > 0 ? "txt_mend_for" : "txt_mend", name, texts.ListItems(price));
    }

    /// <summary>The key does something with what it names, though the player has to go up to it first.</summary>
    void ShowIdle()
    {
        SetFetchIcon(ahead.Current switch
        {
            null => IdleIcon,
            HomeNetBuildProp building => IconFor(building),
            _ => HandIcon,
        });
        _OperationBg.Alpha = leadsToFallen ? 1 : 0;
        thing.Text = TextFor(ahead.Current);
        AskToHold(false);
    }

    /// <summary>A single press strikes once; what wants many blows says so on the button.</summary>
    void AskToHold(bool isWork)
    {
        key.SetActive(!isWork);
        holdKey.SetActive(isWork);
    }

    void ShowResource(GroundAttrs.CellAttr cell, MainPlayerInfo player)
    {
        SetFetchIcon(IdleIcon);
        if (LocalData.Instance.MapCollectPoint.TryGetValue(cell.CollectId, out var row))
        {
            if (row.iFunc == NetFarmResProperty.FarmUseWeapon)
            {
                _LackWeaponId = player.LackingTool(row.iListUseWeaponId);
                AskToHold(_LackWeaponId == 0);
            }

            SetFetchIcon(row.iIconPath);
        }

        if (LocalData.Instance.ItemAll.ContainsKey(cell.CollectId))
            SetFetchIcon(HandIcon);
        NeverCollected(cell)?.EnablePromptEffect();
    }
}
