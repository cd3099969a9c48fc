using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Opens the scenes in which skills and monsters are tried. They need no server: the packaged files are all there is.</summary>
public sealed class EditorScenes
{
    const string First = "EditorStart";
    const string Yard = "yard";

    public static readonly string[] Names = ["SkillEditor", "SkillTest", "AITest"];

    string name = "";
    IEnumerable<(string Field, string Value)> values = [];

    public EditorScenes() => World.Current.Scenes.Changed += Furnish;

    public static EditorScenes Current => World.Current.Get<EditorScenes>();

    /// <param name="scene">One of <see cref="Names"/>.</param>
    /// <param name="settings">Fields of its main component, each like "MonsterId=102".</param>
    public void Open(string scene, IEnumerable<string> settings)
    {
        name = scene;
        values = [.. settings.Select(setting => setting.Split('=', 2)).Select(parts => (parts[0], parts[^1]))];
        World.Current.Scenes.Load(First);
    }

    /// <summary>Begins the scene anew, with the fields as they are now.</summary>
    internal void Restart(Component main)
    {
        values = [.. EditedField.Of(main).Select(field => (field.Name, field.Text))];
        World.Current.Scenes.Load(First);
    }

    void Furnish(Engine.Scene scene)
    {
        if (scene.Name != Yard || World.Current.Get<TemplateMarkup>().Find($"Editors/{name}")?.Instantiate() is not { } holder)
            return;

        var main = holder.Components.First(component => component.GetType().Assembly == typeof(NetData).Assembly);
        foreach (var (field, value) in values)
        {
            if (EditedField.Of(main).Find(known => known.Name.Equals(field, StringComparison.OrdinalIgnoreCase))?.TrySet(value) != true)
                Log.Error($"{name} has no {field} that can be {value}");
        }

        NetData.Instance.ClearAllCache();
        holder.SetActive(true);
        scene.Find<EditorUICtrller>()!.Show(main);
    }

    /// <summary>Takes the packaged files over, and goes on to the yard where the game would ask a server for newer ones.</summary>
    [Element("EditorStart")]
    public sealed class Start : Component
    {
        protected override void OnStarted()
        {
            LocalData.Instance.InitInternalStr();
            NetFileMgr.InitFileSystem(this);
        }

        protected override void OnFrame()
        {
            NetFileMgr.OnUpdate(this);
            if (NetFileMgr.CurState == NetFileMgrState.Failed)
                Device.Current.Quit();
            if (NetFileMgr.CurState is not (NetFileMgrState.GetHttpVerFile or NetFileMgrState.Successed))
                return;

            NetFileMgr.OnFinished();
            NetFileMgr.SetCurState(NetFileMgrState.Successed);
            World.Current.Scenes.Load(Yard);
            Enabled = false;
        }
    }
}
