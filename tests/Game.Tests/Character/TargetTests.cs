/*
 * Checks whom a character aims at, on two levels. Some tests ask a TargetResult directly for its
 * sorted and filtered pool, others run frames and read the target that the main player has settled
 * on. Foes come from Add, which sets them on the x axis, so a foe's x is also its signed distance
 * from the player at the origin. The tables and settings are static, so a test sets those it
 * depends on before it updates anything.
 */
using System.Numerics;
using Engine;
using Game.Tests.Scene;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Game.Tests.Character;

/// <summary>The target that somebody would attack first.</summary>
public class TargetTests : IDisposable
{
    readonly PlayerWorld game = new();
    readonly List<Foe> foes = [];

    public void Dispose() => game.Dispose();

    /// <summary>Foes are written as "distance:weight".</summary>
    [GameTheory]
    [InlineData(EFaction.Player, 0, "7:1 3:5 5:9", "3 5 7")]
    [InlineData(EFaction.Hero, 0, "7:1 3:5 5:9", "3 5 7")]
    [InlineData(EFaction.Hero, 1, "7:1 3:0 5:9", "5 7 3")]
    [InlineData(EFaction.Hero, 2, "9:5 3:5 2:3", "3 2 9")]
    [InlineData(EFaction.Monster, 0, "3:1", "0")]
    public void Targets_are_sorted_as_their_hunter_likes_it(EFaction side, int preference, string around, string expected)
    {
        // With preference 1 the heavier come first: weights 9, 1 and 0 give 5, 7, 3. With
        // preference 2 this limit of 6 metres matters too: the foe at 9 weighs 5 but comes behind
        // the one at 2 that weighs 3. For the monsters' side the foe at 3 is no target, and the 0
        // is the player himself.
        LocalData.Instance.Globals.HeroTeamBossFirst = 6;
        Settings.Current.Set("HEROATKSTATE2", preference);
        NetData.Instance.HeroData = new NetHeroData();
        foreach (var foe in around.Split(' '))
            Add(float.Parse(foe.Split(':')[0]), int.Parse(foe.Split(':')[1]));

        var pool = new TargetResult(side, game.Player);
        pool.Update(false, 0);
        Assert.Equal(expected, string.Join(' ', pool.Targets.Take(pool.Count).Select(target => MathF.Round(target.Distance))));
    }

    [GameFact]
    public void Walls_hide_targets_and_the_dead_and_the_hidden_are_none()
    {
        // Of the four foes the second is dead and the third hidden, so 2 are left. Passing the
        // taunting foe's number narrows the pool to that one, although another stands nearer.
        Add(3, 1);
        Add(4, 1).CProperty!.CurHP = 0;
        Add(5, 1).Show(false, false);
        var taunting = Add(6, 1);
        var pool = new TargetResult(EFaction.Player, game.Player);
        pool.Update(true, 0);
        Assert.Equal(2, pool.Count);
        pool.Update(true, taunting.Srl);
        Assert.Equal((1, taunting.Srl), (pool.Count, pool.Targets[0].UnitSrl));
        Assert.False(pool.ContainTargetSrl(foes[0].Srl));

        // The wall fills its column over the whole depth of the grid, so no line of sight to the
        // east gets round it.
        game.Grid.Block(22, 0, 22, 39);
        pool.Update(true, 0);
        Assert.Equal(0, pool.Count);
    }

    [GameFact]
    public void A_target_is_kept_for_a_while_although_another_comes_nearer()
    {
        // At 60 frames a second the first 10 frames take 0.17 seconds, which is within the
        // cooldown of 0.5, and the 30 after them bring it to 0.67, which is past it.
        LocalData.Instance.Globals.RoleCombatTargetSwitchCooldown = 0.5f;
        game.Player.myPlayerInfo!.csvData.fCombatSight = 8;
        var far = Add(6, 1);
        game.World.Frames(2);
        Assert.Equal(far.Srl, game.Player.mnCurrentTargetSrl);

        var near = Add(2, 1);
        game.World.Frames(10);
        Assert.Equal(far.Srl, game.Player.GetCombatTargetSrl(null));
        game.World.Frames(30);
        Assert.Equal(near.Srl, game.Player.mnCurrentTargetSrl);
        // Once the current target is cleared, the call answers 0 for this list, even though both
        // foes stand within the sight of 8 metres.
        game.Player.mnCurrentTargetSrl = 0;
        Assert.Equal(0, game.Player.GetCombatTargetSrl([near.Srl]));
    }

    /// <summary>A wall stands two metres east of the player. Foes are told by how far east they are.</summary>
    [GameTheory]
    [InlineData("4 -7", -7)]
    [InlineData("3 -7 -5", -5)]
    [InlineData("4 -9", 0)]
    [InlineData("3 -9", 3)]
    public void Nobody_aims_through_a_wall_while_another_can_be_struck(string around, int expected)
    {
        game.Player.myPlayerInfo!.csvData.fCombatSight = 8;
        game.Grid.Block(22, 0, 22, 39);
        foreach (var foe in around.Split(' '))
            Add(float.Parse(foe), 1);
        // A foe in plain view wins over a nearer one behind the wall. Without such a foe the one
        // at 3 is still taken, but the one at 4 is not. The foe at -9 is beyond the sight of 8.
        game.World.Frames(2);
        var chosen = SceneUnitContainer.GetUnit(game.Player.mnCurrentTargetSrl);
        // No foe is placed at 0, so 0 can only mean that nobody was chosen.
        Assert.Equal(expected, MathF.Round(chosen?.Position.X ?? 0));
    }

    Foe Add(float distance, int weight)
    {
        // The weight doubles as the row's key, so foes of equal weight share a number and the
        // later one writes the same values again.
        LocalData.Instance.MonsterGenerator[weight] = new() { iID = weight, iWeight = weight };
        var foe = new SceneObject("foe").Add<Foe>();
        foe.Object.Add<BoxCollider>();
        foe.Transform.Position = new Vector3(distance, 0, 0);
        foe.InitProperty(new MonsterProperty(weight, null) { CurHP = 10 }, false);
        foe.RegisterToSceneMgr();
        SceneUnitContainer.PostUnitMoved(foe, true);
        foes.Add(foe);
        return foe;
    }

    sealed class Foe : CharacterCombat
    {
        public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterMob(this);
    }
}
