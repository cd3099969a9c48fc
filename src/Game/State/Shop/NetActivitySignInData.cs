using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The activities in which the player signs in or collects.</summary>
// The rest is not built yet.
public sealed partial class NetActivitySignInData
{
    /// <summary>A reward waits.</summary>
    public bool ShowActivityBtnRedSign { get; set; }

    /// <summary>Starts the month card. Answers false when it is another one than the activity's.</summary>
    public bool OnMonthCardPaid(int id) => false;

    /// <summary>The sentence that tells the player what he has got.</summary>
    public static string GetAwardMessage(List<ProtoBaseItem> items)
    {
        var tables = LocalData.Instance;
        var names = items.Where(item => tables.ItemAll.ContainsKey(item.itemId))
            .Select(item => $"{tables.LanguageParseData.GetStringFromNowLanguage(tables.ItemAll[item.itemId].sItemName)} x{item.itemCount} ");
        return TextFormat.Fill(tables.GetString("txt_Acitivity_Gift_Item"), string.Concat(names));
    }
}
