using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The player levels, both included, between which something is shown.</summary>
public readonly record struct LevelWindow(int Min, int Max)
{
    public static readonly LevelWindow Always = new(0, int.MaxValue);

    /// <summary>Reads a text like "5;20". A wrong bound counts as 0.</summary>
    /// <param name="table">Where the text stands, for the log.</param>
    public static LevelWindow Parse(string text, string table, int id)
    {
        if (text.Split(';') is not [var min, var max])
        {
            MyLog.LogError($"{table}表中sLevelCondition字段填写有误 ID :{id}");
            return Always;
        }
        return new(Bound(min), Bound(max));

        int Bound(string piece)
        {
            if (!Numbers.TryInt(piece, out var level))
                MyLog.LogError($"{table}表中sLevelCondition字段解析失败 ID :{id}");
            return level;
        }
    }

    public bool Holds(int level) => Min <= level && level <= Max;
}
