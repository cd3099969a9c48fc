using System.Reflection;

namespace Engine;

/// <summary>What the life cycle needs to know of a component class: its order and which steps it has.</summary>
sealed class ComponentKind
{
    public ComponentKind(Type type)
    {
        Order = type.GetCustomAttribute<StepOrderAttribute>()?.Order ?? 0;
        HasFrame = Overrides(type, "OnFrame");
        HasLateFrame = Overrides(type, "OnLateFrame");
        HasFixedFrame = Overrides(type, "OnFixedFrame");
        HasStart = Overrides(type, "OnStarted");
    }

    public int Order { get; }

    public bool HasStart { get; }

    public bool HasFrame { get; }

    public bool HasLateFrame { get; }

    public bool HasFixedFrame { get; }

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType != typeof(Component);
}
