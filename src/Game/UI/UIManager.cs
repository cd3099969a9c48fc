using Engine;

namespace Zell.UI;

/// <summary>Holds the panels that are opened by the path of their template.</summary>
public sealed partial class UIManager
{
    [ThreadStatic] static UIManager? instance;

    public static UIManager Instance => instance ??= new UIManager();

    /// <summary>The interface root of the scene.</summary>
    public SceneObject? Root { get; private set; }

    public Camera? UICamera { get; private set; }

    /// <summary>The screen has a notch.</summary>
    public bool IsLiuHai { get; set; }

    public void SetRoot(SceneObject root)
    {
        Root = root;
        UICamera = root.GetBelow<Camera>();
    }

    public void Update()
    {
    }
}
