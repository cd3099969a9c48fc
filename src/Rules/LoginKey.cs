using System.Security.Cryptography;
using System.Text;

namespace Rules;

/// <summary>
/// Opens the accounts of one player. The key itself never leaves his folder: he signs the ticket that the server has given him, and the
/// server knows the signature by the key's public half.
/// </summary>
public sealed class LoginKey : IDisposable
{
    readonly ECDsa pair;

    LoginKey(ECDsa pair) => this.pair = pair;

    /// <summary>What the server may know.</summary>
    public string PublicHalf => Convert.ToBase64String(pair.ExportSubjectPublicKeyInfo());

    public static LoginKey Make() => new(ECDsa.Create(ECCurve.NamedCurves.nistP256));

    /// <summary>Null when the text is no key.</summary>
    public static LoginKey? Read(string text) => Import(text, (pair, bytes) => pair.ImportPkcs8PrivateKey(bytes, out _));

    public static bool IsSigned(string publicHalf, string ticket, string signature)
    {
        using var known = Import(publicHalf, (pair, bytes) => pair.ImportSubjectPublicKeyInfo(bytes, out _));
        var signed = new byte[signature.Length];
        return known is not null && Convert.TryFromBase64String(signature, signed, out var length)
            && known.pair.VerifyData(Encoding.UTF8.GetBytes(ticket), signed.AsSpan(0, length), HashAlgorithmName.SHA256);
    }

    /// <summary>The whole key, to be kept where only the player can read it.</summary>
    public string Write() => Convert.ToBase64String(pair.ExportPkcs8PrivateKey());

    public string Sign(string ticket) => Convert.ToBase64String(pair.SignData(Encoding.UTF8.GetBytes(ticket), HashAlgorithmName.SHA256));

    public void Dispose() => pair.Dispose();

    static LoginKey? Import(string text, Action<ECDsa, byte[]> import)
    {
        var pair = ECDsa.Create();
        try
        {
            import(pair, Convert.FromBase64String(text));
            return new(pair);
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            pair.Dispose();
            return null;
        }
    }
}
