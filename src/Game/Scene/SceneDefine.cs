/*
 * Holds the parent nodes for units, which InitScene builds in the current scene, and the event
 * that tells of a finished scene load. All of this state is per thread: a thread sees only the
 * nodes that its own InitScene made, and RaiseSwitchComplete reaches only handlers that were added
 * on the thread that calls it.
 */
using Engine;

namespace Zell.Scene;

/// <summary>The nodes of the current scene under which units stand.</summary>
public static class SceneDefine
{
    const string Container = "UnitContainer";

    /// <summary>
    /// Null until this thread adds a handler, and raising it then does nothing.
    /// </summary>
    [ThreadStatic] static Action? switchComplete;

    /// <summary>Raised after every finished load of a scene.</summary>
    public static event Action OnSwitchComplete
    {
        add => switchComplete += value;
        remove => switchComplete -= value;
    }

    [field: ThreadStatic] public static Transform? UnitContainer { get; private set; }

    [field: ThreadStatic] public static Transform? NpcNode { get; private set; }

    [field: ThreadStatic] public static Transform? PetNode { get; private set; }

    [field: ThreadStatic] public static Transform? MonsterNode { get; private set; }

    [field: ThreadStatic] public static Transform? NetPawnNode { get; private set; }

    [field: ThreadStatic] public static Transform? ResNode { get; private set; }

    [field: ThreadStatic] public static Transform? HeroNode { get; private set; }

    [field: ThreadStatic] public static Transform? HomeNode { get; private set; }

    [field: ThreadStatic] public static Transform? SkillEffectNode { get; private set; }

    /// <summary>Makes the nodes, unless the scene has them.</summary>
    public static void InitScene()
    {
        SkillEffectNode = new SceneObject(nameof(SkillEffectNode)).Transform;
        // The container's name stands for the whole group, because the nodes below are made
        // together with it.
        if (World.Current.Scenes.Current.Find(Container) is not null)
            return;

        // Has to come before the calls of Make, which hang their nodes under it.
        UnitContainer = new SceneObject(Container).Transform;
        NpcNode = Make(nameof(NpcNode));
        PetNode = Make(nameof(PetNode));
        MonsterNode = Make(nameof(MonsterNode));
        NetPawnNode = Make(nameof(NetPawnNode));
        ResNode = Make(nameof(ResNode));
        HeroNode = Make(nameof(HeroNode));
        HomeNode = Make(nameof(HomeNode));
    }

    internal static void RaiseSwitchComplete() => switchComplete?.Invoke();

    static Transform Make(string name) => new SceneObject(name, UnitContainer!.Object).Transform;
}
