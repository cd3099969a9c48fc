using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetPlayerMapState;

namespace Zell.UI;

/// <summary>The pop-up about a place: its name and picture, and by what the player can get there.</summary>
public abstract partial class BaseMapInfoCtrl
{
    public const int Map_Open = 0;
    public const int Map_Not_Open = 1;
    public const int Map_Need_Bike = 2;
    public const int Map_Need_Car = 3;
    public const int Map_Need_AirPlane = 4;

    const int BikeKit = 4325;
    const int CarKit = 4247;
    const int AirPlaneKit = 4305;

    readonly SceneObject _SelfTran;
    readonly Sprite _MapLogo;
    readonly SceneObject _LockBg;
    readonly Label _LockCondition;
    readonly Label lockLevel;

    /// <summary>Stands there for a place to which only friends lead.</summary>
    readonly SceneObject friends;
    readonly HashSet<int> _OpenConditions = [];
    readonly MovementBtn _Walk;
    readonly MovementBtn _Bike;
    readonly MovementBtn _Car;
    readonly MovementBtn _AirPlane;

    /// <summary>All four, from the slowest.</summary>
    readonly MovementBtn[] tabs;

    /// <summary>What the key does; null while no way leads there.</summary>
    BaseMoveBtn? usual;

    protected BaseMapInfoCtrl(SceneObject uiRoot, string path)
    {
        _UIRoot = uiRoot;
        _SelfTran = UIUtiliy.Make(path, uiRoot);
        mInfoTran = _SelfTran.Find("Info")!;
        _MapName = mInfoTran.Find<Label>("MapName");
        _MapLogo = mInfoTran.Find<Sprite>("MapLogo");
        _SelfTran.Find<Button>("Mask").Clicked = OnBtnCloseClick;
        mInfoTran.Find<Button>("CloseBtn").Clicked = OnBtnCloseClick;

        var ways = mInfoTran.Find("Movement")!;
        _LockBg = ways.Find<Sprite>("LockBg").Object;
        _LockCondition = ways.Find<Label>("LockCondition");
        lockLevel = ways.Find<Label>("LockLevel");
        friends = ways.Bind("FriendsBtn", OpenFriends);
        _Walk = new(ways.Find<Button>("Walk"), 0, 0, "", WalkMovementClick,
            new WalkMoveBtn(ways, "MoveBtn"), new WalkSpeedMoveBtn(ways, "SpeedMoveBtn", uiRoot));
        _Bike = new(ways.Find<Button>("Bike"), Map_Need_Bike, BikeKit, "txt_map_need_bike", BikeMovementClick,
            new BikeMoveBtn(ways, "BikeMoveBtn"), new BikeRunBtn(ways, "BikeRunBtn", uiRoot));
        var car = new CarMoveBtn(ways, "CarMoveBtn", Mount_Car);
        _Car = new(ways.Find<Button>("Car"), Map_Need_Car, CarKit, "txt_map_need_car", CarMovementClick,
            car, new CarMoveBtn(ways, "YardCarMoveBtn", Mount_Car, car));
        _AirPlane = new(ways.Find<Button>("AirPlane"), Map_Need_AirPlane, AirPlaneKit, "txt_map_need_airplane", AirPlaneMovementClick,
            new CarMoveBtn(ways, "AirPlaneMoveBtn", Mount_AirPlane));
        tabs = [_Walk, _Bike, _Car, _AirPlane];
    }

    public int CurMapType { get; private set; } = MapTypes.ResMap;

    protected SceneObject _UIRoot { get; }

    protected SceneObject mInfoTran { get; }

    protected Label _MapName { get; }

    protected CSVMapConfig? _MapData { get; private set; }

    /// <summary>Why no way leads there for now; null when the player may set out.</summary>
    protected virtual string? Hindrance =>
        _MapData is { } map && OpensLater(map) ? CurMapType == MapTypes.NpcHomeMap ? "txt_lock_raid" : $"txt_lock_{map.iMapID}" : null;

