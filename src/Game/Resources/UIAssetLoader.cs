using Engine;
using Zell.UI;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>Gives the interface its templates, pictures and textures at once and keeps them until the scene changes.</summary>
public sealed class UIAssetLoader
{
    readonly Dictionary<string, Dictionary<string, SpriteImage>> mDictSpritePool = [];
    readonly Dictionary<string, Texture> mDictUITexPool = [];
    readonly Dictionary<string, Texture> mDictTexPool = [];
    readonly Dictionary<string, Asset?> mUIPrefabPool = [];
    readonly Dictionary<string, Template> mPrefabPool = [];
    readonly AssetBundleSyncLoader mAssetBundleSyncLoader = new();
    bool mbDependencyLoaded;

    public UIAssetLoader() => ConfirmBundleDependency();

    /// <summary>Opens the archive that all others of the interface rest on, once the game's files are up to date.</summary>
    public void ConfirmBundleDependency()
    {
        if (mbDependencyLoaded || NetFileMgr.CurState != NetFileMgrState.Successed)
            return;

        mAssetBundleSyncLoader.LoadDependencyBundle(PathDef.UIAssetBundleCommonDependency);
        mbDependencyLoaded = true;
    }

    /// <summary>Whether an archive lists a path.</summary>
    public bool Has(string path) => mAssetBundleSyncLoader.Has(path);

    /// <summary>A template of the interface, or whatever else stands at the path.</summary>
    public Asset? GetUIPrefab(string path)
    {
        if (mUIPrefabPool.TryGetValue(path, out var known))
            return known;

        ConfirmBundleDependency();
        var loaded = mAssetBundleSyncLoader.GetObjectFromAB<Asset>(path);
        if (loaded is null)
            MyLog.LogError($"UIPrefab {path} 不存在!");
        else
            mUIPrefabPool[path] = loaded;
        return loaded;
    }

    public Template? GetPrefab(string path)
    {
        if (mPrefabPool.TryGetValue(path, out var known))
            return known;

        ConfirmBundleDependency();
        var loaded = mAssetBundleSyncLoader.GetObjectFromAB<Template>(path);
        if (loaded is null)
            MyLog.LogError($"Prefab {path} 不存在!");
        else
            mPrefabPool[path] = loaded;
        return loaded;
    }

    /// <summary>A resource that came with the program.</summary>
    public Asset? LoadDirectly(string path)
    {
        if (!mUIPrefabPool.TryGetValue(path, out var known))
            mUIPrefabPool[path] = known = BuiltIn.Load<Asset>(path);
        return known;
    }

    /// <summary>A picture of the interface's sheets, or else a whole texture of an archive.</summary>
    public SpriteImage? GetSprite(string? texPath) => string.IsNullOrEmpty(texPath)
        ? null
        : PictureBook.Current.Find(texPath) ?? GetSpriteBundle(texPath, texPath[(texPath.LastIndexOf('/') + 1)..]);

    public SpriteImage? GetSprite(string texPath, string spriteName) =>
        PictureBook.Current.Find(texPath) ?? GetSpriteBundle(texPath, spriteName);

    /// <summary>A whole texture as a picture. The name of its first request stays its only one.</summary>
    public SpriteImage? GetSpriteBundle(string texPath, string spriteName)
    {
        ConfirmBundleDependency();
        if (texPath.EndsWith('/'))
            return null;

        if (!mDictSpritePool.ContainsKey(texPath) && mAssetBundleSyncLoader.GetObjectFromAB<Texture>(texPath) is { } texture)
            mDictSpritePool[texPath] = new() { [spriteName] = new SpriteImage(texture) };
        return FindSprite(texPath, spriteName);
    }

    /// <summary>A picture of a sheet that came with the program.</summary>
    public SpriteImage? GetSpriteRes(string texPath, string spriteName)
    {
        if (texPath.EndsWith('/'))
            return null;

        if (!mDictSpritePool.ContainsKey(texPath))
        {
            if (BuiltIn.Load<SpriteSheet>(texPath) is not { Images.Count: > 0 } sheet)
            {
                MyLog.LogWarning($"Sprite {texPath}为空");
                return null;
            }

            mDictSpritePool[texPath] = sheet.Images.DistinctBy(image => image.Name).ToDictionary(image => image.Name);
        }

        return FindSprite(texPath, spriteName);
    }

    public Texture? GetUITexture(string texPath)
    {
        if (mDictUITexPool.TryGetValue(texPath, out var known))
            return known;

        ConfirmBundleDependency();
        return Keep(mDictUITexPool, texPath,
            PictureBook.Current.Find(texPath)?.CutOut() ?? mAssetBundleSyncLoader.GetObjectFromAB<Texture>(texPath));
    }

    /// <summary>A texture of a model. Those below "Materials" stand in the archive above that folder.</summary>
    public Texture? GetMatTexture(string texPath)
    {
        if (mDictTexPool.TryGetValue(texPath, out var known))
            return known;

        var slash = texPath.LastIndexOf('/');
        return Keep(mDictTexPool, texPath, slash > 0 && texPath.Contains("Materials", StringComparison.Ordinal)
            ? mAssetBundleSyncLoader.GetObjectFromAB<Texture>(texPath[..slash], texPath[(slash + 1)..])
            : mAssetBundleSyncLoader.GetObjectFromAB<Texture>(texPath));
    }

    public void OnUpdate() => UIManager.Instance.Update();

    /// <summary>Forgets everything. The archives are closed by the loader that opened them.</summary>
    public void CleanUp()
    {
        mbDependencyLoaded = false;
        mDictSpritePool.Clear();
        mDictUITexPool.Clear();
        mDictTexPool.Clear();
        mUIPrefabPool.Clear();
        mPrefabPool.Clear();
    }

    static Texture? Keep(Dictionary<string, Texture> pool, string path, Texture? texture)
    {
        if (texture is not null)
            pool[path] = texture;
        return texture;
    }

    SpriteImage? FindSprite(string texPath, string spriteName)
    {
        if (mDictSpritePool.TryGetValue(texPath, out var sprites) && sprites.TryGetValue(spriteName, out var sprite))
            return sprite;

        MyLog.LogWarning($"Sprite {texPath}, {spriteName}不存在");
        return null;
    }
}
