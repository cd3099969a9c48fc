using Game.ServerCore.pb;
using Zell.Character;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class DeathTests : IDisposable
{
    readonly ServerWorld world = new(AddTo);
    readonly TestPlayer edda;

    public DeathTests() => edda = new TestPlayer(world, "Edda");

    public void Dispose() => world.Dispose();

    [Fact]
    public void OnlyTheLivingHurtAndOnlyWithWhatTheyCan()
    {
        edda.Visit(Bank);
        edda.Suffer(Walker, Swing);
        edda.Suffer(Willow);
        edda.Suffer(77);
        Assert.Null(edda.Map.Find<ProtoUpdateHpResponse>());
        edda.Suffer(Walker);
        var hit = edda.Map.Take<ProtoUpdateHpResponse>();
        Assert.Equal((-10, 90, 2, 0), (hit.addHp, hit.curHp, hit.type, hit.attackHeroId));
    }

    [Theory]
    [InlineData(1, 499, "2000", -10)]
    [InlineData(1, 500, "2000", -30)]
    [InlineData(1, 500, "2001;12000", -10)]
    [InlineData(6, 299, "2000", -10)]
    [InlineData(6, 300, "2000", -30)]
    public void AGreatBlowTakesItsShare(int level, int health, string blows, int change)
    {
        edda.Player.Get<RoleState>().Level = level;
        world.Tables.CSVMonsterGenerator.Find(static row => row.iID == Monster)!.iMaxHP = health;
        world.Tables.CSVGlobalParam.Add(new() { sKey = "GreatBlows", sValue = blows });
        edda.Visit(Bank);
        edda.Suffer(Walker);
        Assert.Equal(change, edda.Map.Take<ProtoUpdateHpResponse>().addHp);
    }

    [Fact]
    public void TheDeadWakeUpAtHomeAndTheirBagWalksWhereTheyFell()
    {
        edda.Visit(Bank);
        edda.Give(Wood, 5);
        edda.Do.ProtoDeathResquest(new());
        Assert.Null(edda.Map.Find<ProtoDeathResponse>());

        for (var blow = 0; blow < 12; blow++)
        {
            edda.Suffer(Walker);
            world.Step(3);
        }

        Assert.Equal(0, edda.Player.Get<VitalState>().Health);
        edda.Do.ProtoDeathResquest(new());
        edda.Do.ProtoDeathResquest(new());
        for (var asked = 0; asked < 2; asked++)
            Assert.Equal((Wood, 5), edda.Map.Take<ProtoDeathResponse>().drops.Select(item => (item.itemId, item.itemCount)).Single());
        edda.Map.Take<ProtoPlayerDeathClearResponse>();
        Assert.Null(edda.Map.Find<ProtoPlayerDeathClearResponse>());

        // What her clothes have kept off her is gone with them.
        Assert.Equal(0, edda.Map.Find<S2CPlayerAttrChange>()!.attrs.Find(static value => value.type == (int)EAttrType.InfectDef)?.value);

        var revival = new ProtoMapReviveRequest { mapType = 2 };
        revival.deathPos.AddRange([7, -3]);
        edda.Do.ProtoMapReviveRequest(revival);
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
        Assert.Equal(300, edda.Map.Take<ProtoWeakTimeUpdateResponse>().weakTime);
        Assert.Equal((90, 2),
            (edda.Map.Find<ProtoMapMoveResponse>()!.mapState.toMapId, edda.Map.Find<ProtoMapMoveResponse>()!.mapState.state));
        Assert.Equal(100, edda.Player.Get<VitalState>().Health);
        Assert.Equal([Bank], edda.Map.Take<S2CUpdateRoleZombieMonsterMapId>().roleZombieMonsterMapIds);
        Assert.Empty(edda.Player.Get<Belongings>().Pocket);

        edda.Give(Hatchet);
        var self = edda.Visit(Bank).mapRes.Single(unit => unit.resType == 7);
        Assert.Equal([7, -3], self.pos);
        edda.Strike(self.resId);
        edda.Strike(self.resId);
        Assert.Empty(edda.Map.Take<S2CUpdateRoleZombieMonsterMapId>().roleZombieMonsterMapIds);
        edda.Do.ProtoTakeAllMapResItemRequest(new() { resId = self.resId, scrInventoryType = 3 });
        Assert.Equal(5, edda.Player.Get<Belongings>().Pocket.Single().itemCount);
    }

    /// <summary>Things at home have the same numbers as those on the bank, and none of them is somebody who has kept away there.</summary>
    [Fact]
    public void WhoeverKeptAwayFromALateSelfDoesntFollowThePlayerHome()
    {
        world.Tables.CSVMonsterGenerator.Find(static row => row.iID == Monster)!.iAI2 = 1;
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 901, iInMapSrl = Walker, iDataType = 2, iDataId = 1, sPosInfo = "9#9#0" });
        for (var death = 0; death < 2; death++)
        {
            edda.Visit(Bank);
            edda.Give(Wood);
            edda.Player.Get<VitalState>().Health = 0;
            var revival = new ProtoMapReviveRequest { mapType = 2 };
            revival.deathPos.AddRange([10, 5]);
            edda.Do.ProtoMapReviveRequest(revival);
            edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
        }

        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        world.Step(60);
        Assert.Null(edda.Map.Find<S2CAddMonsterResource>());
    }

    [Fact]
    public void WhoseDogBroughtHisBagWakesUpHurt()
    {
        world.Tables.CSVDogHouse.Add(new() { iBuildID = 5, iMaxLife = 100 });
        edda.Player.Get<HomeState>().Buildings.Add(new()
        {
            buildId = 5,
            buildSrl = 50,
            dogHouseFucntion = new() { hp = 100, skilBackItem = new() }
        });
        edda.Visit(Bank);
        edda.Give(Wood, 5);
        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoMapReviveRequest(new() { mapType = 2 });
        Assert.True(edda.Map.Take<ProtoDeathResponse>().backSkill);
        Assert.Equal((50, 5), (edda.Player.Get<VitalState>().Health, edda.Player.Get<Belongings>().Pocket.Single().itemCount));
    }

    /// <summary>A gun counts for no more than a club.</summary>
    [Theory]
    [InlineData(0, 0, 20, 10, 0)]
    [InlineData(16, 0, 40, 14, 0)]
    [InlineData(16, 12, 64, 14, 3)]
    [InlineData(160, 0, 88, 23.6f, 0)]
    public void ALateSelfIsAMatchForWhatItsOwnerWore(int weapon, int armour, int health, float attack, float defence)
    {
        world.Tables.CSVWeapon.Add(new() { iWeaponID = 1, iDamage = weapon });
        world.Tables.CSVEquipment.Add(new() { iEquipID = 2, iArmor = armour });
        edda.Visit(Bank);
        edda.Player.Get<Belongings>().Worn[1] = new() { itemId = 1, itemCount = 1 };
        edda.Player.Get<Belongings>().Worn[3] = new() { itemId = 2, itemCount = 1 };
        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoDeathResquest(new());
        edda.Do.ProtoMapReviveRequest(new() { mapType = 2 });
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
        var self = edda.Visit(Bank).mapRes.Single(unit => unit.resType == 7);
        var force = self.attrs.ToDictionary(value => value.type, value => value.value);
        Assert.Equal((health, attack, defence), (self.resHp, force[100], force.GetValueOrDefault(200)));
    }
}
