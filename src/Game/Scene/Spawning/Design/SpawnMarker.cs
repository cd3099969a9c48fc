using System.Numerics;
using Engine;
using Zell.Utils;
using static System.FormattableString;

namespace Zell.Scene;

/// <summary>Something that designers put into a map's scene to say who comes in where.</summary>
public abstract class SpawnMarker : Component
{
    /// <summary>Degrees about the vertical axis, from 0 up to 360.</summary>
    public float FaceAngle => YawOf(Transform);

    public static string FormatPosNOri(Transform point) => Invariant($"{point.Position.X:f1}#{point.Position.Z:f1}#{YawOf(point):f1}");

    /// <summary>An object's name without what would break a line of an exported file.</summary>
    public static string NoteOf(SceneObject item) => item.Name.ReplaceLineEndings(" ").Replace(',', ' ').Replace('"', ' ');

    /// <summary>The place in whole numbers.</summary>
    public string FormatNetPos() => Invariant($"{(int)MathF.Floor(Transform.Position.X)}#{(int)MathF.Floor(Transform.Position.Z)}");

    public string FormatPosNOri() => FormatPosNOri(Transform);

    protected IEnumerable<T> Below<T>() where T : Component => Object.Children.Select(child => child.Get<T>()).OfType<T>();

    protected void HideChildren()
    {
        foreach (var child in Object.Children)
            child.SetActive(false);
    }

    protected void DestroyChildren()
    {
        while (Object.ChildCount > 0)
            Object[0].DestroyNow();
    }

    /// <summary>Puts so many numbered children in place of those there are.</summary>
    protected SceneObject[] RenewChildren(string name, int count)
    {
        DestroyChildren();
        return [.. Enumerable.Range(0, Math.Max(count, 0)).Select(index => AddChild($"{name}{index}"))];
    }

    /// <summary>A new child somewhere within a radius, facing outwards.</summary>
    protected SceneObject Scatter(int generatorId, float radius)
    {
        var random = World.Current.Random;
        var turn = Rotation.Yaw(random.Range(0f, 360f));
        var child = AddChild(Invariant($"{generatorId}"));
        child.Transform.LocalPosition = Vector3.Transform(Vector3.UnitZ, turn) * random.Range(0, radius);
        child.Transform.Rotation = turn;
        return child;
    }

    internal static float YawOf(Transform point) => (MathF.Round(Rotation.ToEuler(point.Rotation).Y, 1) + 360) % 360;

    SceneObject AddChild(string name)
    {
        var child = new SceneObject(name);
        Tools.LinkToParent(child, Object, true);
        return child;
    }
}
