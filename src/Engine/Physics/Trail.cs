using System.Numerics;

namespace Engine;

/// <summary>The last way of a car. Wherever it has got in it gets out again, unless something has been built there since.</summary>
sealed class Trail
{
    /// <summary>Units between two places that it keeps, and from which on the car was put elsewhere.</summary>
    const float Stride = 0.3f, Leap = 1;

    const int Longest = 20;

    /// <summary>The oldest first. Way is 1 for one to which the car went ahead, -1 for back.</summary>
    readonly List<(Vector3 Position, Quaternion Rotation, int Way)> places = [];

    int changes;

    public void Add(Transform car, int way)
    {
        if (!LeadsTo(car))
            places.Clear();
        if (places.Count > 0 && places[^1].Way != way)
        {
            if (places.Count > 1 && DistanceTo(car, ^2) < DistanceTo(car, ^1))
                places.RemoveAt(places.Count - 1);
            return;
        }

        if (places.Count > 0 && DistanceTo(car, ^1) < Stride)
            return;

        if (places.Count == Longest)
            places.RemoveAt(0);
        places.Add((car.Position, car.Rotation, way));
        changes = Grids.Current.Changes;
    }

    /// <summary>Takes the car back by some units, if it came in the other direction.</summary>
    public void Retrace(Transform car, int way, float distance)
    {
        while (LeadsTo(car) && places[^1].Way != way)
        {
            var (position, rotation, _) = places[^1];
            var left = DistanceTo(car, ^1);
            if (left > distance)
            {
                car.Position = Vector3.Lerp(car.Position, position, distance / left);
                car.Rotation = Quaternion.Slerp(car.Rotation, rotation, distance / left);
                return;
            }

            places.RemoveAt(places.Count - 1);
        }
    }

    bool LeadsTo(Transform car) => places.Count > 0 && changes == Grids.Current.Changes && DistanceTo(car, ^1) < Leap;

    float DistanceTo(Transform car, Index index) => Vector3.Distance(places[index].Position, car.Position);
}
