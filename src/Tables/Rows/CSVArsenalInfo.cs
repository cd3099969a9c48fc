using Zell.Character;

namespace CSV;

partial class CSVArsenalInfo
{
    /// <summary>Read from "1200;1#5", whose middle number means nothing. What can't be read is 0.</summary>
    public (int ItemId, int Count) Prize
    {
        get
        {
            var parts = sItemId.Split(';');
            Numbers.TryInt(parts[0], out var itemId);
            return (itemId,
                parts is [_, var rest, ..] && rest.Split('#') is [_, var text, ..] && Numbers.TryInt(text, out var count) ? count : 0);
        }
    }
}
