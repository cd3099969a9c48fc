/*
 * Guards the balance of the fights: how many blows each weapon needs, whether trophies beat blades
 * that can be made, and how much a great blow takes at least. The first test plays real blows in
 * the running game through BlowsFor, while the other two query the tables and expect an empty
 * list. Whatever is in that list names the offenders in the failure message.
 */
using System.Numerics;
using CSV;
using Engine;
using Rules;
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
        2055 1/3/3/7
        2100 2/6/8/19
        2105 2/5/7/15
        2110 1/3/5/12
        2115 1/2/2/5
        2120 1/1/2/3
        """;

    /// <summary>Seconds between two great blows, and for which one sees them coming; or somebody draws breath first.</summary>
    const float Rare = 5, Seen = 1.1f;
    /// <summary>
    /// Charged is compared with iCastType. A skill whose fDamageAddRate is HurtsNobody or less is
    /// left out of the query.
    /// </summary>
    const int Charged = 2, HurtsNobody = -1;

    /// <summary>
    /// In the order of the columns in Table; a change here has to be made there too.
    /// </summary>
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
        // The query is lazy and each row fights when string.Join asks for it, so it must be run
        // only once. The weapon is the first four characters of its row, and Table is both the
        // list of what to test and the expected result.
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
        // A drawing counts against a trophy if it can be studied at the trophy's level or below,
        // and equal harm is already too much. Drawings for things that are no weapons give a null
        // blade and drop out at the type check.
        var stronger =
            from made in tables.Drawing.Values
            let blade = tables.Weapon.GetValueOrDefault(made.iItemID)
            where blade?.Raw.iWeaponType == 0
            from trophy in trophies
            where made.iStudyRoleLevel <= trophy.Level && player.HarmOf(blade) >= player.HarmOf(tables.Weapon[trophy.Id])
            select $"{made.sDrawingName} than {tables.ItemName(trophy.Id)}";
        Assert.Empty(stronger);
    }

    /// <summary>Whoever stays where somebody great has turned the ground red loses a third of his health, with whatever he wears.</summary>
    [GameTheory]
    [InlineData("416 417 441 442 443 444 445", 6, true)]
    [InlineData("416 417 441 442 443 444 445", 5, false)]
    [InlineData("415", 20, false)]
    [InlineData("121 153 154 155 156 157 158 159 172", 5, true)]
    public void Nobody_takes_a_great_blow_standing(string kinds, int level, bool isGreat)
    {
        using var game = new GameDriver();
        game.Enter();
        var tables = TableSet.Current;
        // From each kind the query follows its one or two minds to their rare blows and on to the
        // skills in them. It keeps those that hurt and that are charged or start a bullet later
        // than Seen. Of 100 they must take at least 30 if the case is great, and otherwise 0.
        // Distinct is needed as a blow may be reached by both minds.
        var others =
            from id in kinds.Split(' ').Select(int.Parse)
            let kind = tables.CSVMonsterGenerator.Find(row => row.iID == id)
            from mind in tables.CSVMonsterAI.Where(row => row.iAIID == kind.iMonsterAI || row.iAIID == kind.iAI2)
            from blow in tables.CSVSkillMain.Where(row => mind.iListSkills.Contains(row.iSkillID) && row.fCoolTime >= Rare)
            from skill in tables.CSVSkill.Where(row => blow.iListSubSkills.Contains(row.iSkillID))
            where skill.fDamageAddRate > HurtsNobody
            where skill.iCastType == Charged || tables.CSVEvtBullet.Exists(row => skill.iListBullets.Contains(row.iBulletID) && row.fStartTime > Seen)
            where GreatOnes.LeastHarm(tables, kind, skill.iSkillID, level, 100) != (isGreat ? 30 : 0)
            select $"{skill.sSkillName} of {kind.sName}";
        Assert.Empty(others.Distinct());
    }

    /// <summary>
    /// Strikes once and works out from the loss how many such blows the target's full health takes,
    /// rounded up: 50 health and a loss of 8 give 6.25, so 7. The cast to float keeps that
    /// fraction. A miss gives 0, which also avoids dividing by zero. For a flare the loss is read
    /// as soon as the first harm shows, before the burning adds to it.
    /// </summary>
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
