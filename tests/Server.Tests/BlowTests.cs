using CSV;
using Game.ServerCore.pb;
using Server;

namespace ServerTests;

public class BlowTests
{
    const int Neighbour = 101;
    const int Health = 10000;

    /// <summary>Each report names two targets thirty times; the skill takes a second, hits one, and has so many pellets.</summary>
    [Theory]
    [InlineData(0, 0.0, 20, 1, 1)]
    [InlineData(5, 0.0, 20, 5, 1)]
    [InlineData(0, 1.0, 10, 10, 10)]
    [InlineData(0, 0.1, 50, 7, 7)]
    public void Blows_count_only_as_often_as_the_skill_allows(int pellets, double pause, int reports, int hits, int uses)
    {
        using var world = new ServerWorld(FieldTables.AddTo);
        var bullet = new CSVEvtBullet { iBulletID = 1, iHitLimit = 1, iMoveType = 1, iCheckCount = 1 };
        bullet.mRangeAngle.AddRange(Enumerable.Repeat((0f, 0f), pellets));
        world.Tables.CSVEvtBullet.Add(bullet);
        world.Tables.CSVSkill.Add(new() { iSkillID = FieldTables.Swing, fCtrlLimitTime = 1, fDamage = 1, iListBullets = [1] });
        world.Tables.CSVWeapon.Find(row => row.iWeaponID == FieldTables.Hatchet)!.iDurability = 100;
        world.Tables.CSVMonsterGenerator.Find(row => row.iID == Neighbour)!.iMaxHP = Health;
        var edda = new TestPlayer(world, "Edda");
        edda.Visit(FieldTables.Bank);
        world.Server.Feature<GmLines>().Run(edda.Player, $"wear:{FieldTables.Hatchet}");
        world.Server.Feature<GmLines>().Run(edda.Player, $"monster:{Neighbour}:0:0:2");
        world.Step();
        var targets = edda.Map.Find<S2CAddMonsterResource>()!.monster;

        var request = new C2SDungeonFightAction { opFighter = new() { dungeonFighterType = 1 }, skillId = FieldTables.Swing };
        request.hits.AddRange(Enumerable.Range(0, 60).Select(index => new ProtoDungeonHitFighter
        {
            fighter = new() { dungeonFighterType = 5, dataid = targets[index / 30].resId },
        }));
        for (var i = 0; i < reports; i++)
        {
            edda.Do.C2SDungeonFightAction(request);
            world.Step(pause);
        }

        var told = new List<AttackResInfo>();
        while (edda.Map.Find<ProtoMapResAttackResponse>() is not null)
            told.AddRange(edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos);
        var expected = Enumerable.Range(1, hits).Select(hit => (targets[0].resId, Health - hit));
        Assert.Equal(expected, told.Select(info => (info.resId, info.resHp)));
        Assert.Equal(10000 - uses * 50, edda.Player.Get<Belongings>().Worn[Zell.GameData.WornAt.Weapon].equipAttr!.durabilityCurrent);
    }
}
