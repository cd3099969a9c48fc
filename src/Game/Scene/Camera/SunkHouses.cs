using System.Numerics;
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

    /// <summary>What a model calls its sails: they hang high, and nothing of them stays while they hide somebody.</summary>
    const string Sails = "Sails";

    /// <summary>Seconds for which a house stays low when somebody steps out for a moment.</summary>
    const double StayTime = 0.4;

    /// <summary>A house is cut along a slope so much flatter than the look over it that its front stays.</summary>
    const float Slope = 0.55f;

    readonly LowMeshes lowMeshes = new();
    readonly List<House> sunk = [];

    /// <summary>
    /// Whether a thing sinks for somebody. Crowns and reeds open instead, and so does what stands on legs, props or a post: a stump of it would look
    /// broken. A wall that holds up the ground on which he stands stays.
    /// </summary>
    public bool Takes(MeshRenderer renderer, Vector3 feet)
    {
        if (renderer.Object.Name == Sails)
            return true;

        var bounds = renderer.Bounds;
        var size = bounds.Size;
        return MathF.Min(size.Y, bounds.Max.Y - feet.Y) > LeastHeight && MathF.Min(size.X, size.Z) > LeastWidth
            ? !renderer.Mesh!.Sways && lowMeshes.HasWalls(renderer.Mesh, Sinking.LowHeight)
            : WallOf(renderer) is not null;
    }

    /// <summary>Lets a house sink, or stay as low as it is. Its front stays only before those who stand behind it, not for who is in it.</summary>
    public void Sink(MeshRenderer renderer, Vector3 feet)
    {
        // Close to the back wall of a house that stands a little askew he is still behind it.
        const float Askew = 0.7f;
        var keepsFront = LooksNorth && feet.Z > renderer.Bounds.Max.Z - Askew;
        var house = sunk.Find(house => house.Sinking.Holds(renderer));
        if (house is not null && (keepsFront || house.Sinking.IsLevel))
        {
            house.LastHiding = Time.Now;
            return;
        }

        // A wall that the player only tries out, or that has just fallen, is in no row.
        var wall = WallOf(renderer);
        var parts = wall is null ? FindParts(renderer) : FindRow(wall);
        if (parts.Length == 0)
            return;

        var sinking = new Sinking(parts, lowMeshes, slope: keepsFront && wall is null ? Slope : 0);
        if (house is not null)
        {
            sunk.Remove(house);
            sinking.GoOnFrom(house.Sinking);
        }

        sunk.Add(new House(sinking) { LastHiding = Time.Now });
    }

    /// <summary>Lets a house stay low if it is.</summary>
    public void Keep(MeshRenderer renderer)
    {
        foreach (var house in sunk)
        {
            if (house.Sinking.Holds(renderer))
                house.LastHiding = Time.Now;
        }
    }

    public void Move()
    {
        for (var i = sunk.Count - 1; i >= 0; i--)
        {
            var house = sunk[i];

            // Looking for walls and sawing them off are work enough for a frame each.
            if (house.Frame == Time.Frame)
                continue;

            house.Sinking.IsLow = Time.Now - house.LastHiding < StayTime;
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

    static bool LooksNorth => Camera.Main is { Transform.Forward: var ahead } && ahead.Z > 0 && MathF.Abs(ahead.X) < ahead.Z * 0.2f;

    static HomeUnitInfra? WallOf(MeshRenderer renderer) => renderer.Object.GetAbove<HomeUnitInfra>() is { IsWall: true } wall ? wall : null;

    /// <summary>The walls of a home that stand in a row with one of them.</summary>
    static MeshRenderer[] FindRow(HomeUnitInfra wall)
    {
        var walls = HomeSceneContainer.NetBuildings.Values.Select(static building => SceneUnitContainer.GetUnit<HomeUnitInfra>(building.UnitSrl));
        return [.. walls.Where(other => other is { IsWall: true } && other.IsInRowWith(wall))
            .SelectMany(static other => other!.Object.GetAllBelow<MeshRenderer>())];
    }

    /// <summary>The house, the view through its gate, and all that rests on it.</summary>
    static MeshRenderer[] FindParts(MeshRenderer house)
    {
        var bounds = house.Bounds;
        var low = Sinking.GroundUnder(house) + Sinking.LowHeight;
        return [house, .. World.Current.Get<RenderList>().Renderers.OfType<MeshRenderer>()
            .Where(other => other != house && (IsViewThrough(other, house) || (Foreground.IsScenery(other) && RestsOn(other.Bounds, bounds, low))))];
    }

    static bool IsViewThrough(MeshRenderer other, MeshRenderer house) =>
        other.Object.Get<PortalCam>() is not null && other.Object.Parent == house.Object;

    static bool RestsOn(Bounds thing, Bounds house, float height) =>
        thing.Min.Y > height && thing.Min.Y < house.Max.Y + 0.2f
        && MathF.Abs(thing.Center.X - house.Center.X) < house.Extents.X && MathF.Abs(thing.Center.Z - house.Center.Z) < house.Extents.Z;

    sealed class House(Sinking sinking)
    {
        public Sinking Sinking { get; } = sinking;

        /// <summary>In which it was found in the way.</summary>
        public int Frame { get; } = Time.Frame;

        public double LastHiding { get; set; }
    }
}
