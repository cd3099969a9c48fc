using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Reads the items that tables keep in texts.</summary>
static class ItemTexts
{
    /// <summary>Reads "1210;1:3110;2". What makes no sense is left out.</summary>
    public static List<ProtoBaseItem> Read(string text, char betweenEntries = ':', char withinEntry = ';') =>
    [
        .. from pair in ConfigText.ToPairs(text, betweenEntries, withinEntry)
           where pair is { Id: > 0, Count: > 0 }
           select new ProtoBaseItem { itemId = pair.Id, itemCount = pair.Count },
    ];
}
