using Game.ServerCore.pb;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class PlayerTests : IDisposable
{
    readonly ServerWorld world = new(AddTo);
    readonly TestPlayer edda;

    public PlayerTests() => edda = new TestPlayer(world, "Edda");

    public void Dispose() => world.Dispose();

    [Fact]
    public void DogsBiteAndAreBittenAndThoseOfTheExperiencedAreHardier()
    {
        world.Tables.CSVDogHouse.Add(new() { iBuildID = 4400, iMonsterID = 302 });
        world.Tables.CSVMonsterGenerator.Add(new() { iID = 302, iConfigID = 301, iAttack = 15, iMonsterAI = 101 });
        edda.Visit(Bank);
        edda.Do.ProtoNpcAtkMonsterRequest(new() { atkCfgId = 301, atkSkillId = Scratch, defResId = Walker });
        Assert.Null(edda.Map.Find<ProtoMapResAttackResponse>());

        edda.Player.Get<HomeState>().Buildings.Add(new() { buildSrl = 9, buildId = 4400, dogHouseFucntion = new() { hp = 12 } });
        edda.Do.ProtoNpcAtkMonsterRequest(new() { atkCfgId = 301, atkSkillId = Scratch, defResId = Walker });
        Assert.Equal(4, edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos.Single().resHp);
        foreach (var (level, left) in ((int, int)[])[(10, 10), (1, 2), (1, 1)])
        {
            edda.Player.Get<RoleState>().Level = level;
            edda.Do.ProtoMonsterAtkHomeDogRequest(new() { attackResId = Walker, dogBuildSrl = 9 });
            Assert.Equal((9, left),
                (edda.Map.Find<ProtoMonsterAtkHomeDogResponse>()!.dogBuildSrl, edda.Map.Take<ProtoMonsterAtkHomeDogResponse>().curHp));
        }
    }

    [Fact]
    public void BreathCostsMoreEachTimeOfADay()
    {
        world.Tables.CSVGlobalParam.AddRange(
            [new() { sKey = "FirstBuyPowerNeedGod", sValue = "20" }, new() { sKey = "SecondBuyPowerNeedGod", sValue = "30" }]);
        edda.Player.AddGold(60);
        foreach (var (stamina, left) in ((int, long)[])[(100, 60), (1, 40), (1, 10), (1, 10)])
        {
            edda.Player.Get<VitalState>().Stamina = stamina;
            edda.Do.ProtoPhysicalPowerBuyRequest(new());
            Assert.Equal(left, edda.Player.Get<Purse>().Gold);
        }
    }

    /// <summary>A kit of 30 has begun before the first blow, and takes five more seconds.</summary>
    [Theory]
    [InlineData(0, 70)]
    [InlineData(1, 69)]
    [InlineData(3, 42)]
    public void Blows_hold_up_dressings(int blows, int health)
    {
        var vitals = new Vitals(world.Server, edda.Player);
        vitals.AddHealth(-60);
        vitals.Dress(30);
        for (var second = 0; second < 9; second++)
        {
            if (second < blows * 3 && second % 3 == 0)
                vitals.AddHealth(-1, 2);
            world.Step(1);
        }

        Assert.Equal(health, edda.Player.Get<VitalState>().Health);
    }

    [Fact]
    public void Whoever_is_struck_down_in_his_dressings_has_them_on_when_he_is_helped_up()
    {
        var vitals = new Vitals(world.Server, edda.Player);
        vitals.AddHealth(-60);
        vitals.AddHealth(-1, 2);
        vitals.Dress(30);
        vitals.AddHealth(-60, 2);
        for (var second = 0; second < 9; second++)
            world.Step(1);
        Assert.Equal(0, edda.Player.Get<VitalState>().Health);

        vitals.AddHealth(10);
        for (var second = 0; second < 9; second++)
            world.Step(1);
        Assert.Equal(40, edda.Player.Get<VitalState>().Health);
    }

    [Theory]
    [InlineData(30, 30, 70)]
    [InlineData(29, 100, 55)]
    [InlineData(100, 29, 55)]
    public void Dressings_do_half_for_a_player_who_is_starving_or_parched(int hunger, int thirst, int health)
    {
        world.Tables.CSVCharacter[0].iMaxHunger = world.Tables.CSVCharacter[0].iMaxThirsty = 100;
        var state = edda.Player.Get<VitalState>();
        state.Hunger = hunger;
        state.Thirst = thirst;
        var vitals = new Vitals(world.Server, edda.Player);
        vitals.AddHealth(-60);
        vitals.Dress(30);
        for (var second = 0; second < 9; second++)
            world.Step(1);
        Assert.Equal(health, state.Health);
    }

    [Fact]
    public void PollutionRisesOnTheLakeBedAndFallsAtHome()
    {
        world.Tables.CSVGlobalParam.Add(new() { sKey = "MaxPollution", sValue = "400" });
        world.Tables.CSVMapConfig.Find(map => map.iMapID == Bank)!.iPollution = 1;
        edda.Visit(Bank);
        for (var second = 0; second < 60; second++)
            world.Step(1);
        Assert.Equal(10, edda.Player.Get<VitalState>().Pollution);
        Assert.Equal(1, edda.Map.Take<ProtoUpdatePollutionResponse>().curPollution);

        edda.Player.Get<LocationState>().EnterHome();
        for (var second = 0; second < 60; second++)
            world.Step(1);
        Assert.Equal(0, edda.Player.Get<VitalState>().Pollution);
    }
}
