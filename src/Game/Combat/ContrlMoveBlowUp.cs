using System.Numerics;

namespace Zell.Character;

/// <summary>Throws a character into the air.</summary>
public abstract class ContrlMoveBlowUp(int buffSrl) : IControlMove
{
    /// <summary>The serial of the buff that threw the character.</summary>
    public int BuffSrl { get; } = buffSrl;

    public abstract bool IsComplete { get; }

    public bool ForceGround => false;

    public abstract Vector3 CurrentPosition { get; }

    public void ForceCompelte()
    {
    }

    public void OnComplete()
    {
    }
}
