using System.Numerics;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Somebody on a shared map. The server's maps are flat: heights are the clients' business.</summary>
public abstract class SharedUnit
{
    public abstract FighterInfo Fighter { get; }

    public abstract bool IsUp { get; }

    public Vector3 Place { get; set; }

    public Vector3 Direction { get; set; } = Vector3.UnitZ;

    /// <summary>Whom it fights, mostly the one who has hit it last.</summary>
    public SharedUnit? Enemy { get; set; }

    /// <summary>The corners that are still ahead, when the server leads it.</summary>
    internal List<Vector3> Way { get; } = [];

    /// <summary>What that way was made for.</summary>
    internal Vector3 Goal { get; set; }

    /// <summary>It looks for no other way before this time.</summary>
    internal long NextSearch { get; set; }

    /// <summary>Until then it is busy with a blow.</summary>
    internal long BusyUntil { get; set; }

    /// <summary>Until then it is in the middle of a skill, and no hit makes it reel.</summary>
    internal long EnduresUntil { get; set; }

    /// <summary>Before this time no other hit makes it reel.</summary>
    internal long NextReel { get; set; }

    /// <summary>It has leapt or been pushed, which each client plays by itself. They are told where it ended when that is over.</summary>
    internal bool IsAdrift { get; set; }

    public float DistanceTo(Vector3 place) => Vector3.Distance(Place, place with { Y = 0 });

    /// <summary>Turns to whoever has just hit it.</summary>
    public virtual void Answer(SharedUnit attacker, long now) => Enemy = attacker;

    internal void Face(Vector3 place)
    {
        if (place != Place)
            Direction = Vector3.Normalize(place - Place);
    }

    internal void Advance(float metres)
    {
        for (; Way is [var corner, ..]; Way.RemoveAt(0))
        {
            Face(corner);
            var left = DistanceTo(corner);
            if (left > metres)
            {
                Place += Direction * metres;
                return;
            }

            Place = corner;
            metres = metres - left;
        }
    }
}
