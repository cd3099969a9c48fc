using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>Gives the game every model, effect, sound and template it shows, and takes back what it no longer shows.</summary>
public sealed partial class ResourceManager : Singleton<ResourceManager>
{
    const string EffectMark = "E_";
    const string GrayscalePath = "Coder/Shader/Grayscale";
    const string DefaultShaderName = "Unlit/Transparent Colored";

    /// <summary>Which record each instance belongs to, by the instance's id.</summary>
    readonly Dictionary<int, AssetVO> m_go_dict = [];

    Shader? mUIGrayscaleShader;
    Shader? mUIDefaultShader;
    AssetBundleLoader? mInteralLoader;
    AssetAudioLoader? mDownloadedAudioLoader;
    SceneObject? m_res_container;
    SceneObject? m_res_effect_container;
    SceneObject? m_res_monster_container;

    public SceneObject? m_res_scene_container { get; private set; }

    /// <summary>Where the interface gets its templates and pictures at once.</summary>
    public UIAssetLoader? UIAsset { get; set; }

    public int CurReqCount => mInteralLoader?.CurReqCount ?? 0;

    public int CurProgressReqCount => mInteralLoader?.CurProgressReqCount ?? 0;

    public SceneObject? ResSceneContainer => m_res_scene_container;

    public Shader? UIGrayscaleShader => mUIGrayscaleShader ??= BuiltIn.Load<Shader>(GrayscalePath);

    public Shader UIDefaultShader => mUIDefaultShader ??= new Shader(DefaultShaderName);

    static bool PlaysSounds => NetData.Instance.Options is not { playSoundEffect: false };

    /// <summary>Makes what is missing and lets all loading run on a component.</summary>
    public void Init(Component owner)
    {
        mInteralLoader ??= new AssetBundleLoader();
        mDownloadedAudioLoader ??= new AssetAudioLoader();
        mDownloadedAudioLoader.Initialize(owner);
        mInteralLoader.Initialize(owner);
        UIAsset ??= new UIAssetLoader();
        World.Current.Get<AssetLibrary>().Source = AssetBundleSyncLoader.Open;
        if (m_res_container.Missing())
        {
            m_res_container = new SceneObject("ResCollect");
            Utility.UI.SetActive(m_res_container, false);
            m_res_container.KeepAcrossScenes();
        }

        m_res_effect_container = Container(m_res_effect_container, "EffectCollect");
        m_res_scene_container = Container(m_res_scene_container, "SceneCollect");
        m_res_monster_container = Container(m_res_monster_container, "MonsterCollect");
    }

    public void OnUpdate()
    {
        mInteralLoader?.OnUpdate();
        mDownloadedAudioLoader?.OnUpdate();
        UIAsset?.OnUpdate();
    }

    /// <summary>Loads anything while the game goes on. Sounds are dropped while the player has them switched off.</summary>
    public void LoadInstance(IModelLoadRequset request)
    {
        if (request is not (SoundClipLoadReq or UISoundClipLoadReq) || PlaysSounds)
            mInteralLoader?.LoadInstance(request);
    }

    /// <summary>Hands a unit a sound to play. One that is loaded already takes no request.</summary>
    public void LoadSound(string path, IModelUnit unit, SoundClipLoadReq.Param param)
    {
        if (!PlaysSounds)
            return;

        if (FindLoaded(path)?.Asset is SoundClip clip && unit.Srl != 0)
            unit.PlaySound(clip, param);
        else
            LoadInstance(new SoundClipLoadReq(path, unit.Srl, param));
    }

    /// <summary>The record of an asset; null when it isn't loaded.</summary>
    public AssetVO? FindLoaded(string path) => mInteralLoader?.GetAssetVo(path);

    /// <summary>Loads a sound from a web address.</summary>
    public void LoadFileAudioClip(IModelLoadRequset request) => mDownloadedAudioLoader?.LoadInstance(request);

