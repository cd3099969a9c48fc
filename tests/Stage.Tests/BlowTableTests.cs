using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Stage.Steps;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Tests;

public class BlowTableTests
{
    /// <summary>The blows that each weapon takes for a Neighbour, a Constable, a Fireman and a Diver; of the pellets three hit.</summary>
    const string Table = """
        2000 7/25/48/120
        2005 6/25/38/120
        2010 5/17/24/72
        2015 7/30/48/120
        2020 4/13/19/52
        2025 4/11/16/45
        2030 3/9/12/33
        2035 4/13/19/52
        2040 3/8/12/30
        2045 2/6/9/23
        2050 2/4/6/13
        2055 2/3/4/9
        2100 2/6/8/19
        2105 2/5/7/15
        2110 1/3/5/12
        2115 1/2/2/5
        2120 1/1/2/3
        """;

    static readonly int[] kinds = [101, 106, 107, 110];

    /// <summary>What the great ones leave, and the level at which most players win it.</summary>
    static readonly (int Id, int Level)[] trophies = [(2014, 6), (2016, 10), (2017, 10), (2018, 12), (2021, 14), (2022, 14), (2019, 19)];

    [GameTheory]
    [InlineData(60)]
    [InlineData(15)]
    public void Every_weapon_takes_as_many_blows_as_it_should(int rate)
    {
        using var game = new GameDriver { FrameTime = 1f / rate };
        game.Enter();
        var player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        player.UpdatePosition(Vector3.Zero);
        var rows = Table.Split('\n').Select(row => row[..4]).Select(weapon =>
        {
            game.Server.Feature<GmLines>().Run(game.Player, "clearBags");
            game.Server.Feature<GmLines>().Run(game.Player, $"wear:{weapon}");
            var distance = weapon == "2110" ? 5 : 1.8f;
            return $"{weapon} {string.Join('/', kinds.Select(kind => BlowsFor(game, kind, distance, weapon == "2100")))}";
        });
        Assert.Equal(Table, string.Join('\n', rows));
    }

    [GameFact]
    public void A_trophy_does_more_than_any_blade_that_its_winner_could_have_made()
    {
        using var game = new GameDriver();
        game.Enter();
        var tables = LocalData.Instance;
        var player = NetData.Instance.MainPlayerData!;
        var stronger =
            from made in tables.Drawing.Values
            let blade = tables.Weapon.GetValueOrDefault(made.iItemID)
            where blade?.Raw.iWeaponType == 0
            from trophy in trophies
            where made.iStudyRoleLevel <= trophy.Level && player.HarmOf(blade) >= player.HarmOf(tables.Weapon[trophy.Id])
            select $"{made.sDrawingName} than {tables.ItemName(trophy.Id)}";
        Assert.Empty(stronger);
    }

    static int BlowsFor(GameDriver game, int kind, float distance, bool isFlare)
    {
        FightSteps.PutTargets(game, kind, new Vector2(-distance, 0));
        game.Run(0.5);
        var target = SceneUnitContainer.Mobs[0].CProperty!;
        var full = target.CurHP;
        game.Press(Key.Space);

        // Whoever is hit by a flare goes on burning, which is no blow.
        if (isFlare)
            game.Until(() => target.CurHP < full, "the flare to hit");
        else
            game.Run(3.1);
        return target.CurHP < full ? (int)MathF.Ceiling((float)full / (full - target.CurHP)) : 0;
    }
}
