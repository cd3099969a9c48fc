using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetTeamMapStateData;
using static Zell.UI.MoveColors;

namespace Zell.UI;

/// <summary>A button that sets out for a place at one pace, and tells how long that takes and what it costs.</summary>
public abstract class BaseMoveBtn
{
    /// <summary>Nobody thinks twice about this part of his stamina.</summary>
    const float Trifle = 0.2f;

    protected const int BothWays = 2;

    readonly Label _MoveTime;
    readonly Label _Label;
    readonly Sprite _Bg;
    readonly (Label Label, Sprite Icon)? price;
    bool _NoTimeToMove;
    int _iMoveTime = int.MaxValue;
    int _MapId;
    RandomMapProperty? _LimitMap;
    CSVMount? _Mount;

    /// <param name="parent">What holds the buttons.</param>
    /// <param name="name">The button.</param>
    /// <param name="moveType">Its row of the mounts.</param>
    /// <param name="paidWith">How the names of the label and the icon of its price begin; null where it has none.</param>
    protected BaseMoveBtn(SceneObject parent, string name, int moveType, string? paidWith = null)
    {
        var button = parent.Find<Button>(name);
        _BtnGo = button.Object;
        MoveType = moveType;
        _MoveTime = _BtnGo.Find<Label>("MoveTime");
        _Label = _BtnGo.Find<Label>("MoveLabel");
        _Bg = _BtnGo.Find<Sprite>("BtnBg");
        if (paidWith is not null)
            price = (_BtnGo.Find<Label>($"{paidWith}Label"), _BtnGo.Find<Sprite>($"{paidWith}Icon"));
        button.Clicked = OnBtnClick;
    }

    public int MoveType { get; protected set; }

    /// <summary>Whether a player in a hurry would rather take this pace than a slower one.</summary>
    public virtual bool IsWorthIt => true;

    /// <summary>Whether the vehicle has what it takes to come home again, too.</summary>
    public virtual bool IsThereAndBack => true;

    /// <summary>The vehicle hasn't what even one way takes.</summary>
    public virtual bool IsShort => false;

    /// <summary>The player sets out from home, and the vehicle wouldn't bring him back there.</summary>
    protected bool IsOneWay => SetsOutFromHome && !IsThereAndBack;

    /// <summary>What is in the vehicle now isn't enough for both ways.</summary>
    protected virtual bool NeedsCansToReturn => false;

    /// <summary>How many cells of its luggage are free; null without a vehicle.</summary>
    protected virtual int? Room => Vehicle?.ItemBox is { } luggage ? luggage.GetMaxCount() - luggage.GetUsedCount() : null;

    /// <summary>The vehicle stands at home, and the player sets out from another place.</summary>
    protected virtual bool IsElsewhere => !SetsOutFromHome && NetData.Instance.MainPlayerData?.MyMountId != _Mount?.iBuildID;

    protected SceneObject _BtnGo { get; }

    /// <summary>The vehicle at home; null without one.</summary>
    protected NetHomeBuildDriven? Vehicle => NetData.Instance.MyHomeData?.GetBuildMount(_Mount?.iBuildID ?? 0);

    protected static bool SetsOutFromHome => NetData.Instance.MainPlayerData?.CurMapId == LocalData.DefaultHomeMapId;

    bool IsTooLate => _LimitMap?.RemainTime < _iMoveTime;

    public virtual void InitData(int mapId, int mapType, float distance, RandomMapProperty? limitMap)
    {
        _MapId = mapId;
        _LimitMap = limitMap;
        if (LocalData.Instance.Mounts.TryGetValue(MoveType, out _Mount))
        {
            _iMoveTime = (int)(_Mount.fMoveTimeUnit * distance);
            ShowCost(_Mount, distance);
        }

        _MoveTime.Text = Tools.FormatTime_CN(distance == 0 ? 0 : Math.Max(1, _iMoveTime));
        if (Room is { } room)
            _BtnGo.Find("Room")?.Get<Label>()?.Text = IsShort ? "txt_mapInfo_short"
                : IsOneWay ? "txt_mapInfo_one_way"
                : SetsOutFromHome && NeedsCansToReturn ? "txt_mapInfo_with_cans"
                : IsElsewhere ? "txt_mapInfo_brought"
                : room > 0 ? LocalData.Instance.Format("txt_mapInfo_room", room) : "txt_mapInfo_full";
        if (distance == 0 || (mapType == MapTypes.LimitTimeMap && IsTooLate))
            CloseEffect();
        else
            OpenEffect();
    }