    /// <summary>Nobody ever gets there.</summary>
    public static bool IsClosed(CSVMapConfig map) => LockOf(map) == Map_Not_Open;

    /// <summary>The player's level doesn't lead there yet.</summary>
    public static bool OpensLater(CSVMapConfig map) => !IsClosed(map) && map.iOpenLv > NetData.Instance.MainPlayerData?.Level;

    public virtual void OpenMapInfo(CSVMapConfig mapData, MapCellCtrl? map)
    {
        _MapData = mapData;
        CurMapType = mapData.iMapType;
        _MapName.Text = mapData.sMapName;
        _MapLogo.Image = mapData.sMapPicturePath;
        ShowBoxes(NetData.Instance.RandomMap?.GetVisited(mapData.iMapID));

        var limit = NetData.Instance.RandomMap?.GetLimitMapProperty(mapData.iMapID);
        var distance = Vector3.Distance(PlaceOf(NetData.Instance.MainPlayerData?.CurMapId ?? 0), PlaceOf(mapData.iMapID));
        ParseOpenCondition(mapData.sOpenCondition);
        foreach (var tab in tabs)
        {
            foreach (var button in tab.Buttons)
                button.InitData(mapData.iMapID, mapData.iMapType, distance, limit);
            var isAllowed = _OpenConditions.Count == 0 || _OpenConditions.Contains(Map_Not_Open) || _OpenConditions.Contains(tab.Condition);
            tab.InitData(LocalData.Instance.Mounts.GetValueOrDefault(tab.MoveType)?.iBuildID ?? 0, tab == _Walk, !isAllowed);
        }

        var first = tabs.Skip(1).FirstOrDefault(tab => !tab.Lock && _OpenConditions.Contains(tab.Condition)) ?? _Walk;
        MapLockState(first.MoveType, false);

        static Vector3 PlaceOf(int mapId) => MainMapSceneContainer.UnitOf(mapId)?.Position ?? default;
    }

    public virtual void RefreshContent()
    {
    }

    public virtual void OnUpate()
    {
    }

    public virtual void CloseUI()
    {
    }

    /// <summary>Does what the key would do, for somebody who knows the place.</summary>
    public void SetOut() => usual?.Press();

    public void DestroySelf()
    {
        CloseUI();
        _SelfTran.Destroy();
    }

    /// <summary>
    /// Shows the way that the player asks for; where that is too slow for the place, the next that he has, or else what he lacks.
    /// </summary>
    public void MapLockState(int clickMoveType, bool alertTips)
    {
        var asked = Array.Find(tabs, tab => tab.MoveType == clickMoveType) ?? _Walk;
        var state = GetLowMoveType();
        if (state != Map_Not_Open && Hindrance is { } hindrance)
        {
            Show(asked, hindrance);
            return;
        }

        if (state is < Map_Not_Open or > Map_Need_AirPlane)
        {
            Show(asked, null);
            return;
        }

        var isTooSlow = state == Map_Not_Open || asked.Condition < state;
        if (isTooSlow && alertTips)
            ShowTip("txt_map_movment_forbidden");
        if (state == Map_Not_Open)
        {
            friends.SetActive(true);
            Show(_Walk, NetData.Instance.MyHomeData is { SignalTowerOpened: true } ? "txt_map_friends" : "txt_map_not_open");
            return;
        }

        var least = tabs.First(tab => tab.Condition == state);
        var usable = Array.Find(tabs, tab => !tab.Lock && (isTooSlow ? tab.Condition >= state : tab == asked));
        Show(usable ?? least, usable is null ? least.NeedText : null);
    }

    /// <summary>
    /// Lets a player who has come on a vehicle leave on it, if it gets there: on foot he would leave it behind. From home it has to last for
    /// both ways.
    /// </summary>
    /// <param name="buildId">0 for somebody who has none but that of the garage.</param>
    /// <param name="isAtHome">He sets out from home.</param>
    public void ChooseVehicle(int buildId, bool isAtHome)
    {
        var vehicle = _Car.MoveType == Mount_Van
            ? _Car
            : Array.Find(tabs, tab => buildId > 0 && LocalData.Instance.Mounts.GetValueOrDefault(tab.MoveType)?.iBuildID == buildId);
        if (vehicle is { Lock: false } && (isAtHome ? vehicle.Buttons[0].IsThereAndBack : !vehicle.Buttons[0].IsShort))
            MapLockState(vehicle.MoveType, false);
    }

