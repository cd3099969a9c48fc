using Zell.AssetLoad;

namespace Zell.Character;

/// <summary>The beards that some hairstyles have. Their models are named like the hairstyles'.</summary>
static class Beards
{
    const string Folder = "Model/Beard/";

    /// <summary>The beard of a hairstyle; empty when it has none.</summary>
    public static string Of(string hairPath)
    {
        var path = Folder + hairPath[(hairPath.LastIndexOf('/') + 1)..];
        return ResourceManager.Instance.UIAsset?.Has(path) == true ? path : "";
    }
}
