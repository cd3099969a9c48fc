using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetPlayerMapState;

namespace Zell.UI;

partial class MainMapPanelCtrl
{
    /// <summary>From a place's sign to the player who stands before it.</summary>
    static readonly Vector3 belowSign = new(0, -70, 0);

    /// <summary>How much nearer the camera comes to somebody on his way.</summary>
    const float Nearness = 0.7f;

    /// <summary>The share of the way to where it should be that the camera makes in a second, as an exponent.</summary>
    const float CameraHaste = 2.5f;

    /// <summary>A camera that is this near to where it should be rests.</summary>
    const float AtRest = 0.02f;

    /// <summary>Seconds for which somebody who has arrived may still turn to another place before he goes in.</summary>
    const float Pause = 0.5f;

    readonly Label _MapName;
    readonly Label _MapNameLabel;
    readonly SceneObject _MyLocation;
    readonly Label _MovingTime;
    readonly Sprite _MySign;
    readonly SceneObject passage;
    int _MoveSeconds;
    int mPlayingMapState = ArrivedEnterMap;

    /// <summary>The camera goes along with the player, until he looks elsewhere or has arrived.</summary>
    bool isInSight;

    double goesInAt = double.MaxValue;

    static NetPlayerMapState? Walk => Player?.CurMapState;

    static int CurMapId => Player?.CurMapId ?? 0;

    /// <summary>Looks at the place where the player stands, or shows again that he walks to it.</summary>
    public void OnCellAdded(MainMapUnit unit)
    {
        if (unit.MapData?.iMapID != CurMapId)
            return;

        if (Walk is { state: Walking } walk)
        {
            ShowDeparture(walk.walkType is Mount_Walk or Mount_Bike_Walk ? UIMsg.MsgCode.NormalMoving : UIMsg.MsgCode.SpeedMoving);
            return;
        }

        SetArrivedMapInfo();
        Camera.Main?.Transform.Position = unit.Position + mOriginCameraPos;
    }

    /// <summary>Moves the player's sign along his way, and notices when he is there.</summary>
    public void UpdateMapState()
    {
        if (Walk is not { } walk)
            return;

        if (walk.state == Walking)
        {
            mPlayingMapState = Walking;
            FollowWalk(walk);
            return;
        }

        if (walk.state != mPlayingMapState)
        {
            goesInAt = mPlayingMapState == Walking ? Time.Now + Pause : double.MaxValue;
            mPlayingMapState = walk.state;
            SetArrivedMapInfo();
            MainMapSceneContainer.EndMapMove();
            isInSight = true;
        }

        if (_MapCellList.TryGetValue(CurMapId, out var cell))
        {
            _MyLocation.SetActive(cell.SelfTran.ActiveSelf);
            StandBefore(cell);
            if (Time.Now >= goesInAt || IsCalledFromAfar(cell))
                GoIn(cell);
        }
    }

    public void SetArrivedMapInfo()
    {
        if (!LocalData.Instance.MapConfig.ContainsKey(CurMapId))
        {
            MyLog.LogError($"到达的地图id不存在{CurMapId}");
            return;
        }

        if (!_MapCellList.TryGetValue(CurMapId, out var cell))
            return;

        passage.SetActive(false);
        cell.MoveArrived();
        ShowName("txt_stand_map", cell);
        StandBefore(cell);
        _MoveSeconds = 0;
        _MovingTime.Text = "";
        ShowSign();
    }

    /// <summary>Hides the buttons of all places.</summary>
    public void DisableAllMap()
    {
        foreach (var cell in _MapCellList.Values)
            cell.DisableBox();
    }

    /// <summary>Shows the player's vehicle as his sign, and answers whether he has one under him. His van waits for him before a place.</summary>
    public bool MySignWalkOrBike()
    {
        var sign = Player switch
        {
            { CurMapState: { state: Walking, walkType: Mount_Van }, MyCar.Data.sBodyUI: var van } => van,
            { CurMapState: { state: not Walking, HasVan: true }, MyMountId: 0, MyCar: { IsWrecked: false, Data.sBodyUI: var van } }
                when CurMapId != LocalData.DefaultHomeMapId => van,
            { CurMapState.state: Walking, MyMountId: > 0 and var mount } => LocalData.Instance.ItemAll
                .GetValueOrDefault(NetData.Instance.MyHomeData?.GetBuildMount(mount)?.BuildID ?? 0)?.sMovingIcon,
            _ => null,
        };
        _MySign.Image = sign ?? PathDef.TexGroup.DefaultMovingIcon;
        return sign is not null;
    }

