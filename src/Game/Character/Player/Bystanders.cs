using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// Leads the player round the people who stand in his way, and his heroes round him. They pen nobody in: whoever can't get round is let through.
/// </summary>
public sealed class Bystanders(Func<ICharacterUnit, bool> isInWay)
{
    /// <summary>The room between the middles of two bodies.</summary>
    const float Room = 0.65f;

    /// <summary>How much nearer two bodies may come by a step.</summary>
    const float Elbow = 0.1f;

    /// <summary>The part of his pace that is left to somebody who squeezes past.</summary>
    const float Squeeze = 0.8f;

    /// <summary>Metres at which two seem to stand in one another, and what a metre from the front to the back of the picture counts.</summary>
    const float Shoulders = 0.9f, Depth = 0.6f;

    /// <summary>The seconds without getting on after which he is let through, and how far he has to get meanwhile.</summary>
    const float Patience = 0.5f, Stillness = 0.2f;

    /// <summary>The seconds for which he keeps to the side on which he has begun to pass, though he may steer to and fro.</summary>
    const float Constancy = 0.4f;

    /// <summary>Metres. Somebody who has gone half round another wants to where that one stands, and would run in circles.</summary>
    const float HalfRound = MathF.PI * Room;

    Vector3 lastPlace;
    Vector3 side;
    double passedAt = double.MinValue;
    float stillTime;
    float wayRound;
    bool isLetThrough;

    /// <summary>
    /// Somebody stands where the player goes, or has come there with him. From beside that one he reaches the same things, and pushes nobody.
    /// </summary>
    public static bool IsTaken(Vector3 place, Vector3 goal) =>
        place.HorizonDistance(goal) < Room + Elbow
        && PersonAhead(place, (goal - place).HorizonDirection().Normalized() * Elbow, StopPlayer) is not null;

    /// <summary>The player goes round whoever he can't ask to step aside.</summary>
    public static bool StopPlayer(ICharacterUnit unit) => unit is AIDriveFriendNpc or NetPawn;

    /// <summary>Two who stand so would look like one: in the picture everybody covers the ground behind him.</summary>
    public static bool SeemOne(Vector3 place, Vector3 other) => ((place - other) * new Vector3(1, 0, Depth)).Length() < Shoulders;

    /// <summary>Answers the step that somebody makes who wants to make another one.</summary>
    public Vector3 Pass(Vector3 place, Vector3 step, float seconds)
    {
        if (PersonAhead(place, step, isInWay) is not { } person)
        {
            stillTime = 0;
            isLetThrough = false;
            if (Time.Now - passedAt > Constancy)
                wayRound = 0;
            return step;
        }

        stillTime += seconds;
        if (place.HorizonDistance(lastPlace) >= Stillness)
        {
            lastPlace = place;
            stillTime = 0;
        }

        isLetThrough |= stillTime > Patience || wayRound > HalfRound;
        if (isLetThrough)
            return step;

        var away = (place - person).HorizonDirection().Normalized();
        var past = new Vector3(-away.Z, 0, away.X);
        if (Vector3.Dot(past, Time.Now - passedAt < Constancy ? side : step) < 0)
            past = -past;
        side = past;
        passedAt = Time.Now;
        past *= step.HorizonSize() * Squeeze;
        wayRound += past.Length();
        return past;
    }

    static Vector3? PersonAhead(Vector3 place, Vector3 step, Func<ICharacterUnit, bool> isInWay)
    {
        var people = SceneUnitContainer.Players;
        for (var i = 0; i < people.Count; i++)
        {
            if (!people[i].IsAlive || !isInWay(people[i]))
                continue;

            var person = people[i] is NetPawn other ? other.Whereabouts : people[i].Position;
            if ((place + step).HorizonDistance(person) < MathF.Min(Room, place.HorizonDistance(person)))
                return person;
        }

        return null;
    }
}
