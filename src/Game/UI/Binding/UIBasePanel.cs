/*
 * Makes components and hands them to the panel through Add. CreateUI1 goes through TryCreateUI to
 * CreateUI and binds an object that exists, while CreateUI2 loads a template at once, even for a
 * component that starts hidden.
 */
using Engine;

namespace Zell.UI;

/// <summary>A panel that makes its own components.</summary>
public abstract class UIBasePanel : AbstractBasePanel
{
    /// <summary>A component on an object of the panel.</summary>
    protected T CreateUI1<T>(SceneObject go, IUIParam? param = null, bool active = true) where T : AbstractUIComponent, new() =>
        (T)TryCreateUI(typeof(T), go, param, active)!;

    /// <summary>
    /// Null means that the type isn't a component. CreateUI1 can't ask for such a type, as its
    /// constraints demand a concrete subclass.
    /// </summary>
    protected override AbstractUIComponent? TryCreateUI(Type type, SceneObject go, IUIParam? param, bool active) =>
        type.IsSubclassOf(typeof(AbstractUIComponent)) ? CreateUI(type, go, param, active) : null;

    protected virtual AbstractUIComponent CreateUI(Type type, SceneObject go, IUIParam? param, bool active)
    {
        // The type needs a public constructor without parameters, or this throws.
        var component = (AbstractUIComponent)Activator.CreateInstance(type)!;
        // Set before Init, so that OnInit can already use Root.
        component.SetRoot(this);
        component.PreInit(go, param, active);
        component.Init();
        Add(component);
        return component;
    }

    /// <summary>A component from a template of its own.</summary>
    protected T CreateUI2<T>(string path, SceneObject parent, IUIParam? param = null, bool active = true)
        where T : AbstractUIComponent, new()
    {
        var component = new T { Root = this };
        component.SetLoadParam(path, parent, param, active);
        component.Load();
        Add(component);
        return component;
    }
}
