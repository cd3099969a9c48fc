using System.Numerics;

namespace Zell.Character;

/// <summary>Somebody whom a behaviour tree can send about.</summary>
public interface IAIMoveable
{
    /// <summary>A way is being looked for or followed.</summary>
    bool PathFinding { get; }

    EAIMoveType RecentReqType { get; }

    bool PathMovable { get; }

    float CurMinAtkRange { get; }

    bool MoveTo(Vector3 position, EAIMoveType moveType);

    bool IsArrived(Vector3 position);

    void CancelSkill();

    void ClearHatred();
}
