using Engine;
using Zell.Character;

namespace Zell.Scene;

/// <summary>
/// Houses and what is as large and solid sink to their lowest courses while they hide somebody, with all that rests on them. One sees the ground
/// behind them then, and not only who stands there: through a hole in a roof he would seem to stand on the tiles.
/// </summary>
sealed class SunkHouses
{
    /// <summary>Metres: whatever is lower or narrower hides nobody for long.</summary>
    const float LeastHeight = 2.3f, LeastWidth = 1.4f;

    /// <summary>Seconds for which a house stays low when somebody steps out for a moment, and in a fight, where many step in and out.</summary>
    const double StayTime = 2, FightTime = 6;

    readonly LowMeshes lowMeshes = new();
    readonly List<House> sunk = [];

    /// <summary>
    /// Whether a thing sinks. Crowns and reeds open instead, and so does what stands on legs, props or a post: a stump of it would look broken.
    /// </summary>
    public bool Takes(MeshRenderer renderer)
    {
        var size = renderer.Bounds.Size;
        return size.Y > LeastHeight && MathF.Min(size.X, size.Z) > LeastWidth
            ? !renderer.Mesh!.Sways && lowMeshes.HasWalls(renderer.Mesh, Sinking.LowHeight)
            : WallOf(renderer) is not null;
    }

    /// <summary>Lets a house sink, or stay as low as it is.</summary>
    public void Sink(MeshRenderer renderer)
    {
        foreach (var house in sunk)
        {
            if (!house.Sinking.Holds(renderer))
                continue;

            house.LastHiding = Time.Now;
            return;
        }

        var parts = WallOf(renderer) is { } wall ? FindRow(wall) : FindParts(renderer);
        sunk.Add(new House(new Sinking(parts, lowMeshes)) { LastHiding = Time.Now });
    }

    public void Move()
    {
        var stay = Danger.Current.IsNear ? FightTime : StayTime;
        for (var i = sunk.Count - 1; i >= 0; i--)
        {
            var house = sunk[i];
            house.Sinking.IsLow = Time.Now - house.LastHiding < stay;
            house.Sinking.Move();
            if (house.Sinking.IsWhole)
                sunk.RemoveAt(i);
        }
    }

    /// <summary>Lets everything stand whole again at once.</summary>
    public void Clear()
    {
        foreach (var house in sunk)
            house.Sinking.End();
        sunk.Clear();
        lowMeshes.Clear();
    }

    static HomeUnitInfra? WallOf(MeshRenderer renderer) => renderer.Object.GetAbove<HomeUnitInfra>() is { IsWall: true } wall ? wall : null;

    /// <summary>The walls of a home that stand in a row with one of them.</summary>
    static MeshRenderer[] FindRow(HomeUnitInfra wall)
    {
        var walls = HomeSceneContainer.NetBuildings.Values.Select(static building => SceneUnitContainer.GetUnit<HomeUnitInfra>(building.UnitSrl));
        return [.. walls.Where(other => other is { IsWall: true } && other.IsInRowWith(wall))
            .SelectMany(static other => other!.Object.GetAllBelow<MeshRenderer>())];
    }

    /// <summary>The house and all that rests on it.</summary>
    static MeshRenderer[] FindParts(MeshRenderer house)
    {
        var bounds = house.Bounds;
        var low = Sinking.GroundUnder(house) + Sinking.LowHeight;
        return [house, .. World.Current.Get<RenderList>().Renderers.OfType<MeshRenderer>()
            .Where(other => other != house && Foreground.IsScenery(other) && RestsOn(other.Bounds, bounds, low))];
    }

    static bool RestsOn(Bounds thing, Bounds house, float height) =>
        thing.Min.Y > height && thing.Min.Y < house.Max.Y + 0.2f
        && MathF.Abs(thing.Center.X - house.Center.X) < house.Extents.X && MathF.Abs(thing.Center.Z - house.Center.Z) < house.Extents.Z;

    sealed class House(Sinking sinking)
    {
        public Sinking Sinking { get; } = sinking;

        public double LastHiding { get; set; }
    }
}
