using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>What the player says of houses, boats and whatever else the scenery holds: a text for each model.</summary>
static class Curios
{
    const string Key = "txt_look_", Copy = "(Clone)";

    /// <summary>Roofs and masts stand above what one runs into, so something may be meant that begins so many metres below the pointer.</summary>
    static readonly float[] heights = [0, 1, 2, 3];

    /// <summary>Answers what is said; null when nothing of that kind lies under the pointer.</summary>
    /// <param name="ray">Through the pointer.</param>
    /// <param name="ground">Where it meets the ground.</param>
    public static string? Find(Ray ray, Vector3 ground)
    {
        foreach (var height in heights)
        {
            if (Physics.Current.Cast(new Ray(ray.Origin - Vector3.UnitY * height, ray.Direction), out var hit)
                && NameOf(hit.Object) is var (thing, text)
                && thing.GetAllBelow<MeshRenderer>().Exists(part => part.Bounds.IsBetween(ray.Origin, ground)))
                return text;
        }

        return null;
    }

    /// <summary>The thing of which a part was hit, with its text.</summary>
    static (SceneObject Thing, string Text)? NameOf(SceneObject? part)
    {
        for (; part is not null; part = part.Parent)
        {
            if (LocalData.Instance.StringTable.TryGetValue(Key + part.Name.Replace(Copy, "", StringComparison.Ordinal), out var text))
                return (part, text);
        }

        return null;
    }
}
