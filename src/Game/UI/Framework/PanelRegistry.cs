using System.Reflection;
using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Knows which panels messages open. Features announce theirs, so that the game needn't know them.</summary>
public sealed class PanelRegistry
{
    readonly Dictionary<(Type Root, UIMsg.MsgCode Code), Action<NUIController, UIMsg>> openers = [];

    public static PanelRegistry Current => World.Current.Get<PanelRegistry>();

    /// <summary>Makes the store on a tab and a tab within it.</summary>
    public Func<SceneObject, int, int, IFullScreenPanel>? Store { get; set; }

    /// <summary>Opens what is known about a map; null when nothing is.</summary>
    public Func<SceneObject, int, IApplicationQuitPanel?>? MapInfo { get; set; }

    /// <summary>Lets every feature of an assembly announce itself.</summary>
    public void Load(Assembly assembly)
    {
        UIManager.Instance.InitUI(assembly);
        foreach (var type in assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(IPanelFeature)) && type.IsClass))
            ((IPanelFeature)Activator.CreateInstance(type)!).Announce(this);
    }

    /// <summary>Says what a root of a kind does when a message comes that it doesn't handle itself.</summary>
    public void On<TRoot>(UIMsg.MsgCode code, Action<TRoot, UIMsg> open) where TRoot : NUIController =>
        openers.Add((typeof(TRoot), code), (root, msg) => open((TRoot)root, msg));

    /// <summary>Opens what was announced for a root or for one of the classes that it comes from.</summary>
    internal void Open(NUIController root, UIMsg msg)
    {
        for (var type = root.GetType(); type != typeof(Component); type = type.BaseType!)
        {
            if (openers.TryGetValue((type, msg.Code), out var open))
                open(root, msg);
        }
    }
}
