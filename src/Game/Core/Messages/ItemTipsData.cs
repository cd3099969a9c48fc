using Zell.GameData;
using Zell.Utils;

namespace Zell.Messages;

/// <summary>A tip that names an item.</summary>
public sealed class ItemTipsData
{
    public ItemTipsData(int itemId, string textKey)
    {
        var texts = LocalData.Instance;
        if (texts.ItemAll.TryGetValue(itemId, out var item))
            contentTips = TextFormat.Fill(texts.GetString(textKey), texts.LanguageParseData.GetStringFromNowLanguage(item.sItemName));
    }

    /// <summary>Null for an item that doesn't exist.</summary>
    public string? contentTips { get; set; }
}
