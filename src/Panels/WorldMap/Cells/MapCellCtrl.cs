using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The sign over a place of the world map: its icon, its countdowns, and the buttons with which the player hurries or goes in.
/// </summary>
public partial class MapCellCtrl : INUICtrlMsg
{
    /// <summary>The width of the screen for which offsets are given.</summary>
    const float OffsetScreen = 3840;

    const float RayLength = 1000;

    /// <summary>The height from which on the buttons stand below a place: above it are the player's stamina and his purse.</summary>
    const float UpperRim = 175;
    const float ButtonsAbove = 88, ButtonsBelow = -62;

    /// <summary>From the middle of a sign to where its name begins.</summary>
    const float NameStart = 34;

    static readonly Color closedPin = new(0.66f, 0.64f, 0.58f);
    static readonly Color closedIcon = new(0.78f, 0.78f, 0.78f);

    readonly SceneObject _UIRoot;
    readonly Camera? mUICam;
    readonly Sprite badge;
    readonly Color openPin;
    readonly Label placeName;
    readonly Label lockedTill;
    readonly Sprite _HuntDog;
    readonly SceneObject _SpeedUp;
    readonly SceneObject _Enter;
    readonly SceneObject _LimitTime;

    /// <summary>The ring around a place to which the diary sends the player.</summary>
    readonly SceneObject diarySign;
    readonly Label _LimitTimeLabel;
    readonly Label _StaminaLabel;
    PosMarker? mMyPosMarker;
    PosMarker? mPosMarker;
    Vector3 shownPixel;
    int mnCurStamina;
    int shownSeconds = int.MinValue;
    int? judgedFrom;
    bool isNext;

    public MapCellCtrl(SceneObject uiRoot, Camera? uiCam, CSVMapConfig data, int modelSrl)
    {
        _UIRoot = uiRoot;
        mUICam = uiCam;
        mData = data;
        mModelUnitSrl = modelSrl;
        SelfTran = UIUtiliy.Make(PathDef.MainCity.MapCell, uiRoot);
        _MapIcon = SelfTran.Find<Sprite>("MapIcon");
        badge = _MapIcon.Object.Find<Sprite>("Badge");
        openPin = badge.Color;
        placeName = SelfTran.Find<Label>("PlaceName");
        lockedTill = SelfTran.Find<Label>("Lock/Level");
        _NameLabel = SelfTran.Find<Label>("MapIcon/NameLabel");
        _HuntDog = SelfTran.Find<Sprite>("HuntDog");
        _LimitTime = SelfTran.Find<Sprite>("LimitTime").Object;
        _LimitTimeLabel = _LimitTime.Find<Label>("TimeLabel");
        diarySign = SelfTran.Find("DiarySign")!;
        _SpeedUp = SelfTran.Bind("SpeedUpBtn", OnSpeedUpBtnClick);
        _StaminaLabel = _SpeedUp.Find<Label>("StaminaLabel");
        _Enter = SelfTran.Bind("EnterBtn", OnEnterBtnClick);
        _TeamEnter = SelfTran.Bind("TeamEnterBtn", OnTeamEnterBtnClick);
        ShowMapIcon();
        ShowLock();
        UpdateDiarySign();
        OnUpdate();
    }

    public SceneObject SelfTran { get; }

    /// <summary>The player has clicked what points to the place from the edge of the screen.</summary>
    public Action<CSVMapConfig>? MarkerClicked { get; set; }

    /// <summary>What one thinks on the way there.</summary>
    public string WayText => mData.iMapType == MapTypes.NpcHomeMap ? "txt_way_raid" : $"txt_way_{mData.iMapID}";

    protected CSVMapConfig mData { get; }

    protected int mModelUnitSrl { get; }

    protected Sprite _MapIcon { get; }

    protected Label _NameLabel { get; }

    protected SceneObject _TeamEnter { get; }

    protected static NetData State => NetData.Instance;

    /// <summary>The home that is offered here for a raid.</summary>
    protected NetRobberyMapInfo? Target => mData.iMapType == MapTypes.NpcHomeMap ? State.RobMap.GetInfo(mData.iMapID) : null;

    MainMapUnit? Unit => SceneUnitContainer.GetUnit<MainMapUnit>(mModelUnitSrl).OrNull();

