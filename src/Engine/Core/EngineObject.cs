using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>What can be named, told apart and destroyed: scene objects, components and assets.</summary>
public abstract class EngineObject
{
    [NotCopied] int id;

    public virtual string Name { get; set; } = "";

    /// <summary>A number that no other object of the run has.</summary>
    public int Id => id != 0 ? id : id = World.Current.NextId();

    public bool IsDestroyed { get; private protected set; }

    public override string ToString() => $"{Name} ({GetType().Name})";
}

public static class Existence
{
    /// <summary>True for null and for what was destroyed: the one test for "is it still there".</summary>
    public static bool Missing([NotNullWhen(false)] this EngineObject? thing) => thing is null || thing.IsDestroyed;

    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };

    /// <summary>The thing itself, or null when it was destroyed, for use with the null operators.</summary>
    public static T? OrNull<T>(this T? thing) where T : EngineObject => thing is { IsDestroyed: false } ? thing : null;
}
