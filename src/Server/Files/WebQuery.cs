namespace Server.Files;

/// <summary>What a client asks for: a path and the values behind it.</summary>
public sealed record WebQuery(string Path, IReadOnlyDictionary<string, string> Values)
{
    /// <summary>The value of a key, or an empty text.</summary>
    public string this[string key] => Values.GetValueOrDefault(key, "");

    /// <summary>Reads the first line of a request, such as "GET /notice?channel=a HTTP/1.1"; null when it asks for anything else.</summary>
    public static WebQuery? Read(string head)
    {
        if (head.Split("\r\n", 2)[0].Split(' ') is not ["GET", ['/', ..] address, _])
            return null;

        var parts = address.Split('?', 2);
        var values = new Dictionary<string, string>();
        foreach (var pair in parts.ElementAtOrDefault(1)?.Split('&') ?? [])
        {
            var sides = pair.Split('=', 2);
            values[Uri.UnescapeDataString(sides[0])] = Uri.UnescapeDataString(sides.ElementAtOrDefault(1) ?? "");
        }

        return new WebQuery(Uri.UnescapeDataString(parts[0]), values);
    }
}
