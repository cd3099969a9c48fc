using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>A door that blocks the way until the player opens it, and with it the rooms behind.</summary>
[Element("MapSubRoomDoor")]
public sealed class MapSubRoomDoor : Component
{
    const float OpenAngle = 90;
    const float SwingSeconds = 1;

    /// <summary>Metres from the leaf within which a body would stand in it.</summary>
    const float BodyRoom = 0.5f;

    [NotCopied] readonly List<GridCell> mCoveredCells = [];
    [NotCopied] readonly List<GridCell> mHotCells = [];
    double mfOpenPlayStartTime = double.MaxValue;
    Vector3 mDoorDefaultEuler;
    Vector3 mOpenedEuler;

    public enum DoorRotAxis
    {
        X = 0,
        Y = 1,
        Z = 2,
    }

    /// <summary>The number by which the server knows the door.</summary>
    public int DoorId { get; set; }

    public DoorRotAxis rotAxis { get; set; }

    /// <summary>The leaf that swings.</summary>
    public Transform? Door { get; set; }

    public MapSubRoom? Room { get; set; }

    /// <summary>Further rooms that open with the door.</summary>
    public MapSubRoom[] EtcRoom { get; set; } = [];

    public bool Opened { get; private set; }

    public float DoorRadius { get; private set; }

    public Vector3 DoorCenter => Transform.Position;

    /// <summary>The ground cells on which the door is offered.</summary>
    [field: NotCopied] public List<int> DoorHotGroundIds { get; } = [];

    public void Open()
    {
        Opened = true;
        mfOpenPlayStartTime = Time.Now;
        foreach (var cell in mCoveredCells)
            cell.SetBlocked(false);
        mCoveredCells.Clear();
        FarmResUtil.UnRegisterMapSubRoomDoors(DoorId, DoorHotGroundIds);
    }

    /// <summary>The leaf hangs at its origin, and is as long as the door is wide.</summary>
    public bool IsInLeaf(Vector3 place) => Door.Exists() && Door.ToLocal(place) is var at
        && at.X > -BodyRoom && at.X < DoorRadius + BodyRoom && MathF.Abs(at.Z) < BodyRoom;

    protected override void OnCreated()
    {
        var closed = Door?.LocalAngles ?? Vector3.Zero;
        mOpenedEuler = mDoorDefaultEuler = new(Positive(closed.X), Positive(closed.Y), Positive(closed.Z));
        mOpenedEuler[(int)rotAxis] = OpenAngle;

        var box = Object.GetOrAdd<BoxCollider>().Bounds;
        DoorRadius = MathF.Max(box.Size.X, box.Size.Z);
        if (Grids.Current.GetGrid(DoorCenter) is not { } grid)
            return;

        grid.GetCells(box, mCoveredCells);
        mCoveredCells.RemoveAll(cell => cell.IsBlocked);
        foreach (var cell in mCoveredCells)
            cell.SetBlocked(true);
        grid.GetCells(new Bounds(box.Center, new Vector3(DoorRadius)), mHotCells);
    }

    protected override void OnStarted()
    {
        foreach (var cell in mHotCells)
        {
            GroundAttrs.FormatPos(cell.Position, out var x, out var z);
            DoorHotGroundIds.Add(CellId.Pack(x, z));
        }

        mHotCells.Clear();
        FarmResUtil.RegisterMapSubRoomDoors(this, DoorHotGroundIds);
        if (FarmResUtil.IsOpened(DoorId))
            FarmResUtil.OpenSubRoom(DoorId);
    }

    protected override void OnFrame()
    {
        var share = (Time.Now - mfOpenPlayStartTime) / SwingSeconds;
        if (share <= 0 || Door.Missing())
            return;

        Door.LocalAngles = Vector3.Lerp(mDoorDefaultEuler, mOpenedEuler, (float)Math.Min(share, 1));
        if (share >= 1)
            mfOpenPlayStartTime = double.MaxValue;
    }

    /// <summary>What is a hair below zero stays zero.</summary>
    static float Positive(float degrees) => (MathF.Round(degrees, 2) % 360 + 360) % 360;
}
