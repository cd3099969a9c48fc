using Zell.Character;

namespace Zell.Scene;

/// <summary>Reads what is baked into a scene's markup: rows between "|", of numbers between commas.</summary>
static class NumberRows
{
    /// <summary>Null unless the first row and all others have as many numbers as they should.</summary>
    public static float[][]? Read(string text, int inFirst, int inOthers)
    {
        var lines = text.Split('|');
        var rows = new float[lines.Length][];
        for (var i = 0; i < rows.Length; i++)
        {
            var words = lines[i].Split(',');
            if (words.Length != (i == 0 ? inFirst : inOthers))
                return null;

            rows[i] = new float[words.Length];
            for (var k = 0; k < words.Length; k++)
            {
                if (!Numbers.TryFloat(words[k], out rows[i][k]))
                    return null;
            }
        }

        return rows;
    }
}
