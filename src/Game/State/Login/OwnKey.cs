using Engine;
using Rules;

namespace Zell.GameData;

/// <summary>The key to the accounts of the player whose folder this is. The game makes it at the first login.</summary>
public static class OwnKey
{
    const string SettingKey = "LoginKey";

    /// <summary>Proves whose a ticket is: by the key's public half and a signature. Both are empty where accounts aren't locked.</summary>
    public static (string Key, string Signature) Sign(string ticket)
    {
        using var key = Open();
        return key is null ? ("", "") : (key.PublicHalf, key.Sign(ticket));
    }

    /// <summary>Null where accounts aren't locked: a key that isn't kept would shut its player out.</summary>
    public static LoginKey? Open()
    {
        if (!World.Current.Get<ClientConfig>().LocksAccounts)
            return null;

        var settings = Settings.Current;
        if (LoginKey.Read(settings.GetText(SettingKey)) is { } kept)
            return kept;

        var made = LoginKey.Make();
        settings.Set(SettingKey, made.Write());
        settings.Save();
        return made;
    }
}