    public virtual void Display(bool isShown) => _BtnGo.SetActive(isShown);

    /// <summary>Whether the key sets out at this pace.</summary>
    public void TakeKey(bool isTaken)
    {
        _BtnGo.Get<HotKey>()?.Enabled = isTaken;
        _BtnGo.Find("Key")?.SetActive(isTaken);
    }

    public void Press() => OnBtnClick();

    public void OpenEffect()
    {
        _NoTimeToMove = false;
        if (IsShort)
            Paint(_GrayTextColor, _GrayBgColor, _GrayTextColor);
        else
            Paint(price is null ? _BrownTextColor : _OrangeTextColor, price is null ? _BrownBgColor : _OrangeBgColor, Color.White);
    }

    public void CloseEffect()
    {
        _NoTimeToMove = true;
        Paint(_GrayTextColor, _GrayBgColor, _GrayBgColor);
    }

    protected abstract void ShowCost(CSVMount mount, float distance);

    /// <summary>Sets out if the player can, and answers whether the pop-up may close.</summary>
    protected abstract bool BtnClick();

    protected int ShowPrice(float amount)
    {
        price?.Label.Text = $"{(int)amount}";
        price?.Label.Object.SetActive(amount >= 1);
        price?.Icon.Object.SetActive(amount >= 1);
        return (int)amount;
    }

    protected int ShowWear(float amount)
    {
        _BtnGo.Find<Label>("Consume").Text = TextFormat.Fill(LocalData.Instance.GetString("txt_mapInfo_bike_consume"), (int)amount);
        return (int)amount;
    }

    protected static bool IsTrifle(int stamina) => stamina <= NetData.Instance.MainPlayerData?.CurStamina * Trifle;

    protected void SetOut() => MainMapSceneContainer.RequestMove(_MapId, MoveType);

    /// <summary>Sets out at once, or after buying the stamina that is lacking.</summary>
    protected void SetOutFor(int stamina, SceneObject uiRoot)
    {
        if (NetData.Instance.MainPlayerData?.CurStamina < stamina)
        {
            StaminaOffer.ShowForTrip(uiRoot, _MapId, MoveType);
            return;
        }

        SetOut();
        StartWait();
    }

    /// <summary>Sets out when the vehicle at home has what the way takes; else says so, and the pop-up stays.</summary>
    protected bool Ride(string tip, Action setOut)
    {
        if (IsShort)
            ShowTip(tip);
        else if (Vehicle is not null)
            setOut();
        return !IsShort;
    }

    void Paint(Color text, Color ground, Color icon)
    {
        _MoveTime.Color = text;
        _Label.Color = text;
        _Bg.Color = ground;
        price?.Label.Color = text;
        price?.Icon.Color = icon;
    }

    void OnBtnClick()
    {
        if (_MapId == 0 || _Mount is null)
            return;

        var data = NetData.Instance;
        var dungeon = data.AllTeamMapStateDatas?.GetTeamMapState(_MapId);
        if (_NoTimeToMove || IsTooLate)
            ShowTip("txt_NoTimeToMove");
        else if (data.MainPlayerData?.CurMapState is not { state: not NetPlayerMapState.Walking })
            return;
        else if (data.RobMap.GetInfo(_MapId) is { HasRobbed: true })
            ShowTip("txt_robhome_already_robed");
        else if (dungeon == TeamMapState.DungeonExist && data.AllTeamMapStateDatas?.MayFetch(_MapId) != true)
            ShowTip("txt_HaveEnteredMap");
        else if (dungeon == TeamMapState.DungeonDeleted)
            ShowTip("txt_OutMapValidTime");
        else if (dungeon == TeamMapState.DungeonCDDone && data.NetTeamDataInfo is not null)
            BaseMapInfoCtrl.UICallBack.LeaveAndSearch(_MapId);
        else if (BtnClick())
            Post(UIMsg.MsgCode.CloseMapInfoUI);
    }
}
