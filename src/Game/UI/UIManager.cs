namespace Zell.UI;

/// <summary>Holds the panels that are opened by the path of their template.</summary>
public sealed partial class UIManager
{
    [ThreadStatic] static UIManager? instance;

    public static UIManager Instance => instance ??= new UIManager();

    public void Update()
    {
    }
}
