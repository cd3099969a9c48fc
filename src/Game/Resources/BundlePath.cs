namespace Zell.AssetLoad;

/// <summary>Cuts the path of an asset into the path of its archive and its name there, both in lower case.</summary>
readonly record struct BundlePath(string Archive, string Asset)
{
    public static BundlePath Of(string path)
    {
        var lower = path.ToLowerInvariant();
        var slash = lower.LastIndexOf('/');
        return slash >= 1 ? new BundlePath(lower[..slash], lower[(slash + 1)..]) : new BundlePath(lower, "");
    }
}
