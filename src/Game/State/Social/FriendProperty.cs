using Zell.Utils;

namespace Zell.GameData;

/// <summary>A friend, an applicant or a recommended player.</summary>
public sealed class FriendProperty
{
    public const int NoCountry = 9;

    public FriendProperty(long playerId, string playerName, int level, int roleId, int country, int state, bool applay)
    {
        PlayerId = playerId;
        PlayerName = TextFormat.CutName(playerName);
        PlayerLevel = level;
        RoleId = roleId;
        Contry = country;
        IsOnline = state == NetFriendData.OnlineState;
        IsOffline = state == NetFriendData.OfflineState;
        IsApplay = applay;
        if (!LocalData.Instance.DefaultCharacters.ContainsKey(roleId))
            MyLog.LogError($"DefaultCharacters中没有此roleId={roleId}");
        CountryFlag = FlagOf(country);
    }

    public long PlayerId { get; set; }

    public string PlayerName { get; set; }

    public int PlayerLevel { get; set; }

    public int RoleId { get; set; }

    public int Contry { get; set; }

    /// <summary>The path of a picture; null for a country that the tables don't know.</summary>
    public string? CountryFlag { get; set; }

    public string? RoleLogo { get; set; }

    public bool IsOnline { get; set; }

    public bool IsOffline { get; set; }

    public bool IsApplay { get; set; }

    /// <summary>The late are calling on him, and nobody else gets in.</summary>
    public bool IsBeset { get; init; }

    /// <summary>The path of a country's flag. An unknown country is logged, and has none.</summary>
    public static string? FlagOf(int country)
    {
        if (country == NoCountry)
            return PathDef.UnitedNationFlag;
        if (LocalData.Instance.GlobalMap.TryGetValue(country, out var nation))
            return nation.sNationFlag;

        MyLog.LogError($"GlobalMap中没有此国家类型country={country}");
        return null;
    }
}
