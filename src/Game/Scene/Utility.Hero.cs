using System.Numerics;
using Engine;
using Zell.Scene;

namespace Zell.Character;

partial class Utility
{
    /// <summary>Where companions come from and whom they save.</summary>
    public static class Hero
    {
        const int MostTries = 100;
        const float WidthOfRing = 5;

        /// <summary>
        /// The living hero who is nearest to the main player, when the player is near death and nobody helps; otherwise null.
        /// </summary>
        public static ICharacterUnit? GetLastHeroToMain()
        {
            if (SceneUnitContainer.MainPlayer is not MainPlayerComponent { myPlayerInfo.IsNearDeathState: true, mnRescurerNetSN: 0 } player)
                return null;

            return NearestTo(player.Position);
        }

        /// <summary>The living hero who is nearest to a place; null when there is none.</summary>
        public static ICharacterUnit? NearestTo(Vector3 place) => SceneUnitContainer.Heros
            .Where(hero => hero is { IsAlive: true } and not HeroComponent { Dismiss: true })
            .MinBy(hero => Vector3.Distance(place, hero.Position));

        /// <summary>
        /// A place to walk on around the main player. Where there is no ground, the ring grows; where there is none at all,
        /// the player's own place has to do.
        /// </summary>
        public static Vector3 GenerateRandomPosition(float minRange = 10, float maxRange = 15)
        {
            var player = SceneUnitContainer.MainPlayer?.Position ?? default;
            for (var tries = 1; tries <= MostTries; tries++)
            {
                var way = World.Current.Random.InUnitCircle();
                var direction = new Vector3(way.X, 0, way.Y).Normalized();
                var place = player + direction * World.Current.Random.Range(minRange, maxRange);
                if (GeometryExtensions.IsWalkable(place, 0))
                    return place;

                if (Grids.Current.GetGrid(place) is not null)
                {
                    GeometryExtensions.GetNearestWalkablePos(place, out var near);
                    return near;
                }

                if (tries >= minRange)
                {
                    minRange = tries + 1;
                    maxRange = tries + 1 + WidthOfRing;
                }
            }

            return player;
        }
    }
}
