using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>A room behind a door. It holds its monsters back, and what covers it stays, until it opens.</summary>
[Element("MapSubRoom")]
public sealed class MapSubRoom : Component
{
    const float AddedHeight = 1000;

    public bool Opened { get; private set; }

    /// <summary>Nothing covers it: one sees from the start what it looks like.</summary>
    public bool IsSeen { get; set; }

    /// <summary>Water runs off when it opens.</summary>
    public bool HoldsWater { get; set; }

    public float RoomArea => RoomBound.Size.X * RoomBound.Size.Z;

    public Bounds RoomBound { get; private set; }

    [field: NotCopied] public Queue<FarmNetMonsterProperty> qSpawnMonster { get; } = [];

    /// <summary>Takes a monster that stands in the room.</summary>
    public bool DistributeMonster(FarmNetMonsterProperty monster)
    {
        if (!RoomBound.Contains(monster.SpawnPos))
            return false;

        qSpawnMonster.Enqueue(monster);
        return true;
    }

    public void Open()
    {
        if (Opened)
            return;

        Opened = true;
        Object.SetActive(false);
        Post(UIMsg.MsgCode.MiniMapOpenRoom, Object.Id);
    }

    public void Clear() => qSpawnMonster.Clear();

    protected override void OnCreated()
    {
        var box = Object.GetOrAdd<BoxCollider>().Bounds;
        RoomBound = box with { Extents = box.Extents + new Vector3(0, AddedHeight / 2, 0) };
        FarmResUtil.RegisterMapSubRoom(this);
    }
}
