/*
 * Checks how rows turn the texts of their columns into typed values. Each test fills a row by hand
 * and passes it to Read, which has the row parse itself against the TableSet; the results are then
 * read from the row. Complaints about bad text land in errors through ReportError, where tests
 * count or compare them.
 */
using System.Numerics;
using CSV;

namespace Tables.Tests;

public class RowTests
{
    readonly List<string> errors = [];
    readonly TableSet tables;

    /// <summary>
    /// xUnit creates the class anew for each case, so errors holds only that case's complaints.
    /// </summary>
    public RowTests() => tables = new() { ReportError = errors.Add };

    /// <summary>
    /// An entry without a comma stops the reading: "3;1,101" yields nothing, not slot 1. A repeated
    /// slot keeps its last value.
    /// </summary>
    [Theory]
    [InlineData("1,101;2,102;3", "1 101|2 102")]
    [InlineData("3;1,101", "")]
    [InlineData("1,101;1, 105", "1 105")]
    [InlineData("", "")]
    public void A_vehicle_knows_its_slots(string text, string slots)
    {
        var car = Read(new CSVCarInfo { sSlotNum = text, sSlotUnlockBlueprint = "2,5001,1;3,5002" });

        Assert.Equal(slots, string.Join('|', car.mSoltDic.Select(s => $"{s.Key} {s.Value}")));
        Assert.Equal((5001, 1), car.GetSoltUnLockBlueprint(2));
        Assert.Equal((0, 0), car.GetSoltUnLockBlueprint(3));
        Assert.Equal(0, car.GetSolt(99));
    }

    /// <summary>
    /// The bound 45 belongs to the lower band: it still takes 100 percent, while 45.5 takes 90.
    /// Angles past 180 and NaN get full speed.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(45, 1)]
    [InlineData(45.5f, 0.9f)]
    [InlineData(135, 0.8f)]
    [InlineData(180, 0.7f)]
    [InlineData(200, 1)]
    [InlineData(float.NaN, 1)]
    public void Speed_depends_on_the_direction(float angle, float factor) =>
        Assert.Equal(factor, Read(new CSVCharacter { sTowardSpeedPer = "100,90,80,70" }).GetSpeedPre(angle));

    /// <summary>
    /// The remainder is dropped toward zero, so -250 gives -2, not -3.
    /// </summary>
    [Fact]
    public void Money_is_kept_in_whole_units() =>
        Assert.Equal([5, -2, 0], new[] { 599, -250, 99 }.Select(price => Read(new CSVCashStore { iPrice = price }).iPrice));

    /// <summary>
    /// The row remembers its last angle between calls, so the order of shots matters. Neighbouring
    /// shots differ by at most fRotationMaxDeviation, here 5; the change from 10 to -5 after a
    /// pause of 2.5 shows that the drift began anew.
    /// </summary>
    [Fact]
    public void Shots_of_a_volley_drift_instead_of_jumping()
    {
        var bullet = Read(new CSVEvtBullet { sRotationRange = "-30;30#5#0;0", fRotationMaxDeviation = 5 });
        var draws = new Queue<float>([20, 0, 0, 0, -20]);
        float Shoot(float now) => bullet.GetRangeAngle(0, now, (low, high) => draws.Dequeue());

        Assert.Equal([5, 10, 15, 10], new[] { 0f, 1, 2, 3 }.Select(Shoot));
        Assert.Equal(0, bullet.GetRangeAngle(2, 3, (_, _) => throw new InvalidOperationException()));
        Assert.Equal(-5, Shoot(5.5f));
    }

    /// <summary>
    /// Weights add up: with 10 and 30, draws 0 to 9 give trigger 5, 10 to 39 give 7, and 40 gives
    /// 0. A trailing semicolon is reported, an unreadable weight is not.
    /// </summary>
    [Theory]
    [InlineData("10#5;30#7", 0, 5, 5, 7, 0)]
    [InlineData("10#5;", 1, 5, 5, 0, 0)]
    [InlineData("10#5;x#7", 0, 5, 5, 0, 0)]
    [InlineData("", 0, 0, 0, 0, 0)]
    public void Triggers_are_drawn_by_weight(string text, int problems, params int[] drawn)
    {
        var copy = Read(new CSVMapCopy { sMonsterTrigger = text });

        Assert.Equal(drawn, new[] { 0, 9, 10, 40 }.Select(copy.TriggerAt));
        Assert.Equal(problems, errors.Count);
    }

    [Fact]
    public void Places_are_read_from_their_texts()
    {
        var map = Read(new CSVMapConfig { sVehiclePosAndRota = "3#4#90" });
        Assert.Equal((new Vector3(3, 0, 4), 90), (map.VehiclePos, map.VehicleAngle));

        Read(new CSVMapConfig { iMapID = 7, sVehiclePosAndRota = "3#4" });
        Assert.Equal("地图表-ID7   sVehiclePosAndRota 配置出错", Assert.Single(errors));

        Assert.Equal(new(1.5f, 0, -2), Read(new CSVFollowPoint { sFollowPointPos = "1.5,-2" }).Position);
    }

    [Fact]
    public void A_spawn_event_knows_its_trigger_and_its_broadcast()
    {
        var spawn = Read(new CSVSceneSpawnMonster
        {
            sTriggerConditions = "3",
            sParam = "1#2;3;4#5",
            sSpecialSpawnPos = "1.5#2#3#0",
            sTipsBroadcast = "3;10;30;Zombies in {0} s",
        });

        Assert.Equal([new(1, 2), new(3, 0), new(4, 5)], spawn.AreaParam);
        Assert.Equal((new Vector2(1.5f, 2), 3), (spawn.SpawnPos, spawn.SpawnDis));
        Assert.Equal((3, 10, 30, "Zombies in {0} s"), (spawn.TipCount, spawn.TipTime, spawn.TipTotalTime, spawn.TipContent));

        Read(new CSVSceneSpawnMonster { iID = 8, sTriggerConditions = "2", sParam = "5", sTipsBroadcast = "3;10;30" });
        Assert.Equal("场景动态刷怪配置   ID : 8 TipsBroadcast 配置错误！", Assert.Single(errors));
        // Condition 1 needs a number in sParam; the failure is thrown, not reported.
        Assert.Throws<FormatException>(() => Read(new CSVSceneSpawnMonster { sTriggerConditions = "1" }));
    }

    T Read<T>(T row) where T : ICSVTable
    {
        row.PrePostDeserialize(tables);
        return row;
    }
}
