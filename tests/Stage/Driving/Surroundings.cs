using System.Numerics;
using Zell.Character;
using Zell.Scene;

namespace Stage.Driving;

/// <summary>What whoever plays sees of himself and of those around him.</summary>
static class Surroundings
{
    const float Threatening = 6;

    public static bool IsUp => SceneUnitContainer.MainPlayer is { IsAlive: true };

    public static Vector3 Here => SceneUnitContainer.MainPlayer?.Position ?? default;

    /// <summary>The living, the nearest first.</summary>
    public static IEnumerable<MonsterComponent> Monsters =>
        SceneUnitContainer.Mobs.OfType<MonsterComponent>().Where(monster => monster.IsAlive).OrderBy(DistanceTo);

    /// <summary>Whoever is after the player and near: one of the late, a dog or a stranger.</summary>
    public static ICharacterUnit? Attacker() => SceneUnitContainer.MainPlayer is not { } player ? null : SceneUnitContainer.Mobs
        .Where(mob => mob.IsAlive && DistanceTo(mob) < Threatening && Danger.IsAfter(mob, player.Srl)).MinBy(DistanceTo);

    public static float DistanceTo(ICharacterUnit unit) => Vector3.Distance(unit.Position, Here);
}
