namespace Zell.UI;

/// <summary>The interface of the field and of the home.</summary>
public partial class FieldUIController
{
    [ThreadStatic] static HashSet<int>? showingPanels;

    /// <summary>The pictures of the small map's marks; null between scenes.</summary>
    [field: ThreadStatic] public static MiniMapIconSprireManager? miniIocnManager { get; private set; }

    /// <summary>The kinds of panels that are open, for which the guide waits.</summary>
    public static HashSet<int> ShowingPanels => showingPanels ??= [];
}
