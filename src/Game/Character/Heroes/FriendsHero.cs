using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// A hero who goes with another player in the same home: he keeps to that one's side, and does nothing else. What that player fights is in his own
/// game alone.
/// </summary>
public sealed class FriendsHero : PeacefulHero
{
    /// <summary>Metres from his place at which he sets out for it, and at which he runs, and by which it may move while he is on his way.</summary>
    const float Leash = 4, Behind = 6, Drift = 1;

    /// <summary>Degrees from which on he would show that player his back.</summary>
    const float Back = 100;

    readonly Halting halting = new();

    /// <summary>His place beside the other player: metres to the right, and ahead.</summary>
    Vector3 offset;

    bool isRunning;
    int starts;

    /// <summary>With whom he goes.</summary>
    public NetPawn? Leader { get; set; }

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        if (p is HeroProperty { Data.FollowPoint: [var liked, ..] })
            offset = LocalData.Instance.FollowPoints.GetValueOrDefault(liked.id)?.Position ?? default;
    }

    /// <summary>He stays awake out of view, so that he catches up.</summary>
    public override void OnInOutActiveView(bool bInView)
    {
    }

    /// <summary>Stands at his place at once.</summary>
    public void Join(NetPawn leader)
    {
        ForceStop();
        TeleportTo(HeroComponent.FindPlaceBeside(leader, offset));
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!PathFinding)
            StepOutOf(SceneUnitContainer.FriendPlayers);
        if (!IsLeaving && (Time.Frame + Srl) % Pause == 0 && Leader.OrNull() is { } leader)
            Follow(leader);
    }

    protected override float ResolveCurSpeed(float dx, float dz) => base.ResolveCurSpeed(dx, dz) * (isRunning ? HeroComponent.Sprint : 1);

    void Follow(NetPawn leader)
    {
        var place = HeroComponent.FindPlaceBeside(leader, offset);
        var distance = Position.HorizonDistance(place);
        var leash = halting.IsDue(leader) ? Drift : Leash;
        isRunning |= distance > Behind;
        if (PathFinding && (IsGoingThroughDoor || PathEnd?.HorizonDistance(place) < Drift))
            return;

        var isSettingOut = !PathFinding;
        if (!StepUpToDoor(place))
        {
            if (isSettingOut && !IsGoingThroughDoor && distance <= leash)
            {
                Rest(leader);
                return;
            }

            MoveTo(place, EAIMoveType.PathNode);
        }

        if (isSettingOut && ++starts > Patience)
            Join(leader);
    }

    void Rest(NetPawn leader)
    {
        starts = 0;
        isRunning = false;
        var way = (leader.Position - Position).HorizonDirection();
        if (!leader.IsMoving && Rotation.Angle(Direction, way) > Back)
            TurnDir(way, RotateSpeed);
    }
}
