using Game.ServerCore.pb;
using Zell.Character;

namespace Server.Tests;

public class LevelTests
{
    [Fact]
    public void ALevelMakesStrongerAndEasesWoundsButHelpsNobodyUp()
    {
        using var world = new ServerWorld();
        world.Tables.CSVLevel.Clear();
        world.Tables.CSVLevel.AddRange([new() { iLevel = 1, lExp = 10 }, new() { iLevel = 2, lExp = 10 }, new() { iLevel = 3 }]);
        world.Tables.CSVGlobalParam.AddRange(
            [new() { sKey = "HealthPerLevel", sValue = "4" }, new() { sKey = "LevelsPerDamage", sValue = "2" }]);
        var edda = new TestPlayer(world, "Edda");
        var vitals = edda.Player.Get<VitalState>();
        vitals.Health = 30;
        var atFirst = Gain();
        Assert.Equal((56, 104f), (vitals.Health, atFirst[EAttrType.HpMAx]));

        vitals.Health = 0;
        var next = Gain();
        Assert.Equal((0, 108f, atFirst[EAttrType.Atk] + 1), (vitals.Health, next[EAttrType.HpMAx], next[EAttrType.Atk]));

        // On the last level there is nothing more to gain, and nothing is told.
        edda.Map.TakeAll();
        edda.Player.AddExperience(world.Server, 10);
        Assert.Empty(edda.Map.TakeAll());

        Dictionary<EAttrType, float> Gain()
        {
            edda.Player.AddExperience(world.Server, 10);
            return edda.Map.Take<S2CPlayerAttrChange>().attrs.ToDictionary(value => (EAttrType)value.type, value => value.value);
        }
    }
}
