namespace Server;

/// <summary>Whose each account is: a game's, by the public half of its key.</summary>
[Saved("accountKeys")]
public sealed class AccountKeys
{
    /// <summary>
    /// Stands for the game that runs the server, which keeps its accounts when its folder is copied or its settings are lost.
    /// </summary>
    const string Host = "host";

    /// <summary>By the names of the accounts in capitals.</summary>
    public Dictionary<string, string> Owners { get; set; } = [];

    /// <summary>
    /// Whether an account may be played with a key that was proved. The first that comes keeps it. Without a key, only what is nobody's
    /// opens.
    /// </summary>
    public bool Open(string account, string key, string? hostKey)
    {
        var name = account.ToUpperInvariant();
        var player = key == hostKey ? Host : key;
        if (Owners.TryGetValue(name, out var owner))
            return owner == player || owner == key;

        if (player.Length > 0)
            Owners[name] = player;
        return true;
    }

    /// <summary>Whether a name is also an account, with a role or without one yet, that isn't the player's whose account is given.</summary>
    public bool IsOfAnother(string name, string account) =>
        Owners.TryGetValue(name.ToUpperInvariant(), out var owner) && owner != Owners.GetValueOrDefault(account.ToUpperInvariant());

    public void Release(string account) => Owners.Remove(account.ToUpperInvariant());
}
