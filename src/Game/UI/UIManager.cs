using System.Numerics;
using System.Reflection;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Holds the panels that are opened by the path of their template: one of each class, for the whole run.</summary>
public sealed partial class UIManager
{
    /// <summary>The size that templates are laid out for, and a place for an interface far from the world.</summary>
    public static readonly Vector2 UIResolution = new(1280, 720);
    public static readonly Vector3 UIPosition = new(1000);

    [ThreadStatic] static UIManager? instance;

    readonly Dictionary<string, Type> m_all_path_type_dict = [];
    readonly List<AbstractBasePanel> m_all_lst = [];
    readonly List<AbstractBasePanel> m_show_lst = [];

    public static UIManager Instance => instance ??= new UIManager();

    /// <summary>The interface root of the scene.</summary>
    public SceneObject? Root { get; private set; }

    public Camera? UICamera { get; private set; }

    public static Type GetRealType(AbstractBasePanel panel) => panel.GetType();

    /// <summary>Learns the classes of an assembly that are marked with a path.</summary>
    public void InitUI(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.GetCustomAttribute<UIPathAttribute>() is { } mark && m_all_path_type_dict.GetValueOrDefault(mark.Path) != type)
                m_all_path_type_dict.Add(mark.Path, type);
        }
    }

    public void SetRoot(SceneObject root)
    {
        Root = root;
        UICamera = root.GetBelow<Camera>();
    }

    /// <summary>Null until the panel was first shown.</summary>
    public AbstractBasePanel? Get(string path) => m_all_lst.Find(panel => panel.Path == path);

    public AbstractBasePanel? Get(Type type) => m_all_lst.Find(panel => GetRealType(panel) == type);

    /// <summary>The open panels, the newest last.</summary>
    public IReadOnlyList<AbstractBasePanel> GetCurShowPanel() => m_show_lst;

    public AbstractBasePanel? Show(Type type, SceneObject parent, IUIParam? data = null) =>
        Show(type.GetCustomAttribute<UIPathAttribute>()?.Path ?? type.Name, parent, data);

    /// <summary>A panel that is open stays as it is. Answers null, and can be asked again, when the panel can't be had.</summary>
    public AbstractBasePanel? Show(string path, SceneObject parent, IUIParam? data = null) =>
        (Get(path) ?? RegisterPanel(path)) is { } panel && ShowPanel(panel, parent, data) ? panel : null;

    public void Close(string path) => Close(Get(path));

    public void Close(Type type) => Close(Get(type));

    public void Close(AbstractBasePanel? panel)
    {
        if (panel is not null && m_show_lst.Remove(panel))
            panel.Close();
    }

    /// <summary>Closes all panels, the newest first.</summary>
    public void Destroy()
    {
        while (m_show_lst.Count > 0)
            Close(m_show_lst[^1]);
    }

    /// <summary>An interface goes with its scene: the panels in it let go of their widgets, and load them anew when next shown.</summary>
    public void Leave(SceneObject root)
    {
        foreach (var panel in m_all_lst.FindAll(panel => panel.UIObj is { } item && (item.Missing() || item.IsBelow(root))))
            UnRegisterPanel(panel);
    }

    /// <summary>Closes a panel at once, and takes its widgets away.</summary>
    public void UnRegisterPanel(AbstractBasePanel panel)
    {
        m_show_lst.Remove(panel);
        panel.Destroy();
        panel.RunOperations();
    }

    public void Update()
    {
        WatchOrientation();
        for (var i = m_all_lst.Count - 1; i >= 0; i--)
        {
            try
            {
                m_all_lst[i].Update();
            }
            catch (Exception error)
            {
                MyLog.LogError(error);
            }
        }
    }

    bool ShowPanel(AbstractBasePanel panel, SceneObject parent, IUIParam? data)
    {
        if (m_show_lst.Contains(panel))
            return true;
        if (!panel.Show(parent, data))
            return false;

        m_show_lst.Add(panel);
        return true;
    }

    AbstractBasePanel? RegisterPanel(string path)
    {
        if (!m_all_path_type_dict.TryGetValue(path, out var type))
        {
            Log.Error($"No panel is marked with \"{path}\"");
            return null;
        }

        var panel = (AbstractBasePanel)Activator.CreateInstance(type)!;
        panel.Init(path);
        m_all_lst.Add(panel);
        return panel;
    }
}
