/*
 * Takes a component from unloaded to shown, hidden and destroyed. Its object comes either from
 * PreInit, which takes one that exists, or from Load, which makes one from a template and passes
 * it to PreInit; Init has to follow, and ends in SetActive. SetActive sets the state and the
 * object, then calls Listen, which keeps the message listeners in step with OnShow and OnClose.
 * Children in m_ui_list are destroyed along with their parent.
 */
using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

public enum EUIComponentState
{
    Invalid,
    Loading,
    Show,
    Close,
}

/// <summary>A piece of a panel with marked fields of its own, which listens only while it is shown.</summary>
public abstract class AbstractUIComponent : IWidgetParser
{
    readonly List<AbstractUIComponent> m_ui_list = [];
    string loadPath = "";
    SceneObject? loadParent;
    bool isShow = true;
    bool isAddListener;

    /// <summary>The component has made its object itself.</summary>
    bool isCreate;

    /// <summary>Null until the template is loaded.</summary>
    public SceneObject? UIObj { get; private set; }

    public EUIComponentState CurrState { get; private set; }

    public AbstractBasePanel? Root { get; internal set; }

    /// <summary>
    /// Without a living object this answers the last wish that was stored.
    /// </summary>
    public bool IsActive => UIObj.Exists() ? UIObj.ActiveSelf : isShow;

    protected IUIParam? uiParam { get; private set; }

    /// <summary>The component's listeners by their codes.</summary>
    protected Dictionary<int, Delegate> msgDic { get; } = [];

    /// <summary>Shows or hides the component. One that isn't loaded yet is loaded to be shown.</summary>
    public void SetActive(bool active)
    {
        isShow = active;
        // There is nothing to switch yet, so the wish is only kept. Load passes it on to PreInit,
        // which sets Close, and Init then calls this method again to do the switching. After a
        // failed load the state stays Loading, and later calls end here.
        if (CurrState is EUIComponentState.Invalid or EUIComponentState.Loading)
        {
            if (active)
                Load();
            return;
        }

        CurrState = active ? EUIComponentState.Show : EUIComponentState.Close;
        UIObj.OrNull()?.SetActive(active);
        Listen(active);
    }

    public void Add(AbstractUIComponent child) => m_ui_list.Add(child);

    public void Remove(AbstractUIComponent child)
    {
        if (m_ui_list.Remove(child))
            child.Destroy();
    }

    public void Destroy()
    {
        // Has to come before OnDestroy, which clears msgDic: RemoveListener still needs the
        // entries. OnClose also runs while the children and the object are there.
        Listen(false);
        foreach (var child in m_ui_list)
            child.Destroy();
        m_ui_list.Clear();
        OnDestroy();
        // An object that was handed to PreInit stays with whoever made it.
        if (isCreate)
            UIObj.OrNull()?.Destroy();
    }

    internal void SetRoot(AbstractBasePanel? panel) => Root = panel;

    internal void SetLoadParam(string path, SceneObject parent, IUIParam? param, bool active)
    {
        loadPath = path;
        loadParent = parent;
        uiParam = param;
        isShow = active;
    }

    internal void Load()
    {
        if (CurrState != EUIComponentState.Invalid)
            return;

        CurrState = EUIComponentState.Loading;
        if (UIUtiliy.Open(loadPath, loadParent) is not { } item)
        {
            MyLog.LogError($"UI加载失败  path : {loadPath}");
            return;
        }

        isCreate = true;
        PreInit(item, uiParam, isShow);
        Init();
    }

    /// <summary>Takes an object, and binds the marked fields to it.</summary>
    internal void PreInit(SceneObject go, IUIParam? param, bool active)
    {
        UIObj = go;
        uiParam = param;
        isShow = active;
        CurrState = EUIComponentState.Close;
        Utility.UI.InitUIWidgets(this, go);
    }

    internal void Init()
    {
        // OnInit may call SetActive and so change isShow; the copy keeps what the caller asked
        // for.
        var active = isShow;
        OnInit();
        OnInitListener();
        SetActive(active);
    }

    protected internal virtual void OnUpdate()
    {
    }

    /// <summary>Runs when the fields are bound.</summary>
    protected abstract void OnInit();

    protected virtual void OnInitListener() => msgDic.Clear();

    protected abstract void OnShow();

    protected abstract void OnClose();

    protected virtual void OnDestroy() => msgDic.Clear();

    void Listen(bool listens)
    {
        if (listens == isAddListener)
            return;

        // Set before the calls below, so that an OnShow which calls SetActive(true) again isn't
        // entered twice.
        isAddListener = listens;
        if (listens)
        {
            Messenger.AddListener(msgDic);
            OnShow();
        }
        else
        {
            OnClose();
            Messenger.RemoveListener(msgDic);
        }
    }
}
