using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A pack of several things.</summary>
public sealed class NetGiftBoxInfo(CSVCashStore data) : LimitedOffer(data.iLimitParameter, data.sActDuration)
{
    public CSVCashStore Data { get; } = data;

    public List<ProtoBaseItem> lItems { get; } = ParseUIItems(data.sPackItemUI);

    /// <summary>The level from which the player can make all that is in it. Before it nobody can buy the pack.</summary>
    public int OpeningLevel => LocalData.Instance.MakingLevels.Of(lItems.Select(item => item.itemId));

    public bool FitsRole(int roleType) => Data.iRoleType < 1 || Data.iRoleType == roleType;

    /// <summary>Reads "1210;1:3110;2".</summary>
    static List<ProtoBaseItem> ParseUIItems(string text) =>
    [
        .. from entry in text.Split(':')
           let parts = entry.Split(';')
           where parts.Length > 1
           select new ProtoBaseItem { itemId = Numbers.IntOrZero(parts[0]), itemCount = Numbers.IntOrZero(parts[1]) },
    ];
}

/// <summary>One shelf of packs.</summary>
public sealed record NetGiftBoxTab(int SubType)
{
    public List<NetGiftBoxInfo> lInfos { get; } = [];
}
