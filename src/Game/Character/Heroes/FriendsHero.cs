using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// A hero who goes with another player in the same home: he keeps to that one's side, and goes up to whom he strikes in that one's game. Here his
/// blows are only to be seen.
/// </summary>
public sealed class FriendsHero : PeacefulHero
{
    /// <summary>Metres from his place at which he sets out for it, and at which he runs, and by which it may move while he is on his way.</summary>
    const float Leash = 4, Behind = 6, Drift = 1;

    /// <summary>Degrees from which on he would show that player his back.</summary>
    const float Back = 100;

    /// <summary>Seconds for which he stays with whom he has struck, metres that he leaves between them, and by which he may be off.</summary>
    const double Engagement = 3;
    const float ArmsLength = 1.3f, Room = 0.7f;

    readonly Halting halting = new();

    /// <summary>His place beside the other player: metres to the right, and ahead.</summary>
    Vector3 offset;

    bool isRunning;
    int starts;
    CharacterCombat? foe;
    double lastBlow = double.NegativeInfinity, blowEnds = double.PositiveInfinity;
    float reach;

    bool IsFighting => Time.Now - lastBlow < Engagement && foe.OrNull() is { IsAlive: true };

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

    public void Strike(CharacterCombat target, int skill)
    {
        var tables = LocalData.Instance;
        if (IsLeaving || !tables.Skills.TryGetValue(skill, out var row))
            return;

        foe = target;
        lastBlow = Time.Now;
        reach = MathF.Max(ArmsLength, tables.SkillMains.GetValueOrDefault(skill)?.fMaxRange ?? 0);
        IsInBattle = true;
        if (Position.HorizonDistance(target.Position) > reach + Room || row.iListAnimations is not [var first, ..]
            || !tables.EvtAnimations.TryGetValue(first, out var motion))
            return;

        PathStop(false);
        TurnDir((target.Position - Position).HorizonDirection(), 0);
        AnimController?.OnSkill(motion.sAnimName, motion.fSpeed);
        blowEnds = Time.Now + row.fSkillTotalTime;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Now > blowEnds)
        {
            blowEnds = double.PositiveInfinity;
            AnimController?.ResumeIdle(AnimatorMState.Skill);
        }

        if (!PathFinding)
            StepOutOf(SceneUnitContainer.FriendPlayers);
        if (IsLeaving || (Time.Frame + Srl) % Pause != 0)
            return;

        if (IsFighting)
            Engage(foe!.Position);
        else if (Leader.OrNull() is { } leader)
            Follow(leader);
    }

    protected override float ResolveCurSpeed(float dx, float dz) => base.ResolveCurSpeed(dx, dz) * (isRunning ? HeroComponent.Sprint : 1);

    void Engage(Vector3 place)
    {
        var way = (Position - place).HorizonDirection();
        if (way.Length() > reach + Room)
            MoveTo(place + way.Normalized() * ArmsLength, EAIMoveType.PathNode);
    }

    void Follow(NetPawn leader)
    {
        IsInBattle = false;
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
