using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Decides which web addresses the program may ask and how.</summary>
public sealed class HttpAddress
{
    /// <summary>Lets other machines be asked without encryption too.</summary>
    public bool AllowsPlain { get; set; }

    public static bool IsWeb(string? address, [NotNullWhen(true)] out Uri? uri) =>
        Uri.TryCreate(address, UriKind.Absolute, out uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);

    /// <summary>An address without its query, which may hold tokens and names, for the log.</summary>
    public static string WithoutQuery(string address) => address.Split('?', 2)[0];

    /// <summary>Whether an answer may come from an address.</summary>
    public bool Allows(Uri uri) => AllowsPlain || uri.IsLoopback || uri.Scheme == Uri.UriSchemeHttps;

    /// <summary>The address to ask: encrypted for every other machine, unless that is allowed otherwise.</summary>
    public Uri Secure(Uri uri)
    {
        if (Allows(uri))
            return uri;

        var builder = new UriBuilder(uri) { Scheme = Uri.UriSchemeHttps };
        if (uri.IsDefaultPort)
            builder.Port = -1;
        return builder.Uri;
    }
}