    /// <summary>The slowest vehicle that gets to the place, or that it is open or closed to all.</summary>
    public int GetLowMoveType() => _MapData is { } map ? LockOf(map) : Map_Open;

    public void ParseOpenCondition(string sOpen)
    {
        foreach (var entry in sOpen.Split(';'))
        {
            if (!int.TryParse(entry, out var condition))
                return;

            _OpenConditions.Add(condition);
        }
    }

    /// <summary>Says when the player finds the way to a place, and which vehicle he should have by then.</summary>
    static string TellWay(CSVMapConfig map)
    {
        var texts = LocalData.Instance;
        var when = map.iOpenLv > NetData.Instance.MainPlayerData?.Level + 1
            ? texts.Format("txt_map_way_unknown", map.iOpenLv)
            : texts.GetString("txt_map_way_soon");
        return DiaryNeeds.VehicleTo(map) is > 0 and var vehicle ? $"{when} {texts.GetString($"txt_map_way_by_{vehicle}")}" : when;
    }

    /// <summary>Across the picture of a place that has boxes the player reads what he has left there.</summary>
    void ShowBoxes(TimeMapProperty? visited)
    {
        // Behind a neighbour's door it is another home each time.
        if (CurMapType == MapTypes.NpcHomeMap || visited is not { Boxes: > 0 and var all, BoxesLeft: var left })
            return;

        var note = mInfoTran.Find("Boxes")!;
        note.SetActive(true);
        note.Find<Label>("Label").Text = LocalData.Instance.Format(
            left == 0 ? "txt_map_boxes_empty" : left < all ? "txt_map_boxes_left" : "txt_map_boxes_full", left, all);
    }

    static int LockOf(CSVMapConfig map) => int.TryParse(map.sOpenCondition.Split(';')[0], out var state) ? state : Map_Open;

    /// <summary>Closes the pop-up and shows what the player has to build first.</summary>
    static void CheckOwnState(int targetId)
    {
        Post(UIMsg.MsgCode.CloseMapInfoUI);
        Post(UIMsg.MsgCode.ShowDrawingNotice, targetId);
    }

    /// <summary>Shows his friends, or what a player has to build before he can have any.</summary>
    static void OpenFriends()
    {
        Post(UIMsg.MsgCode.CloseMapInfoUI);
        FriendBtnCtrl.OpenFriendPanel();
    }

    static void OnBtnCloseClick() => Post(UIMsg.MsgCode.CloseMapInfoUI);

    void WalkMovementClick() => Choose(_Walk);

    void BikeMovementClick() => Choose(_Bike);

    void CarMovementClick() => Choose(_Car);

    void AirPlaneMovementClick() => Choose(_AirPlane);

    void Choose(MovementBtn tab)
    {
        if (tab.Lock)
            CheckOwnState(tab.KitId);
        else
            MapLockState(tab.MoveType, true);
    }

    /// <param name="chosen">The tab to select.</param>
    /// <param name="lockText">What stands there in place of its buttons.</param>
    void Show(MovementBtn chosen, string? lockText)
    {
        _LockBg.SetActive(lockText is not null);
        _LockCondition.Text = lockText ?? "";
        lockLevel.Text = _MapData is { } map && OpensLater(map) ? TellWay(map) : "";
        usual = lockText is null ? chosen.Buttons.Last(static button => button.IsWorthIt) : null;
        foreach (var tab in tabs)
        {
            tab.SelectEffect(tab == chosen);
            foreach (var button in tab.Buttons)
            {
                button.Display(tab == chosen && lockText is null);
                button.TakeKey(button == usual);
            }
        }
    }
}
