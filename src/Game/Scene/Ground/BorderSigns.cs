using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Shows on the ground where the border of a map begins, at which one leaves it. The signs grow as the player comes near.</summary>
/// <param name="cells">How many ground cells wide the border is, less one.</param>
sealed class BorderSigns(int cells)
{
    /// <summary>Metres from which a sign is seen.</summary>
    const float Sight = 9;

    /// <summary>Metres from one sign to the next.</summary>
    const float Step = 1.6f;

    /// <summary>Metres before a sign that must be open: nobody leaves where a fence stands in his way.</summary>
    const float Approach = 2.4f;

    /// <summary>Metres within the border: whoever stands on a sign is leaving already.</summary>
    const float Beyond = 1.3f;

    /// <summary>Half the width of a sign.</summary>
    const float Half = 0.35f;

    /// <summary>Metres around the middle of a sign in which it is meant.</summary>
    const float Near = 0.6f;

    /// <summary>Keeps a sign above the edges between two slopes.</summary>
    const float Lift = 0.09f;

    readonly Lazy<Template?> pattern = new(static () => BuiltIn.Load<Template>(PathDef.GroundBorder));
    readonly List<SceneObject> signs = [];
    int shown;

    public bool AreSeen => shown > 0;

    public void Follow(Vector3 player)
    {
        var (low, high) = GroundAttrs.WithinBorder(cells);
        shown = 0;
        if (low != high)
        {
            ShowRow(player, new Vector2(player.X, low.Y), Vector2.UnitX, low.X, high.X, 180);
            ShowRow(player, new Vector2(player.X, high.Y), Vector2.UnitX, low.X, high.X, 0);
            ShowRow(player, new Vector2(low.X, player.Z), Vector2.UnitY, low.Y, high.Y, -90);
            ShowRow(player, new Vector2(high.X, player.Z), Vector2.UnitY, low.Y, high.Y, 90);
        }

        for (var i = shown; i < signs.Count; i++)
            signs[i].OrNull()?.SetActive(false);
    }

    /// <summary>The sign that lies under the pointer; null for none.</summary>
    public Vector3? FindAt(Ray ray)
    {
        for (var i = 0; i < shown; i++)
        {
            if (signs[i].OrNull()?.Transform.Position is { } place
                && ray.At((place.Y - ray.Origin.Y) / ray.Direction.Y).HorizonDistance(place) < Near)
                return place;
        }

        return null;
    }

    /// <summary>
    /// Where one leaves the map for a place beyond its border; null where fences stand or water lies. Whoever is still far off sees no sign there.
    /// </summary>
    /// <param name="place">The place.</param>
    /// <param name="aside">Metres along the border, from where it is nearest to the place, within which the way may lead out.</param>
    /// <param name="from">Where he stands.</param>
    public Vector3? FindWayTo(Vector3 place, float aside, Vector3 from)
    {
        var (low, high) = GroundAttrs.WithinBorder(cells);
        var goal = Vector2.Clamp(new Vector2(place.X, place.Z), low, high);
        return AllPlaces(low, high, goal).Select(sign => (sign.Place, sign.Way, Distance: Vector2.Distance(sign.Place, goal)))
            .Where(sign => sign.Distance <= aside)
            .OrderBy(static sign => sign.Distance)
            .Select(sign => FindOpen(sign.Place, place.Y, sign.Way))
            .FirstOrDefault(open => open is { } ground && FarmResUtil.CanWalk(from, ground));
    }

    /// <summary>One of them is the place itself that is nearest to where somebody wants to go.</summary>
    static IEnumerable<(Vector2 Place, Vector3 Way)> AllPlaces(Vector2 low, Vector2 high, Vector2 nearest)
    {
        for (var x = low.X + (nearest.X - low.X) % Step; x <= high.X; x += Step)
        {
            yield return (new(x, low.Y), -Vector3.UnitZ);
            yield return (new(x, high.Y), Vector3.UnitZ);
        }

        for (var z = low.Y + (nearest.Y - low.Y) % Step; z <= high.Y; z += Step)
        {
            yield return (new(low.X, z), -Vector3.UnitX);
            yield return (new(high.X, z), Vector3.UnitX);
        }
    }

    /// <summary>The ground of a sign at a place of the border; null where something keeps people from it.</summary>
    static Vector3? FindOpen(Vector2 border, float height, Vector3 way)
    {
        var outwards = way * Approach;
        var ground = GeometryExtensions.OnGround(new Vector3(border.X, height, border.Y) + way * Beyond);
        return GeometryExtensions.IsWalkable(ground) && GeometryExtensions.CanMoveAmount(outwards, ground - outwards, 0) ? ground : null;
    }

    public void Clear()
    {
        foreach (var sign in signs)
            sign.OrNull()?.Destroy();
        signs.Clear();
    }

    /// <summary>The signs of one side stay where they are, however the player walks along it.</summary>
    /// <param name="player">Where the player stands.</param>
    /// <param name="nearest">The place of this side that is nearest to him.</param>
    /// <param name="along">The way along the side.</param>
    /// <param name="from">Where on that way the side begins.</param>
    /// <param name="to">Where it ends.</param>
    /// <param name="turn">Degrees to which the way out turns.</param>
    void ShowRow(Vector3 player, Vector2 nearest, Vector2 along, float from, float to, float turn)
    {
        var apart = Vector2.Distance(nearest, new Vector2(player.X, player.Z));
        if (apart >= Sight)
            return;

        var here = Vector2.Dot(nearest, along);
        var half = MathF.Sqrt(Sight * Sight - apart * apart);
        var way = Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(turn));
        for (var i = (int)MathF.Ceiling((here - half) / Step); i * Step < here + half; i++)
        {
            var place = nearest + along * (i * Step - here);
            if (i * Step <= from || i * Step >= to)
                continue;

            if (FindOpen(place, player.Y, way) is { } ground)
                Show(ground, turn, MathF.Min(1, 2 - 2 * ground.HorizonDistance(player) / Sight));
        }
    }

    /// <summary>How the ground leans, so that nothing of a sign sinks into it.</summary>
    static Quaternion SlopeAt(Vector3 place)
    {
        return Rotation.Between(Vector3.UnitY, new Vector3(-Rise(Vector3.UnitX * Half), 2 * Half, -Rise(Vector3.UnitZ * Half)).Normalized());

        float Rise(Vector3 step) => GeometryExtensions.GetGroundHeight(place + step) - GeometryExtensions.GetGroundHeight(place - step);
    }

    void Show(Vector3 place, float turn, float size)
    {
        if (shown == signs.Count || signs[shown].Missing())
        {
            if (pattern.Value?.Instantiate() is not { } made)
                return;

            if (shown == signs.Count)
                signs.Add(made);
            else
                signs[shown] = made;
        }

        var sign = signs[shown++];
        sign.SetActive(true);
        sign.Transform.Position = place with { Y = place.Y + Lift };
        sign.Transform.LocalRotation = SlopeAt(place) * Rotation.Yaw(turn);
        sign.Transform.LocalScale = new Vector3(size);
    }
}
