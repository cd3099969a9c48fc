using System.Numerics;
using CSV;
using Engine;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Finds each hero a place near the player that no other hero holds.</summary>
public static class FollowPlaces
{
    const int MostTries = 100;

    /// <summary>A free place is taken once the draws that fell on it weigh this much.</summary>
    const int WeightToTake = 1000;

    /// <summary>The offset from the player at which a hero stands, or zero when every place it likes is taken.</summary>
    /// <param name="srl">Scene serial of the hero.</param>
    public static Vector3 GetFollowPoint(this CSVHeroInfo hero, int srl)
    {
        if (LocalData.Instance.GetFollowPoint(srl) is { } held)
            return held.Position;

        var weights = new Dictionary<int, int>();
        for (var i = 0; i < MostTries; i++)
        {
            var drawn = Draw(hero.FollowPoint);
            if (!LocalData.Instance.FollowPoints.TryGetValue(drawn.id, out var point))
            {
                MyLog.Log($"CSVFollowPoint 中不存在{drawn.id}");
                return default;
            }
            if (point.User != 0)
            {
                MyLog.LogError($"CSVFollowPoint 跟随点已占用 {drawn.id}");
                return default;
            }

            weights[drawn.id] = weights.GetValueOrDefault(drawn.id) + drawn.Weight;
            if (weights[drawn.id] < WeightToTake)
                continue;

            point.SetUser(srl);
            return point.Position;
        }
        MyLog.LogError($"未找到空闲跟随点  是否存在与其他同伴跟随点重复的情况   同伴ID {hero.iID}");
        return default;
    }

    public static void ClearFollowPoint(this CSVHeroInfo hero, int srl)
    {
        foreach (var liked in hero.FollowPoint)
        {
            if (LocalData.Instance.FollowPoints.TryGetValue(liked.id, out var point) && point.User == srl)
                point.ClearUser();
        }
    }

    /// <summary>The last of several places is never drawn.</summary>
    static WeightData Draw(List<WeightData> places) => places[World.Current.Random.Range(0, places.Count - 1)];
}