    public virtual void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshDogHouse)
            UpdateHuntDog();
        else if (msg.Code is UIMsg.MsgCode.RefreshTaskInfo or UIMsg.MsgCode.ShowDiaryPanel or UIMsg.MsgCode.RefershMapInfo)
            UpdateDiarySign();
        else if (msg.Code == UIMsg.MsgCode.UpdatePlayerLevel)
            ShowLock();
    }

    public virtual void OnUpdate()
    {
        if (Unit is { } unit)
        {
            OnUpdateContent(unit);
            WatchEntry();
            return;
        }

        SelfTran.SetActive(false);
        mPosMarker?.SetActive(false);
    }

    public virtual void ShowMapIcon()
    {
        ShowIcon(mData.sMapIconPath);
        placeName.Text = mData.sMapName;
        UpdateHuntDog();
    }

    public virtual void DestroySelf()
    {
        SelfTran.Destroy();
        mMyPosMarker?.DestroySelf();
        mPosMarker?.DestroySelf();
    }

    public virtual void OnUpdateContent(MainMapUnit unit)
    {
        if (diarySign.ActiveSelf)
            PointAt(unit, PathDef.MainCity.DiaryPosMarker, !IsSeen(unit) && IsNextFrom(State.MainPlayerData?.CurMapId ?? 0));
        OnOffSetUpdateContent(unit, 0);
    }

    /// <summary>Stands over the place. When the player's place is off the screen, a marker at the edge points to it.</summary>
    public virtual void OnOffSetUpdateContent(MainMapUnit unit, float offSetX)
    {
        if (mUICam.Missing())
            return;

        SelfTran.SetActive(unit.UIVisible);
        var isPointedAt = !SelfTran.ActiveSelf && mData.iMapID == State.MainPlayerData?.CurMapId;
        if (isPointedAt)
            (mMyPosMarker ??= MakeMarker(PathDef.MainCity.MyPosMarker, 0.02f, 0.17f, 0.95f)).OnUpdate(unit.Position);
        mMyPosMarker?.SetActive(isPointedAt);
        if (!SelfTran.ActiveSelf)
            return;

        var pixel = unit.MarkerScreenPos + new Vector3(Screen.Current.Width / OffsetScreen * offSetX, 0, 0);
        if (pixel != shownPixel)
        {
            SelfTran.Transform.Position = mUICam.FromScreen(shownPixel = pixel) with { Z = 0 };
            PlaceButtons(SelfTran.Transform.LocalPosition.Y > UpperRim ? ButtonsBelow : ButtonsAbove);
            if (_MapIcon.Object.ActiveSelf)
                PlaceName();
        }

        if (_SpeedUp.ActiveSelf && State.MainPlayerData?.CurMapState is { } walk && walk.SpeedUpNeedStamina != mnCurStamina)
            ShowPrice(walk);
    }

    /// <summary>Whether the sign of the place hangs at a pixel of the screen, or its name is written there.</summary>
    public bool IsSignAt(Vector2 pixel)
    {
        const float HalfSign = 32, Margin = 14;
        if (mUICam.Missing() || !SelfTran.ActiveSelf)
            return false;

        var at = SelfTran.Transform.ToLocal(mUICam.FromScreen(new Vector3(pixel, 0)));
        var name = placeName.Transform.LocalPosition;
        var start = name.X - placeName.Width / 2;
        return at.X >= MathF.Min(start, -HalfSign) && at.X < MathF.Max(start + placeName.PrintedSize.X, HalfSign)
            && MathF.Abs(at.Y - name.Y) < placeName.Height / 2 + Margin;
    }

    public string GetMapName() => Target is null ? mData.sMapName : LocalData.Instance.GetString("txt_robbed_name");

    public void UpdateHuntDog()
    {
        var kennel = State.MyHomeData?.GetHuntingDog(mData.iMapID);
        _HuntDog.Object.SetActive(kennel is not null);
        if (kennel?.DogHouseData is { } dog)
            _HuntDog.Image = dog.sSkillIconInMap;
    }

    /// <summary>Lets the camera glide until the place is in the middle of the screen.</summary>
    public void OnClickMyPosMarker()
    {
        if (Camera.Main is { } camera && Unit is { } unit
            && Physics.Current.Cast(camera.RayThrough(camera.PixelSize / 2), out var middle, RayLength, 1 << Layers.Default))
            Post(UIMsg.MsgCode.MapCameraMove, (unit.Position - middle.Point) with { Y = 0 });
    }

    protected void ShowIcon(string path)
    {
        _MapIcon.Image = path;
        _MapIcon.UseNaturalSize();
    }

    /// <summary>Shows the box with the time that is left, as long as there is some.</summary>
    /// <param name="words">The text that tells what the time means.</param>
    protected void CountDown(int seconds, string words)
    {
        _LimitTime.SetActive(seconds > 0);
        if (seconds > 0 && seconds != shownSeconds && SelfTran.ActiveSelf)
        {
            shownSeconds = seconds;
            _LimitTimeLabel.Text = LocalData.Instance.Format(words, Tools.FormatDayTime(seconds));
        }
    }

    /// <summary>Points from the edge of the screen to the place while it is out of sight.</summary>
    protected void PointAt(MainMapUnit unit, string template, bool isHidden)
    {
        if (isHidden)
            (mPosMarker ??= MakeMarker(template, 0.05f, 0.2f, 0.9f)).OnUpdate(unit.Position);
        mPosMarker?.SetActive(isHidden);
    }

    /// <summary>What opens the place; null when it is open.</summary>
    protected virtual string? OpenedBy => BaseMapInfoCtrl.OpensLater(mData) ? SoonAt(mData.iOpenLv)
        : mData.iMapType == MapTypes.FieldSyncMap && State.MyHomeData is { EnterGlobalMap: false } ? "txt_map_with_radio"
        : null;

    protected static string SoonAt(int level) =>
        level > State.MainPlayerData?.Level + 1 ? LocalData.Instance.Format("txt_map_at_level", level) : "txt_map_soon";

    /// <summary>A place that isn't open yet is grey, and tells what opens it, so that nobody has to ask each of them.</summary>
    protected virtual void ShowLock()
    {
        var isLocked = OpenedBy is not null;
        _MapIcon.Material = isLocked ? Greying.Material : null;
        _MapIcon.Color = isLocked ? closedIcon : Color.White;
        badge.Color = isLocked ? closedPin : openPin;
        SelfTran.Find("Lock")!.SetActive(isLocked);
        lockedTill.Text = OpenedBy ?? "";
    }

    /// <summary>The sign of the place is on the screen, and not behind the purse or the time of the late.</summary>
    bool IsSeen(MainMapUnit unit) =>
        unit.UIVisible && mUICam.Exists() && !ClearArea.Covers(mUICam.FromScreen(unit.MarkerScreenPos) with { Z = 0 });

    /// <summary>
    /// A name stands right of its sign, or left of it where the purse or the screen's edge would cut it off. What is cut off on both sides isn't
    /// written.
    /// </summary>
    void PlaceName()
    {
        const float Padlock = 22;
        var locked = lockedTill.Object.Parent!;
        var lockedWidth = Padlock + lockedTill.PrintedSize.X;
        var width = MathF.Max(placeName.PrintedSize.X, locked.ActiveSelf ? lockedWidth : 0);
        var isLeft = IsCutOff(NameStart, width);
        var isWritten = !isLeft || !IsCutOff(-NameStart, -width);
        placeName.Alpha = isWritten ? 1 : 0;
        for (var i = 0; i < locked.ChildCount; i++)
            locked[i].SetActive(isWritten);
        Write(placeName.Transform, placeName.PrintedSize.X);
        Write(locked.Transform, lockedWidth);

        void Write(Transform line, float length) => line.LocalPosition = line.LocalPosition with
        {
            X = placeName.Width / 2 + (isLeft ? -NameStart - length : NameStart),
        };
    }

    /// <summary>Whether something lies over words that begin beside the sign, or the screen ends there.</summary>
    bool IsCutOff(float start, float width)
    {
        const int Parts = 4;
        const float HalfMarker = 34;
        for (var i = 0; i <= Parts; i++)
        {
            var middle = new Vector3(start + width * i / Parts, placeName.Transform.LocalPosition.Y, 0);
            var foot = SelfTran.Transform.ToWorld(middle - Vector3.UnitY * placeName.Height / 2);
            if (ClearArea.Covers(foot, HalfMarker) || ClearArea.Covers(SelfTran.Transform.ToWorld(middle), HalfMarker)
                || mUICam!.ToViewport(foot).X is < 0 or > 1)
                return true;
        }

        return false;
    }

    void PlaceButtons(float height)
    {
        Place(_Enter.Transform);
        Place(_TeamEnter.Transform);
        Place(_SpeedUp.Transform);

        void Place(Transform button) => button.LocalPosition = button.LocalPosition with { Y = height };
    }

    void OnMarkerClick()
    {
        OnClickMyPosMarker();
        MarkerClicked?.Invoke(mData);
    }

    /// <summary>The diary sends somebody who is at another place to this one.</summary>
    bool IsNextFrom(int here)
    {
        if (here != judgedFrom)
        {
            judgedFrom = here;
            isNext = here != mData.iMapID && State.NetAllDiaryData?.NextPlace(here) == mData.iMapID;
        }

        return isNext;
    }

    protected virtual void UpdateDiarySign()
    {
        judgedFrom = null;
        diarySign.SetActive(State.NetAllDiaryData?.LeadsTo(mData.iMapID) == true);
        if (!diarySign.ActiveSelf)
            mPosMarker?.SetActive(false);
    }

    PosMarker MakeMarker(string template, float marginX, float lowest, float highest) =>
        new(_UIRoot, mUICam, template, Color.White, marginX, lowest, highest, "") { onClicked = OnMarkerClick };
}
