using System.Numerics;
using CSV;
using Engine;

namespace Zell.Scene;

/// <summary>Knows how steps sound on each square metre of a map, and on the floors that were laid in a home.</summary>
[Element("Footsteps")]
public sealed class Footsteps : Component
{
    const int Stone = 2;
    const int Wood = 3;

    static readonly string[] Paths = ["Sound/stepgrass", "Sound/stepmud", "Sound/stepstone", "Sound/stepwood"];

    [NotCopied] SoundClip?[]? clips;

    /// <summary>Null in a scene without ground.</summary>
    [field: ThreadStatic] public static Footsteps? Current { get; private set; }

    /// <summary>The squares in one row.</summary>
    public int Width { get; set; } = 1;

    /// <summary>A digit for each square, row by row from the object's place: grass, mud, stone or wood.</summary>
    public string Squares { get; set; } = "0";

    /// <summary>Steps as they sound at a place. Any other clip stays what it is.</summary>
    public SoundClip Fit(SoundClip clip, Vector3 place)
    {
        clips ??= Array.ConvertAll(Paths, static path => World.Current.Get<AssetLibrary>().Find<SoundClip>(path));
        foreach (var steps in clips)
        {
            if (steps?.Name == clip.Name)
                return clips[FloorAt(place) ?? GroundAt(place)] ?? clip;
        }

        return clip;
    }

    protected override void OnShown() => Current = this;

    protected override void OnHidden()
    {
        if (Current == this)
            Current = null;
    }

    static int? FloorAt(Vector3 place) =>
        HomeSceneContainer.Ground is { } ground && ground.GetCell(place, out var isOutside) is { FloorSrl: > 0 } cell && !isOutside
            && HomeSceneContainer.NetBuildings.TryGetValue(cell.FloorSrl, out var floor)
            ? floor.BuildID == KnownIds.HomeBuildModel.BoardFloor ? Wood : Stone
            : null;

    int GroundAt(Vector3 place)
    {
        var offset = place - Transform.Position;
        return Squares[Math.Clamp((int)offset.Z, 0, Squares.Length / Width - 1) * Width + Math.Clamp((int)offset.X, 0, Width - 1)] - '0';
    }
}
