using System.Numerics;

namespace Zell.Scene;

/// <summary>A character that lets the grid's steering move it.</summary>
public interface IGridMove
{
    void AppendMoveDelta(Vector3 delta);

    void MoveDelta(Vector3 delta);

    void OnStop();

    void OnTurn(Vector3 desiredHeading, float desiredTurnSpeed);
}
