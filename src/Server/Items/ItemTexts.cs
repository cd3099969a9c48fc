using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Reads the items that tables keep in texts.</summary>
static class ItemTexts
{
    /// <summary>Reads "1210;1:3110;2". What makes no sense is left out.</summary>
    public static List<ProtoBaseItem> Read(string text) =>
    [
        .. from entry in text.Split(':')
           let pair = ConfigText.ToV2(entry, ';')
           where pair is { X: > 0, Y: > 0 }
           select new ProtoBaseItem { itemId = (int)pair.X, itemCount = (int)pair.Y },
    ];
}