    /// <summary>The record of a request's asset when it is loaded; otherwise the request is queued and there is none yet.</summary>
    public AssetVO? GetAssetVO(IModelLoadRequset loadRequset)
    {
        var path = loadRequset.ObjectPath;
        if (string.IsNullOrWhiteSpace(path))
        {
            MyLog.LogError($"加载失败  ~  {path}");
            return null;
        }

        if (mInteralLoader?.GetAssetVo(path) is { } record)
            return record;

        LoadInstance(loadRequset);
        return null;
    }

    /// <summary>A new instance of a template, where copying puts it.</summary>
    public SceneObject? InstanceGO(AssetVO? vo)
    {
        if (vo?.Asset.OrNull() is not Template template)
            return null;

        try
        {
            var instance = template.Instantiate();
            m_go_dict[instance.Id] = vo;
            return instance;
        }
        catch (Exception error)
        {
            Log.Error($"\"{template.Name}\" can't be copied", error);
            return null;
        }
    }

    /// <summary>An instance of a template that its user holds.</summary>
    public SceneObject? InstanceGO(Template? asset)
    {
        if (asset.Missing())
            return null;

        if (!m_go_dict.TryGetValue(asset.Id, out var record))
            m_go_dict[asset.Id] = record = new AssetVO(asset);
        return record.InstanceGO();
    }

    /// <summary>Parks an instance until somebody needs it, or destroys it.</summary>
    public void Recycle(SceneObject? go, bool destroy = false) =>
        InnerRecycle(go,
            go?.Name.Contains(EffectMark, StringComparison.Ordinal) == true ? m_res_effect_container : m_res_scene_container, destroy);

    public void RecycleEffect(SceneObject? go, bool destroy = false) => InnerRecycle(go, m_res_effect_container, destroy);

    public void CleanCacheGo()
    {
        CleanCacheGo(m_res_effect_container);
        CleanCacheGo(m_res_scene_container);
    }

    /// <summary>Gives up everything that is loaded. Every scene begins with it.</summary>
    public void CleanUp()
    {
        ClearUIRes();
        CleanCacheGo();
        mInteralLoader?.CleanUp();
        mDownloadedAudioLoader?.CleanUp();
        foreach (var (id, record) in m_go_dict)
        {
            if (record.Asset.Missing())
                m_go_dict.Remove(id);
        }

        Device.Current.FreeMemory();
    }

    /// <summary>Lets newer files take the places of those that are open.</summary>
    public void Renew()
    {
        ClearUIRes();
        mInteralLoader?.Renew();
        World.Current.Get<TemplateMarkup>().Forget();
    }

    public void ClearUIRes() => UIAsset?.CleanUp();

    /// <summary>Opens the archives of scenes that will be needed.</summary>
    public void OnStartLoadScene(IEnumerable<string> maps)
    {
        foreach (var map in maps)
            LoadInstance(new ScenePreloadReq(PathDef.scene_bundle_prefix + map));
    }

    /// <summary>The open archive of a path, or null.</summary>
    public AssetArchive? GetAssetBundle(string path) => mInteralLoader?.GetAssetBundle(path);

    public void SetAssetBundle(string path, AssetArchive? ab) => mInteralLoader?.SetAssetBundle(path, ab);

    public Material? GetDetailMat(string path) => mInteralLoader?.GetDetailMat(path);

    SceneObject Container(SceneObject? known, string name)
    {
        if (known.Exists())
            return known;

        var container = new SceneObject(name);
        Utility.UI.LinkToParent(container, m_res_container);
        return container;
    }

    void InnerRecycle(SceneObject? go, SceneObject? container, bool destroy)
    {
        if (go.Missing() || container.Missing())
            return;

        if (!m_go_dict.TryGetValue(go.Id, out var record) || destroy)
        {
            m_go_dict.Remove(go.Id);
            go.DestroyNow();
        }
        else if (record.Park(go))
        {
            Utility.UI.LinkToParent(go, container);
        }
    }

    void CleanCacheGo(SceneObject? container)
    {
        while (container.Exists() && container.ChildCount > 0)
        {
            m_go_dict.Remove(container[0].Id);
            container[0].DestroyNow();
        }
    }
}
