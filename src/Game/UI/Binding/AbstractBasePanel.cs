using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>What a panel is opened with.</summary>
public interface IUIParam;

public enum EPanelState
{
    Invalid,
    Loading,
    Show,
    Close,
}

/// <summary>
/// A panel of the <see cref="UIManager"/>: its marked fields are bound to its template, and it listens only while it is shown. Loading,
/// showing, closing and destroying wait in a queue, so that a handler can ask for them in the middle of anything.
/// </summary>
public abstract partial class AbstractBasePanel : IWidgetParser
{
    readonly Queue<AbstractPanelOperate> m_queue = [];
    readonly List<AbstractUIComponent> m_ui_list = [];

    /// <summary>The components that were shown at the last closing, and come back with the panel.</summary>
    readonly List<AbstractUIComponent> m_active_list = [];

    public string Path { get; private set; } = "";

    /// <summary>Null until the template is loaded.</summary>
    public SceneObject? UIObj { get; private set; }

    public EPanelState EState { get; private set; }

    protected IUIParam? uiParam { get; private set; }

    /// <summary>The panel's listeners by their codes.</summary>
    protected Dictionary<int, Delegate> msgDic { get; } = [];

    public void Add(AbstractUIComponent component)
    {
        if (m_ui_list.Contains(component))
            return;

        m_ui_list.Add(component);
        component.SetActive(component.IsActive);
    }

    public void Remove(AbstractUIComponent component)
    {
        if (!m_ui_list.Remove(component))
            return;

        m_active_list.Remove(component);
        component.SetActive(false);
        component.Destroy();
    }

    internal void Init(string path) => Path = path;

    /// <summary>Answers false when there is no such template.</summary>
    internal bool Show(SceneObject parent, IUIParam? data)
    {
        if (EState == EPanelState.Invalid && !Load(parent))
            return false;

        uiParam = data;
        Push<ShowOperate>();
        return true;
    }

    internal void Close() => Push<CloseOperate>();

    internal void Destroy()
    {
        Push<CloseOperate>();
        Push<DestroyOperate>();
    }

    internal void Update()
    {
        RunOperations();
        if (EState != EPanelState.Show)
            return;

        OnUpdate();
        for (var i = 0; i < m_ui_list.Count; i++)
        {
            if (m_ui_list[i].IsActive)
                m_ui_list[i].OnUpdate();
        }
    }

    /// <summary>One that fails is logged, and holds up no other.</summary>
    internal void RunOperations()
    {
        while (m_queue.TryDequeue(out var operation))
        {
            try
            {
                operation.Start(this);
            }
            catch (Exception error)
            {
                MyLog.LogError(error);
            }
        }
    }

    /// <summary>A component of a class on an object of the panel; null for a class that is no component.</summary>
    protected abstract AbstractUIComponent? TryCreateUI(Type type, SceneObject go, IUIParam? param, bool active);

    /// <summary>Runs when the fields are bound.</summary>
    protected virtual void OnInit()
    {
    }

    protected virtual void OnInitListener() => msgDic.Clear();

    protected abstract void OnShow();

    protected virtual void OnUpdate()
    {
    }

    protected abstract void OnClose();

    protected virtual void OnDestroy() => msgDic.Clear();

    void Push<T>() where T : AbstractPanelOperate, new() => m_queue.Enqueue(new T());

    void OnAddListener() => Messenger.AddListener(msgDic);

    void OnRemoveListener() => Messenger.RemoveListener(msgDic);

    bool Load(SceneObject parent)
    {
        UIObj = UIUtiliy.Open(Path, parent);
        if (UIObj is null)
        {
            MyLog.LogError($"UI加载失败  path : {Path}");
            return false;
        }

        EState = EPanelState.Loading;
        UIObj.SetActive(false);
        Push<LoadOperate>();
        return true;
    }

    void PreShow()
    {
        Utility.UI.InitUIWidgets(this, UIObj!);
        OnInit();
        OnInitListener();
        m_active_list.AddRange(m_ui_list.Where(component => component.IsActive));
    }

    void InnerShow()
    {
        if (EState is EPanelState.Show or EPanelState.Invalid)
            return;

        EState = EPanelState.Show;
        foreach (var component in m_active_list)
            component.SetActive(true);
        OnAddListener();
        OnShow();
        UIObj!.SetActive(true);
    }

    void InnerHide()
    {
        if (EState != EPanelState.Show)
            return;

        EState = EPanelState.Close;
        OnRemoveListener();
        m_active_list.Clear();
        m_active_list.AddRange(m_ui_list.Where(component => component.IsActive));
        UIObj.OrNull()?.SetActive(false);
        foreach (var component in m_active_list)
            component.SetActive(false);
        OnClose();
    }

    void InnerDestroy()
    {
        if (EState == EPanelState.Invalid)
            return;

        EState = EPanelState.Invalid;
        foreach (var component in m_ui_list)
            component.Destroy();
        m_ui_list.Clear();
        m_active_list.Clear();
        UIObj.OrNull()?.Destroy();
        UIObj = null;
        OnDestroy();
    }
}
