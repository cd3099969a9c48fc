using System.Numerics;
using Engine;
using Zell.Character;

namespace Zell.Scene;

/// <summary>A thing that a vehicle runs over. It lies then, and is in nobody's way. People walk through one whose collider is a trigger.</summary>
[Element("Frail")]
public sealed class Frail : Component, ITriggerListener
{
    /// <summary>Seconds and metres of the fall, and by how many degrees a thing leans and lies askew after it.</summary>
    const float Duration = 0.5f, Hop = 0.6f, Lying = 86, Askew = 18;

    /// <summary>What is wider, and lies low then, falls where it stands. The rest flies aside.</summary>
    const float Wide = 1.5f, Low = 1;

    /// <summary>Metres around a thing in which the ground is closed.</summary>
    const float Margin = 0.5f;

    [NotCopied] bool hasFallen;

    public void OnEntered(Collider other) => other.Object.Get<ChariotComponent>()?.RunOver(this);

    public void OnLeft(Collider other)
    {
    }

    /// <param name="way">Where to, as far as something small would fly.</param>
    /// <param name="aside">The way out of the vehicle's path, as long as that.</param>
    public void Fall(Vector3 way, Vector3 aside)
    {
        if (hasFallen || Object.GetBelow<BoxCollider>() is not { } box)
            return;

        var size = box.Size * Transform.LocalScale.X;
        var staysPut = MathF.Max(size.X, size.Z) > Wide && MathF.Min(size.X, size.Z) < Low;
        var start = Transform.Position;
        var ground = box.Bounds;
        hasFallen = true;
        box.Enabled = false;
        var loot = Object.GetAbove<FarmResUnit>();
        loot?.GiveWay();
        Open(new Bounds(ground.Center, ground.Extents + new Vector3(Margin)));
        var path = staysPut ? Vector3.Zero : FindRoom(start, way, aside, MathF.Max(size.X, size.Z));
        path = GeometryExtensions.OnGround(start + path) - start + Vector3.UnitY * MathF.Min(size.X, size.Z) / 2;
        PlaceSound.Play(PlaceSound.Topple, start);
        loot?.LieAt(start + path);
        Run(Topple(loot?.Transform ?? Transform, path, AxisFor(way, size), MathF.CopySign(Askew, aside.X)));
    }

    /// <summary>Streamed scenery stands up again elsewhere.</summary>
    protected override void OnShown()
    {
        if (hasFallen)
            Object.GetBelow<BoxCollider>()?.Enabled = true;
        hasFallen = false;
    }

    /// <summary>
    /// The first way that nothing else bars, with as much room at its end: ahead and aside, or else to the other side, or straight aside.
    /// </summary>
    static Vector3 FindRoom(Vector3 start, Vector3 way, Vector3 aside, float room)
    {
        foreach (var path in (ReadOnlySpan<Vector3>)[way + aside, way - aside, aside, -aside])
        {
            if (GeometryExtensions.CanMoveAmount(path + path.Normalized() * room, start, 0))
                return path;
        }

        var rest = way + aside;
        GeometryExtensions.FixupMoveAmount(ref rest, start, 0);
        return rest;
    }

    static IEnumerator<IWaitable?> Topple(Transform thing, Vector3 path, Vector3 axis, float askew)
    {
        var start = thing.Position;
        var turn = thing.Rotation;
        for (var part = 0f; part < 1;)
        {
            yield return null;
            part = MathF.Min(part + Time.Delta / Duration, 1);
            thing.Rotation = Rotation.Yaw(askew * part) * Quaternion.CreateFromAxisAngle(axis, Lying * part * Rotation.ToRadians) * turn;
            thing.Position = start + path * part + Vector3.UnitY * (Hop * 4 * part * (1 - part));
        }
    }

    /// <summary>What is longer than wide falls on its side.</summary>
    Vector3 AxisFor(Vector3 way, Vector3 size)
    {
        const float Long = 1.3f;
        var across = Vector3.Cross(Vector3.UnitY, way).Normalized();
        if (MathF.Max(size.X, size.Z) < Long * MathF.Min(size.X, size.Z))
            return across;

        var along = size.X > size.Z ? Transform.Right : Transform.Forward;
        return Vector3.Dot(along, across) < 0 ? -along : along;
    }

    /// <summary>Opens the ground on which nothing else of the kind still stands.</summary>
    static void Open(Bounds ground)
    {
        List<GridCell> cells = [];
        List<Collider> others = [];
        Grids.Current.GetGrid(ground.Center)?.GetCells(ground, cells);
        foreach (var cell in cells.Where(static cell => cell.IsFrail))
        {
            Physics.Current.FindTouching(new Bounds(cell.Position, new Vector3(Margin / 2, 1, Margin / 2)), others);
            if (!others.Exists(static other => other.Object.GetAbove<Frail>() is not null))
                cell.Clear();
        }
    }
}
