namespace Zell.GameData;

/// <summary>What the player gets once a number of the puzzle's pieces is turned.</summary>
public sealed class PuzzleAward
{
    public const int PuzzleAwardState_NotReceive = 0;
    public const int PuzzleAwardState_CanReceive = 1;
    public const int PuzzleAwardState_Receive = 2;

    /// <param name="text">"3#1210;1": the pieces, the item and its count.</param>
    public PuzzleAward(string text)
    {
        if (text.Split('#') is not [var pieces, var award])
            return;

        PuzzleIndex = NetActivitySignInData.NumberIn(pieces);
        if (award.Split(';') is [var item, var count])
        {
            AwardId = NetActivitySignInData.NumberIn(item);
            AwardNum = NetActivitySignInData.NumberIn(count);
        }
    }

    public int PuzzleIndex { get; }

    public int AwardId { get; }

    public int AwardNum { get; }

    public int AwardState { get; set; }
}
