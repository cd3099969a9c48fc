using BT;
using Zell.Character;

namespace Zell.AI;

/// <summary>The slots of the blackboard through which characters and their trees talk.</summary>
public static class Slots
{
    /// <summary>The chosen target; empty for none.</summary>
    public const string TargetPos = "TargetPos";

    public const string Dis2Target = "Dis2Target";

    /// <summary>How far the character is from where it was placed.</summary>
    public const string Dis2Root = "Dis2Root";

    /// <summary>When the character last struck at the main player; missing before that.</summary>
    public const string LastBlow = "LastBlow";

    public const string BornPos = "BornPos";

    /// <summary>
    /// Where a character is between strolling and resting: <see cref="Free"/>, <see cref="Strolling"/> or <see cref="Resting"/>.
    /// </summary>
    public const string IdleLock = "IdleLock";

    public const int Free = 0;
    public const int Strolling = 1;
    public const int Resting = 2;

    /// <summary>The chosen target, or null.</summary>
    public static TargetResult.Target? GetTarget(this Database board) =>
        board.IndexOfDataId(TargetPos) is >= 0 and var id ? board.GetData<TargetResult.Target?>(id) : null;

    public static void SetTarget(this Database board, TargetResult.Target? target)
    {
        board.SetData(TargetPos, target);
        board.SetData(Dis2Target, target?.Distance ?? float.MaxValue);
    }
}
