using CSV;
using Game.ServerCore.pb;

namespace Server.Tests;

public sealed class BlowTests : IDisposable
{
    const int Neighbour = 101;
    const int Health = 10000;

    readonly ServerWorld world = new(FieldTables.AddTo);
    TestPlayer edda = null!;

    public void Dispose() => world.Dispose();

    /// <summary>Each report names two targets thirty times; the skill takes a second, hits one, and has so many pellets.</summary>
    [Theory]
    [InlineData(0, 0.0, 20, 1, 1)]
    [InlineData(5, 0.0, 20, 5, 1)]
    [InlineData(0, 1.0, 10, 10, 10)]
    [InlineData(0, 0.1, 50, 7, 7)]
    public void Blows_count_only_as_often_as_the_skill_allows(int pellets, double pause, int reports, int hits, int uses)
    {
        var targets = Arm(pellets);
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

        var expected = Enumerable.Range(1, hits).Select(hit => (targets[0].resId, Health - hit));
        Assert.Equal(expected, Told().Select(info => (info.resId, info.resHp)));
        Assert.Equal(10000 - uses * 50, edda.Player.Get<Belongings>().Worn[Zell.GameData.WornAt.Weapon].equipAttr!.durabilityCurrent);
    }

    [Fact]
    public void Pellets_fly_on_when_their_shot_has_broken_the_gun()
    {
        var target = Arm(3)[0];
        edda.Player.Get<Belongings>().Worn[Zell.GameData.WornAt.Weapon].equipAttr!.durabilityCurrent = 1;
        foreach (var pause in new[] { 0.02, 2, 0.02 })
        {
            edda.Do.C2SDungeonFightAction(Hit(target, 0));
            world.Step(pause);
        }

        Assert.Empty(edda.Player.Get<Belongings>().Worn);
        Assert.Equal(2, Told().Count);
    }

    [Fact]
    public void Anybody_can_shove_whatever_he_holds_and_wears_no_weapon_by_it()
    {
        const int Shove = 1180;
        var target = Arm(0)[0];
        world.Tables.CSVGlobalParam.Add(new() { sKey = "ShoveSkill", sValue = $"{Shove}" });
        world.Tables.CSVSkillMain.Add(new() { iSkillID = Shove, iListSubSkills = [Shove] });
        world.Tables.CSVSkill.Add(new() { iSkillID = Shove, fDamage = 1 });
        var hit = Hit(target, 0);
        hit.skillId = Shove;
        edda.Do.C2SDungeonFightAction(hit);

        Assert.Equal([Health - 1], Told().Select(info => info.resHp));
        Assert.Equal(10000, edda.Player.Get<Belongings>().Worn[Zell.GameData.WornAt.Weapon].equipAttr!.durabilityCurrent);
    }

    [Fact]
    public void A_weapon_in_the_pocket_strikes_nobody_and_burns_count_once_a_second()
    {
        var target = Arm(0)[0];
        world.Tables.CSVBuffConfig.Add(new() { iBuffId = 103, iBuffType = 200, sBuffParam = "2" });
        world.Server.Feature<GmLines>().Run(edda.Player, $"addItem:{FieldTables.Hatchet}");
        var spare = edda.Player.Get<Belongings>().Pocket.Single(item => item.itemId == FieldTables.Hatchet);
        edda.Do.C2SDungeonFightAction(Hit(target, spare.itemSrl));
        for (var i = 0; i < 5; i++)
        {
            edda.Do.ProtoBuffAttackedPlayerRequest(new() { buffId = 103, resId = target.resId });
            world.Step();
        }

        Assert.Equal([Health - 2], Told().Select(info => info.resHp));
    }

    /// <summary>The burst itself hurts nobody. Both count once, however often they are reported.</summary>
    [Fact]
    public void Whom_the_burst_of_a_shot_hits_burns_for_a_while()
    {
        var target = Arm(0)[0];
        var shot = world.Tables.CSVEvtBullet.Single(row => row.iBulletID == 1);
        shot.iEndEvtType = 1;
        shot.iListEndEvtParam = [2];
        world.Tables.CSVEvtBullet.Add(new() { iBulletID = 2, iSkipDamage = 1, iListAddBuff = [103] });
        world.Tables.CSVBuffConfig.Add(new() { iBuffId = 103, iBuffType = 201, iTime = 2500, sBuffParam = "3" });
        foreach (var bullet in new[] { 1, 1, 2, 2 })
        {
            var hit = Hit(target, 0);
            hit.bulletId = bullet;
            edda.Do.C2SDungeonFightAction(hit);
        }

        Assert.Equal([Health - 1, Health - 1], Told().Select(info => info.resHp));
        Assert.Equal(103, edda.Map.Take<S2CBuffUpdate>().buff.buffId);
        for (var second = 0; second < 5; second++)
            world.Step(1);
        Assert.Equal([Health - 4, Health - 7], Told().Select(info => info.resHp));
        Assert.Equal(target.resId, edda.Map.Take<S2CBuffRemove>().resId);
    }

    static C2SDungeonFightAction Hit(ProtoMapResource target, long weapon) => new()
    {
        opFighter = new() { dungeonFighterType = 1 },
        skillId = FieldTables.Swing,
        weaponItemSrl = weapon,
        hits = { new() { fighter = new() { dungeonFighterType = 5, dataid = target.resId } } },
    };

    /// <summary>Gives Edda a weapon and answers two monsters before her.</summary>
    List<ProtoMapResource> Arm(int pellets)
    {
        var bullet = new CSVEvtBullet { iBulletID = 1, iHitLimit = 1, iMoveType = pellets > 0 ? 2 : 1, fLifeTime = 0.3f };
        bullet.mRangeAngle.AddRange(Enumerable.Repeat((0f, 0f), pellets));
        world.Tables.CSVEvtBullet.Add(bullet);
        world.Tables.CSVSkill.Add(new() { iSkillID = FieldTables.Swing, fCtrlLimitTime = 1, fDamage = 1, iListBullets = [1] });
        world.Tables.CSVWeapon.Find(row => row.iWeaponID == FieldTables.Hatchet)!.iDurability = 100;
        world.Tables.CSVMonsterGenerator.Find(row => row.iID == Neighbour)!.iMaxHP = Health;
        edda = new TestPlayer(world, "Edda");
        edda.Visit(FieldTables.Bank);
        world.Server.Feature<GmLines>().Run(edda.Player, $"wear:{FieldTables.Hatchet}");
        world.Server.Feature<GmLines>().Run(edda.Player, $"monster:{Neighbour}:0:0:2");
        world.Step();
        return edda.Map.Find<S2CAddMonsterResource>()!.monster;
    }

    List<AttackResInfo> Told()
    {
        var told = new List<AttackResInfo>();
        while (edda.Map.Find<ProtoMapResAttackResponse>() is not null)
            told.AddRange(edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos);
        return told;
    }
}
