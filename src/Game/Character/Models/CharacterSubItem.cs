using Engine;
using Zell.AssetLoad;

namespace Zell.Character;

/// <summary>Holds one model instance of a character in its plain or its detailed looks, and gives it back to the pool as it came.</summary>
public abstract class CharacterSubItem : ICharacterSubItem
{
    const string DetailMark = "_light";
    const string CopyMark = " (Instance)";

    readonly Material[][] original;
    readonly Dictionary<int, Material> mDictNormalMat = [];
    readonly Dictionary<int, Material> mDictDetailMat = [];

    protected CharacterSubItem(SceneObject go, string path, int itemId, IEnumerable<Renderer> renderers)
    {
        Go = go;
        ResPath = path;
        ItemId = itemId;
        Renderers = [.. renderers];
        original = [.. Renderers.Select(renderer => renderer.Materials)];
        InitDefaultMat();
    }

    /// <summary>The item that is shown; 0 for none.</summary>
    public int ItemId { get; }

    public string ResPath { get; }

    public SceneObject? Go { get; private set; }

    public IReadOnlyList<Renderer> Renderers { get; }

    public bool visbleInCamera
    {
        get
        {
            var camera = Camera.Main;
            for (var i = 0; camera is not null && i < Renderers.Count; i++)
            {
                if (Renderers[i] is { IsRunning: true } renderer && camera.Sees(renderer.Bounds))
                    return true;
            }

            return false;
        }
    }

    /// <summary>0 for the plain looks, more for detailed ones.</summary>
    protected int mQuality { get; private set; }

    /// <summary>The material that shows the model behind the scenery, while it has one.</summary>
    protected Material? Obstacle { get; private set; }

    public virtual void DestroySelf()
    {
        if (Go.OrNull() is not { } go)
            return;

        for (var i = 0; i < original.Length; i++)
        {
            Renderers[i].Materials = original[i];
            Renderers[i].Tint = Color.White;
        }

        go.SetActive(true);
        ResourceManager.Instance.Recycle(go);
        Go = null;
    }

    /// <summary>Turns the model to glass of which so much is left, from 1 to 0.</summary>
    public void Fade(float left)
    {
        for (var i = 0; i < Renderers.Count; i++)
        {
            var renderer = Renderers[i];
            if (renderer.Tint.A == 1)
                renderer.Materials = [.. renderer.Materials.Select(static material => new Material(material) { Shader = "Glass" })];
            renderer.Tint = renderer.Tint.WithAlpha(left);
        }
    }

    public virtual void Refresh(int quality)
    {
        if (Renderers.Count == 0 || quality == mQuality)
            return;

        mQuality = quality;
        foreach (var renderer in Renderers)
        {
            var detailed = quality > 0 ? mDictDetailMat.GetValueOrDefault(renderer.Id) : null;
            if ((detailed ?? mDictNormalMat.GetValueOrDefault(renderer.Id)) is { } material)
                renderer.Materials = [material, .. renderer.Materials[1..]];
        }
    }

    public virtual void Show(bool bShow)
    {
        if (Go.Exists() && Go.ActiveSelf != bShow)
            Go.SetActive(bShow);
    }

    /// <summary>Lets the model shine through what stands before it, in the way of a built-in material.</summary>
    public void AttachObstacleMat(string path)
    {
        Obstacle = BuiltIn.Load<Material>(path);
        if (Obstacle is null)
            return;

        foreach (var renderer in Renderers)
            renderer.AddMaterial(Obstacle);
    }

    public void RemoveObstacleMat()
    {
        foreach (var renderer in Renderers)
        {
            if (Obstacle is not null && renderer.Materials is [.. var others, var last] && last == Obstacle)
                renderer.Materials = others;
        }

        Obstacle = null;
    }

    /// <summary>Notes the plain looks of each renderer, and the detailed ones where the model's archive has any.</summary>
    void InitDefaultMat()
    {
        var folder = ResPath.LastIndexOf('/') is > 0 and var end ? ResPath[..end] : "";
        foreach (var renderer in Renderers)
        {
            if (renderer.Materials is not [var main, ..])
                continue;

            mDictNormalMat[renderer.Id] = main;
            var path = $"{folder}/Materials/{main.Name.Split(CopyMark)[0]}{DetailMark}";
            if (folder.Length > 0 && ResourceManager.Instance.GetDetailMat(path) is { } detailed)
                mDictDetailMat[renderer.Id] = new Material(detailed);
        }
    }
}
