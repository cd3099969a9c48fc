/*
 * Checks when a hero's place in a fight is a bad one and that the place found instead is good.
 * Footing is asked about the hero's present position and the enemy; Find proposes another, the
 * hero is put there without walking, and the same question must then be answered with no.
 * Otherwise he would go on changing places.
 */
using System.Numerics;
using Engine;
using Game.Tests.State;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Game.Tests.Character;

/// <summary>The place that a hero takes in a fight beside the player, who stands in the middle of the field.</summary>
public class FootingTests : IDisposable
{
    /// <summary>
    /// Reach is the greatest distance from the enemy at which the new place may lie.
    /// </summary>
    const float Reach = 2.9f, Leash = 5;

    readonly PlayerWorld game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Places are metres east and north of the player.</summary>
    [GameTheory]
    [InlineData("in the player", 1.8f, 0, 0.2f, 0.1f, true)]
    [InlineData("before the enemy", 1.8f, 0, 1.8f, -1.2f, true)]
    [InlineData("in his blows", 2.4f, 0, 1.2f, 0, true)]
    [InlineData("striking through him", 1.8f, 0, -1.1f, 0.2f, true)]
    [InlineData("behind the enemy", 1.8f, 0, 3.6f, 0, false)]
    [InlineData("beside the enemy", 0, 1.8f, 2, 2, false)]
    [InlineData("at an enemy of his own", 6, 0, 4, 0, false)]
    public void He_leaves_a_place_where_he_is_in_the_way(string where, float foeX, float foeZ, float x, float z, bool leaves)
    {
        var foe = Walker.Spawn(new Vector3(foeX, 0, foeZ), "stand");
        var hero = new SceneObject("hero").Add<HeroComponent>();
        hero.Transform.Position = new Vector3(x, 0, z);
        // At (-1.1, 0.2) with the enemy at (1.8, 0), the player stands between the two, so he must
        // leave. Between the player and an enemy 6 m away he may stay.
        Assert.True(hero.Footing.IsInTheWay(foe) == leaves, where);
        if (!leaves)
            return;

        var place = hero.Footing.Find(foe, Reach, Leash);
        Assert.NotNull(place);
        Assert.InRange(place.Value.HorizonDistance(foe.Position), 1, Reach);
        hero.Transform.Position = place.Value;
        Assert.False(hero.Footing.IsInTheWay(foe), where);
    }

    [GameTheory]
    [InlineData("the enemy upon him", 0, 3, 0.5f, 4.2f)]
    [InlineData("the player before his gun", 0, 4, 0, -2)]
    public void With_a_gun_he_shoots_from_some_way_off_and_past_the_player(string where, float foeX, float foeZ, float x, float z)
    {
        const int Pike = 2, Shotgun = 2110, Gun = 1;
        StateWorld.Tables.Weapon[Shotgun] = new(new() { iWeaponID = Shotgun, iWeaponType = Gun });
        // The hero's row names the weapon, so both rows must be there before HeroProperty is made
        // from the id.
        StateWorld.Tables.HeroInfos[Pike] = new() { iID = Pike, iConfigID = 1, iWeaponID = Shotgun, FollowPoint = { new(), new() } };
        var foe = Walker.Spawn(new Vector3(foeX, 0, foeZ), "stand");
        var hero = new SceneObject("hero").Add<HeroComponent>();
        hero.InitProperty(new HeroProperty(Pike), false);
        hero.Transform.Position = new Vector3(x, 0, z);
        // Either fault will do: in the first row the enemy is 1.3 m away, in the second the player
        // stands in the line of fire. The new place must be free of both.
        Assert.True(hero.Footing.IsInTheWay(foe) || hero.Footing.IsPressedBy(foe), where);
        hero.Transform.Position = hero.Footing.Find(foe, 7, Leash)!.Value;
        Assert.False(hero.Footing.IsInTheWay(foe) || hero.Footing.IsPressedBy(foe), where);
    }
}
