using System.Numerics;
using Engine;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using static Stage.Driving.Surroundings;

namespace Stage.Steps;

/// <summary>Leads the player to the points of a map, wherever its makers have put them.</summary>
static class PointSteps
{
    internal const float Reach = 1.6f;

    const float RunUp = 3;
    const int Sides = 12;
    const int MostTries = 30;

    /// <summary>Metres within which one of the late notices a gatherer, and how much further he would rather walk.</summary>
    const float Watched = 14, Detour = 40;

    [Step("find")]
    static void Find(Play play, Line line) => Approach(play, line, leaps: true, GuideSteps.WalkWarily);

    /// <summary>
    /// Goes to a near and quiet point of a kind on foot, works it and picks up what it drops, fighting whoever attacks meanwhile.
    /// </summary>
    [Step("gather")]
    static void Gather(Play play, Line line) => Gather(play, line, GuideSteps.WalkWarily);

    /// <summary>Does the same without minding whoever bites him meanwhile.</summary>
    [Step("snatch")]
    static void Snatch(Play play, Line line) =>
        Gather(play, line, static (game, place, near) => new Walker(game).Walk(() => IsUp ? place : Here, near));

    /// <summary>Goes up to what the nearest of the fallen has left, and takes it all.</summary>
    [Step("loot")]
    static void Loot(Play play, Line line)
    {
        var bag = NetData.Instance.FarmMapResource?.mCollectableRes.Values.Where(box => box is ResBag && !box.Empty)
            .MinBy(box => Vector3.Distance(box.Center, Here)) ?? throw new StageException("Nobody has left anything");

        // He may take it along with what lies beside it, and a blow shuts it again.
        for (var tries = 0; !bag.Empty; tries++)
        {
            if (tries > MostTries)
                throw new StageException($"What lies at {bag.Center} can't be emptied");

            if (play.Game.Seen("MapBoxWidget") is not null)
            {
                play.Run("click MapBoxWidget/BtnTakeAll");
                play.Game.Until(() => bag.Empty || play.Game.Seen("MapBoxWidget") is null, "the empty bag");
                continue;
            }

            GuideSteps.WalkWarily(play.Game, bag.Center, 0.7f);
            Walker.Face(play.Game, bag.Center);
            play.Run("key E");
            play.Game.Run(0.3);
        }

        play.Run("until no MapBoxWidget");
    }

    /// <summary>Works a point that is at hand, unless something keeps him from it, and picks up what lies about and is wanted.</summary>
    internal static void Take(
        GameDriver game, NetFarmResProperty point, Action<GameDriver, Vector3, float> walk, Func<bool>? stops = null, Predicate<int>? wants = null)
    {
        Work(game, point.SpawnPos, Reach, () => point.IsDone || stops?.Invoke() == true, walk);
        game.Run(1.2);
        foreach (var drop in NetData.Instance.FarmMapResource?.FarmAllUnits.OfType<NetDropResProperty>().ToArray() ?? [])
        {
            if (!drop.IsDone && drop.Drops.TrueForAll(wants ?? (_ => true))
                && SceneUnitContainer.GetUnit<FarmResUnit>(drop.UnitSrl) is { } thing)
                Work(game, thing.Position, 0.9f, () => drop.IsDone, walk);
        }
    }

    /// <summary>The nearest that can be reached, and for somebody on foot rather a quiet one; null when there is none.</summary>
    internal static T? Choose<T>(IEnumerable<T> things, Func<T, Vector3> placeOf, float near = Reach, bool leaps = false) where T : class =>
        things.Where(thing => StartFor(placeOf(thing), near) is not null)
            .MinBy(thing => Vector3.Distance(placeOf(thing), Here) + (leaps ? 0 : Detour * Watchers(placeOf(thing))));

    /// <summary>Walks up to a thing from the side on which one faces nothing else.</summary>
    internal static void GoTo(GameDriver game, Vector3 place, float near, Action<GameDriver, Vector3, float> walk)
    {
        walk(game, StartFor(place, near)!.Value, 0.5f);
        new Walker(game).Walk(() => IsUp ? place : Here, near);
        game.Run(0.2);
    }

    static void Gather(Play play, Line line, Action<GameDriver, Vector3, float> walk)
    {
        Approach(play, line, leaps: false, walk);
        Take(play.Game, (NetFarmResProperty)play.Remembered["point"]!, walk);
    }

    static void Work(GameDriver game, Vector3 place, float near, Func<bool> isDone, Action<GameDriver, Vector3, float> walk)
    {
        for (var tries = 0; !isDone() && IsUp; tries++)
        {
            if (tries > MostTries)
                throw new StageException($"What lies at {place} can't be taken");
            walk(game, place, near);
            Walker.Face(game, place);
            game.Press(Key.E);
            game.Run(0.9);

            // Somebody has fallen beside it. What he carried comes first.
            if (game.Seen("MapBoxWidget") is null)
                continue;

            game.Press(Key.E);
            game.Run(0.9);
        }
    }

    static void Approach(Play play, Line line, bool leaps, Action<GameDriver, Vector3, float> walk)
    {
        var serial = line[0] is ['=', .. var value] ? (long?)new Values(play).Read(value) : null;
        var kind = serial is null ? (int)line.Number(0) : 0;
        var near = line.Number(1, Reach);
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player || NetData.Instance.FarmMapResource is not { } map)
            throw new StageException("the player is on no map");

        var points = map.FarmAllUnits.OfType<NetFarmResProperty>()
            .Where(point => point.ResSrl == serial || (!point.IsDone && point.CollectData?.iCollectPointID == kind))
            .Select(point => new Found(point, point.SpawnPos));
        var traders = map.mCollectableRes.Values.OfType<NpcExchangeProperty>()
            .Where(goods => goods.CollectData?.iCollectPointID == kind)
            .Select(goods => new Found(goods, goods.Center));
        var found = Choose(points.Concat(traders), found => found.Place, near, leaps)
            ?? throw new StageException($"the map has no point {line[0]} that can be reached");
        play.Remembered["point"] = found.Thing;
        GoTo(play.Game, found.Place, near, leaps ? Leap : walk);

        void Leap(GameDriver game, Vector3 start, float close)
        {
            player.UpdatePosition(start);
            game.Run(1);
        }
    }

    /// <summary>A place from which the way is free and ends near no other point, if possible on the camera's side.</summary>
    static Vector3? StartFor(Vector3 place, float near)
    {
        for (var side = 0; side < Sides; side++)
        {
            var away = Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(240 - side * 360f / Sides));
            var isFree = Enumerable.Range(0, 8).All(step => IsFree(place + away * float.Lerp(near, RunUp, step / 7f)));
            if (isFree && IsNearest(place, place + away * near))
                return GeometryExtensions.OnGround(place + away * RunUp);
        }

        return null;
    }

    static int Watchers(Vector3 place) => Monsters.Count(monster => Vector3.Distance(monster.Position, place) < Watched);

    static bool IsNearest(Vector3 place, Vector3 stand) => !NetData.Instance.FarmMapResource!.FarmAllUnits.OfType<NetFarmResProperty>()
        .Any(other => !other.IsDone && other.SpawnPos != place && (other.SpawnPos - stand).Length() < (place - stand).Length() + 0.5f);

    internal static bool IsFree(Vector3 place) => GeometryExtensions.IsWalkable(place) && !GroundAttrs.IsGroundBorder(place, 12);

    sealed record Found(object Thing, Vector3 Place);
}
