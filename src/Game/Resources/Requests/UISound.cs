namespace Zell.AssetLoad;

/// <summary>Plays the sounds of the interface.</summary>
public static class UISound
{
    /// <param name="path">Empty for none.</param>
    public static void Play(string path)
    {
        if (path != "")
            ResourceManager.Instance.LoadInstance(new UISoundClipLoadReq(path, null, int.MaxValue));
    }
}
