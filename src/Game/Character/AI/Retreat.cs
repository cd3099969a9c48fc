using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.AI;

/// <summary>
/// Leads a hunter away from the main player, whom he takes for dead or has brought down: home, or if that is near, so far that he doesn't
/// see him rise. A hunter who is near comes up and sniffs first. As long as the player lies, the hunter notices nobody.
/// </summary>
sealed class Retreat(CharacterCombat hunter, float eyeSight)
{
    /// <summary>How much farther than he sees the hunter goes.</summary>
    const float Margin = 1.5f;

    const int Directions = 12;

    /// <summary>Metres from which a hunter comes up to sniff at somebody who plays dead, from which he does so, and to which he goes.</summary>
    const float Doubtful = 8, NearEnough = 1.6f, Beside = 1.2f;

    /// <summary>Seconds for which he isn't sure.</summary>
    const double SniffTime = 3;

    /// <summary>Seconds that a stranger needs for a dead man's pockets.</summary>
    const double SearchTime = 1.2;

    /// <summary>Metres from the body to where he doesn't see it rise, and isn't seen to look.</summary>
    readonly float farEnough = MathF.Max(eyeSight, MainPlayerComponent.Watchful);

    readonly List<Vector3> corners = [];
    Vector3? goal;
    double sniffsUntil;
    bool hasSniffed;

    public void Begin(Vector3 body, Vector3 home)
    {
        goal = home.HorizonDistance(body) > farEnough ? home : PlaceAwayFrom(body);
        var isDoubtful = SceneUnitContainer.MainPlayer is CharacterPlayer { IsFakingDeath: true } && hunter.Position.HorizonDistance(body) < Doubtful;
        sniffsUntil = isDoubtful ? Time.Now + SniffTime : 0;
        hasSniffed = false;
        if (isDoubtful)
            Sniff(body);
        else
            hunter.MoveTo(goal.Value);
    }

    /// <summary>
    /// Comes upon the main player, who plays dead, on the way back from somebody else or because he lies where the hunter stands.
    /// </summary>
    public void Find(Vector3 home)
    {
        if (goal is null && SceneUnitContainer.MainPlayer is CharacterPlayer { IsFakingDeath: true, Position: var body }
            && hunter.Position.HorizonDistance(body) < MainPlayerComponent.Watchful)
            Begin(body, home);
    }

    public void End() => goal = null;

    /// <summary>Whether the hunter still believes it. When a blow has stopped him on his way, he sets out anew.</summary>
    public bool GoesOn()
    {
        if (goal is not { } place)
            return false;

        if (SceneUnitContainer.MainPlayer is not CharacterPlayer player || player is { IsAlive: true, IsAIInvisible: false })
            End();
        else if (Time.Now < sniffsUntil)
            Sniff(player.Position);
        else if (!hunter.PathFinding && !hunter.IsArrived(place))
            hunter.MoveTo(place);
        return goal is not null;
    }

    void Sniff(Vector3 body)
    {
        var way = (body - hunter.Position).HorizonDirection();
        if (way.Length() > NearEnough)
        {
            hunter.MoveTo(body - way.Normalized() * Beside);
            return;
        }

        hunter.ForceStop();
        hunter.TurnDir(way, 0);
        if (!hasSniffed)
            PlaceSound.Play(PlaceSound.Sniff, hunter.Position);
        hasSniffed = true;
        if (Time.Now > sniffsUntil - SearchTime)
            (hunter as AIDrivePlayer)?.SearchPockets();
    }

    /// <summary>Looks straight away from the body first, then more and more to either side. In a small room any place has to do.</summary>
    Vector3 PlaceAwayFrom(Vector3 body)
    {
        var away = (hunter.Position - body).HorizonDirection().Normalized();
        if (away == Vector3.Zero)
            away = hunter.Direction;
        var best = hunter.Position;
        for (var i = 0; i < Directions && best.HorizonDistance(body) <= farEnough; i++)
        {
            var side = i % 2 == 0 ? 1 : -1;
            var turn = Rotation.Yaw(side * ((i + 1) / 2) * 360f / Directions);
            var wanted = body + Vector3.Transform(away, turn) * (farEnough + Margin);
            GeometryExtensions.GetNearestWalkablePos(wanted, out var open);
            var place = NavMesh.Current.CalculatePath(hunter.Position, open, corners) ? corners[^1] : hunter.Position;
            if (place.HorizonDistance(body) > best.HorizonDistance(body))
                best = place;
        }

        return best;
    }
}
