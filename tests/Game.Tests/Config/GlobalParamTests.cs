/*
 * Feeds key and value rows to a GlobalParam and checks which of its public fields change. Keys are
 * matched exactly, including case, and a key may differ from the name of its field: ClanId sets
 * ClansBuildId, while a row keyed ClansBuildId leaves the default 4330.
 */
using Zell.GameData;

namespace Game.Tests.Config;

public sealed class GlobalParamTests : IDisposable
{
    readonly TestWorld world = new();
    readonly GlobalParam globals = new();

    public void Dispose() => world.Dispose();

    [GameTheory]
    [InlineData("ClanId", "25", nameof(GlobalParam.ClansBuildId), "25")]
    [InlineData("ClansBuildId", "25", nameof(GlobalParam.ClansBuildId), "4330")]
    [InlineData("friendslimit", "25", nameof(GlobalParam.FriendsLimit), "100")]
    [InlineData("ItemEffect_1", "a/b", nameof(GlobalParam.ItemEffect_1), "a/b")]
    [InlineData("SleepSpeedUpGold", "0.25", nameof(GlobalParam.SleepSpeedUpGold), "0.25")]
    [InlineData("ModelSoundRange", "abc", nameof(GlobalParam.ModelSoundRange), "0", 1)]
    [InlineData("MapRefreshMonsterSpawnRange", "10", nameof(GlobalParam.MapRefreshMonsterSpawnRange), "15 25", 1)]
    [InlineData("RoleZombieMapLevelIconColor", "1;x;0.5;7", nameof(GlobalParam.RoleZombieMapLevelIconColor), "1 0 0.5", 1)]
    [InlineData("IsCompileStoryGuide", "2001", nameof(GlobalParam.IsCompileStoryGuideId), "2001")]
    [InlineData("IsCompileStoryGuide", "2001", nameof(GlobalParam.IsCompileStoryGuideGroupId), "100")]
    [InlineData("IsCompileStoryGuide", "2001;7", nameof(GlobalParam.IsCompileStoryGuideGroupId), "7")]
    public void A_row_sets_the_value_of_its_key(string key, string text, string field, string value, int errors = 0)
    {
        globals.Append(new() { sKey = key, sValue = text });

        // Reads the field by reflection, so the name must be that of a public field. Arrays are
        // joined with spaces: "1;x;0.5;7" becomes "1 0 0.5", as x turns into 0 and the fourth part
        // is dropped, while a lone "10" leaves the default pair 15 and 25.
        var found = typeof(GlobalParam).GetField(field)!.GetValue(globals);
        Assert.Equal(value, found is float[] items ? string.Join(' ', items) : $"{found}");
        for (; errors > 0; errors--)
            world.Expect("GlobalParam 解析");
    }

    [GameFact]
    public void The_last_row_sets_the_value_and_the_first_is_kept()
    {
        globals.Append(new() { sKey = "FriendsLimit", sValue = "50", iType = 1 });
        globals.Append(new() { sKey = "FriendsLimit", sValue = "80", iType = 1 });

        // The two ways of reading differ on repeated keys: the field takes the last row,
        // GetIntValue the first. A missing key gives 0 and a message.
        Assert.Equal((80, 50), (globals.FriendsLimit, globals.GetIntValue("FriendsLimit")));
        Assert.Equal(0, globals.GetIntValue("InfectMax"));
        world.Expect("CSVGlobalParam no find key : InfectMax");
    }
}
