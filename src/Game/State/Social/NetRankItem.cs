using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>A row of a ranking, whose columns are texts.</summary>
public class NetRankItem(RankMember mInfo)
{
    public string Rank => GetParamByIdx(0);

    /// <summary>Empty for a column that is missing.</summary>
    public virtual string GetParamByIdx(int idx)
    {
        var text = mInfo.rankParams.ElementAtOrDefault(idx) ?? "";
        return idx == 0 && text == "-1" ? LocalData.Instance.GetString("txt_RankingList_Luxury_NotInRank") : text;
    }
}

/// <summary>A player and the comfort of his home.</summary>
public sealed class NetLuxuryRankItem(RankMember info) : NetRankItem(info)
{
    public string PlayerName => GetParamByIdx(2);

    public string Luxury => GetParamByIdx(3);

    public string ClanName => GetParamByIdx(4);
}

/// <summary>A clan, what it has earned, and its best time in seconds.</summary>
public sealed class NetClanRankItem(RankMember info) : NetRankItem(info)
{
    public string ClanName => GetParamByIdx(2);

    public string Contribution => GetParamByIdx(3);

    public string UseTime => GetParamByIdx(4);
}
