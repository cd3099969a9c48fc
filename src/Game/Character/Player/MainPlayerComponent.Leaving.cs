using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>Metres before the border at which somebody stops who doesn't mean to leave.</summary>
    const float Shyness = 0.3f;

    readonly BorderSigns borderSigns = new(MapBorder.Cells);

    /// <summary>The player goes after the pointer, which leads nobody off the map, not even round what stands at its border.</summary>
    public bool IsLed { get; set; }

    /// <summary>When the player last pressed the mouse over the world.</summary>
    public double LastPointed { get; set; } = double.NegativeInfinity;

    /// <summary>The player has reached the border and is leaving.</summary>
    bool mbPendingLeaveMap;

    /// <summary>The player is beyond the border, but not to leave: a blow has carried him there, or he has something to do.</summary>
    bool isCarriedOut;

    /// <summary>The player has last been sent off the map, not to something that lies at its border.</summary>
    bool isSentOut;

    /// <summary>The health that the player's dressings still had to give back when he began to leave: he doesn't stay for those.</summary>
    int dressedBefore;

    /// <summary>Nobody who gathers, picks things up, dresses wounds or helps somebody up is on his way off the map.</summary>
    public bool IsAtWork => HasHandsFull || (isWinding && myPlayerInfo?.Mending > dressedBefore) || mfRescureTimeCouting > 0;

    /// <summary>
    /// The ground that the player doesn't leave unless he means to; null when he has left it by his own will, or when the guide leads him beyond.
    /// </summary>
    Bounds? Inland => WithinBorder is { } ground && (isCarriedOut || ground.Contains(Position))
        && (NetData.Instance.GuideInfo?.WalkGoal is not { } goal || ground.Contains(goal)) ? ground : null;

    /// <summary>Null on a map without a border.</summary>
    public static Bounds? WithinBorder
    {
        get
        {
            const float Height = 1000;
            var (low, high) = GroundAttrs.WithinBorder(MapBorder.Cells);
            return low == high ? null : Bounds.Between(new Vector3(low.X, -Height, low.Y), new Vector3(high.X, Height, high.Y));
        }
    }

    /// <summary>A place itself or, when it lies beyond the border, the nearest one before that.</summary>
    public Vector3 KeepInland(Vector3 place) => Inland is { } ground ? KeepWithin(ground, place, Shyness) : place;

    /// <summary>The same for a place at which the player only wants to look: he doesn't leave for that, though the guide may lead him out.</summary>
    public Vector3 KeepOnMap(Vector3 place) =>
        WithinBorder is { } ground && ground.Contains(Position) ? KeepWithin(ground, place, Shyness) : place;

    /// <summary>A sign at the map's border is near.</summary>
    public bool SeesWayOut => borderSigns.AreSeen;

    /// <summary>The sign at the map's border at which somebody points; null for none.</summary>
    public Vector3? WayOutAt(Ray ray) => borderSigns.FindAt(ray);

    /// <summary>
    /// Where somebody leaves the map who has clicked beyond its border; null when he hasn't, when something stands there, and in a house, from
    /// which the way first leads through the door.
    /// </summary>
    /// <param name="place">The place that he has clicked.</param>
    /// <param name="aside">Metres along the border within which the way may lead out.</param>
    public Vector3? WayOutTo(Vector3 place, float aside = 3.3f)
    {
        const float Step = 1;
        return Inland is { } ground && KeepWithin(ground, place, 0).HorizonDistance(place) > Step
            && HomeSceneContainer.Ground?.IsIndoors(Position) != true ? borderSigns.FindWayTo(place, aside, Position) : null;
    }

    /// <summary>Asks to wake up at home, and tells where the player fell if he is still to be seen.</summary>
    public static void RequestRevive()
    {
        var request = new ProtoMapReviveRequest { mapType = NetData.Instance.MainPlayerData?.CurMapType ?? 0 };
        if (SceneUnitContainer.MainPlayer is { Position: var place })
            request.deathPos.AddRange([(int)place.X, (int)place.Z]);
        NetworkManager.Instance.MapProxy?.ProtoMapReviveRequest(request);
        StartWait();
    }

    /// <summary>Ends the story's map, a visit or a stay on a shared map before the player goes to the world map.</summary>
    public void QuitMapDispose()
    {
        if (myPlayerInfo is not { } info)
            return;

        if (info.IsNarrateGuide)
        {
            NetData.Instance.GuideInfo?.OnNarrateGuideCompile();
            info.OnQuitNarrateGuide();
        }

        if (info.IsFriendHome)
            info.OnQuitVisitFriend();
        else if (info is { IsNearDeathState: false, IsSyncMap: true })
            info.OnQuitSyncMap();
    }

    protected override Vector3 FixStep(Vector3 delta)
    {
        const float Margin = 0.05f;
        var step = base.FixStep(delta);
        return IsLed && Inland is { } ground && ground.Contains(Position) ? KeepWithin(ground, Position + step, Margin) - Position : step;
    }

    public static Vector3 KeepWithin(Bounds ground, Vector3 place, float margin) =>
        Vector3.Clamp(place, ground.Min + new Vector3(margin), ground.Max - new Vector3(margin));

    /// <summary>The player stays where he is, also beyond the border, until he himself goes farther out.</summary>
    public void Stay()
    {
        isCarriedOut = true;
        isSentOut = false;
        CallOffLeaving();
        if (isWinding)
            ShowTip("txt_leave_dressing");
    }

    /// <summary>
    /// Whether a blow, or a leap of his own, has carried the player over the border. He doesn't leave then until he himself goes farther out.
    /// </summary>
    bool IsCarriedOut(Vector3 position)
    {
        if (CurrentCtrlMove is not null)
            return isCarriedOut = true;

        var outwards = WithinBorder is { } ground ? position - KeepWithin(ground, position, 0) : Vector3.Zero;
        var goesOut = Vector3.Dot(stickWay, outwards) > 0 || (PathFinding && isSentOut);
        return isCarriedOut &= !goesOut;
    }

    /// <summary>Begins or calls off leaving. Answers false once there is no way back.</summary>
    bool WatchBorder(Vector3 position)
    {
        var countDown = SceneChangeCountDown.Instance;
        borderSigns.Follow(position);

        // A long vehicle may stand against a hedge before its middle is over the border.
        if (GroundAttrs.IsGroundBorder(ChariotComponent.AtWheel?.LeadingEnd ?? position, MapBorder.Cells))
        {
            if (!mbPendingLeaveMap && !IsCarriedOut(position))
                BeginLeaving();
        }
        else
        {
            isCarriedOut = false;
            if (!countDown.IsCountDownFinish)
                CallOffLeaving();
        }

        return !(mbPendingLeaveMap && countDown.IsCountDownFinish);
    }

    void CallOffLeaving()
    {
        Post(UIMsg.MsgCode.OnShowQuitMapCountDown, false);
        mbPendingLeaveMap = false;
    }

    /// <summary>A player who crawls off the map gives up.</summary>
    void BeginLeaving()
    {
        mbPendingLeaveMap = true;
        dressedBefore = myPlayerInfo?.Mending ?? 0;
        if (!IsCrawling)
        {
            Post(UIMsg.MsgCode.OnShowQuitMapCountDown, true);
            return;
        }

        QuitMapDispose();
        NetworkManager.Instance.CloseBattleClient();
        RequestRevive();
    }
}