    /// <summary>Lets the vehicle look where it goes.</summary>
    public void MySignDirection(int fromMapId, int targetMapId)
    {
        if (MainMapSceneContainer.UnitOf(fromMapId) is { } start && MainMapSceneContainer.UnitOf(targetMapId) is { } goal)
            _MySign.Transform.LocalScale = new Vector3(Vector3.Dot(start.RightDir, goal.Position - start.Position) > 0 ? 1 : -1, 1, 1);
    }

    /// <summary>The button's key also counts while the map has been drawn away from the place.</summary>
    bool IsCalledFromAfar(MapCellCtrl cell) =>
        !cell.SelfTran.ActiveSelf && _MapInfoCtrl is null && Input.Current.WentDown(Key.Enter) && !InputField.IsAnySelected;

    /// <summary>Whoever has opened something meanwhile has other things in mind.</summary>
    void GoIn(MapCellCtrl cell)
    {
        goesInAt = double.MaxValue;
        if (!Voices.Current.IsHeard(Voice.Panel))
            cell.GoIn();
    }

    void LookElsewhere()
    {
        isInSight = false;
        goesInAt = double.MaxValue;
    }

    void ShowSign()
    {
        _MySign.Transform.LocalScale = Vector3.One;
        if (MySignWalkOrBike() && Walk is { } walk)
            MySignDirection(walk.fromMapId, walk.toMapId);
    }

    void ShowDeparture(UIMsg.MsgCode pace)
    {
        if (Walk is not { } walk)
            return;

        DisableAllMap();
        ShowSign();
        if (!_MapCellList.TryGetValue(walk.toMapId, out var goal))
            return;

        if (pace == UIMsg.MsgCode.NormalMoving)
            goal.NormalMoving();
        else if (pace == UIMsg.MsgCode.SpeedMoving)
            goal.SpeedMoving();
        else
            goal.CarMoving();
        ShowName("txt_goto_map", goal);
        passage.Find<Label>("Line").Text = goal.WayText;
        passage.SetActive(true);
        isInSight = true;
    }

    /// <summary>Comes nearer to a player who sets out, goes along with him, and draws back when he is there.</summary>
    void KeepInSight()
    {
        if (!isInSight || Walk is not { } walk || Camera.Main is not { } camera)
            return;

        var isWalking = walk.state == Walking && MainMapSceneContainer.MapMoveCurve is not null;
        var place = isWalking ? MainMapSceneContainer.MapMoveCurve?.GetPoint(walk.WalkingRatio) : MainMapSceneContainer.UnitOf(CurMapId)?.Position;
        if (place is not { } middle)
            return;

        var goal = middle + mOriginCameraPos * (isWalking ? Nearness : 1);
        camera.Transform.Position = Vector3.Lerp(camera.Transform.Position, goal, 1 - MathF.Exp(-CameraHaste * Time.Delta));
        isInSight = isWalking || Vector3.Distance(camera.Transform.Position, goal) > AtRest;
    }

    void FollowWalk(NetPlayerMapState walk)
    {
        var seconds = (int)MathF.Ceiling(walk.ArriveTime);
        if (seconds != _MoveSeconds)
        {
            _MoveSeconds = seconds;
            _MovingTime.Text = Tools.FormatTime_CN(seconds);
        }
        _MyLocation.SetActive(
            MainMapSceneContainer.MapMoveCurve is not { } way || WorldAnchor.Place(_MyLocation, way.GetPoint(walk.WalkingRatio), mUICam));
    }

    void StandBefore(MapCellCtrl cell)
    {
        var place = cell.SelfTran.Transform.LocalPosition + belowSign;
        if (_MyLocation.Transform.LocalPosition != place)
            _MyLocation.Transform.LocalPosition = place;
    }

    void ShowName(string caption, MapCellCtrl cell)
    {
        _MapNameLabel.Text = caption;
        _MapName.Text = cell.GetMapName();
    }
}
