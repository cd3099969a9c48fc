/*
 * Checks when spawn events ask the server for monsters. Each test writes table rows through Event,
 * adjusts the returned rows and only then calls InitEvt. Run advances the game and the spawner
 * together, turns the requests caught on the logic link into text such as "11x2 12x1" and empties
 * the catch, so each result covers only what is new. The last test leaves the spawner aside and
 * reads back exported and hand-written map files.
 */
using CSV;
using Engine;
using Game.ServerCore.pb;
using Game.Tests.Character;
using Game.Tests.Fakes;
using Zell.GameData;
using Zell.Scene;

namespace Game.Tests.Scene;

public sealed class SpawnEventTests : IDisposable
{
    const int Map = 7;

    readonly PlayerWorld game = new();
    readonly SentRequests sent = SentRequests.OnLogicLink();
    readonly FieldSceneSpawnMonster spawner = FieldSceneSpawnMonster.Instance;

    public void Dispose() => game.Dispose();

    [GameFact]
    public void Events_arm_each_other_and_release_their_rows_in_whole_seconds()
    {
        // A wave lists id#count pairs; the part that is no such pair is skipped and the rest still
        // comes. Among the next ids 99 has no row, and the event that names itself does not bring
        // its monsters again in the seconds that follow.
        Event(1, trigger: 1, condition: 2, "11#2;nonsense;12#1", "13#1").iListNextID = [1, 2, 99];
        Event(2, trigger: 2, condition: 2, "21#1").iInitialState = 0;
        Event(3, trigger: 4, condition: 0, "31#1");
        spawner.InitEvt(Map);
        // This kill comes before event 2 is armed and must not count: two more are still needed
        // later.
        spawner.AddKillCount();
        Assert.Equal("", Run(1.9f));
        Assert.Equal("11x2 12x1", Run(0.5f));
        // The first wave came between 1.9 and 2.4 s and the second is here by 3.2 s, at most 1.3 s
        // later. Its 1999 ms are thus cut to one whole second.
        Assert.Equal("13x1", Run(0.8f));

        spawner.AddKillCount();
        Assert.Equal("", Run(5));
        spawner.AddKillCount();
        Assert.Equal("21x1", Run(5));
    }

    [GameFact]
    public void An_area_and_a_step_of_the_guide_bring_monsters_to_their_places()
    {
        Event(1, trigger: 3, condition: 0, "11#1").AreaParam = [new(2, -1), new(4, -1), new(4, 1), new(2, 1)];
        // Both values are rounding ties that go to the even number: 10.5 becomes 10 and 11.5
        // becomes 12.
        Event(2, trigger: 6, condition: 1002, "21#1").SpawnPos = new(10.5f, 11.5f);
        var guide = NetData.Instance.GuideInfo = new NetGuideInfo();
        spawner.InitEvt(Map);
        foreach (var step in new[] { 1001, 1002 })
        {
            // Neither step 1001 nor step 1002 itself releases the team; it comes once the guide
            // has moved on to 1003.
            guide.CurGuide = new() { Data = new() { iGameGuideID = step } };
            Assert.Equal("", Run(1));
        }

        guide.CurGuide = new() { Data = new() { iGameGuideID = 1003 } };
        spawner.OnUpdate();
        // Looking with Of removes nothing, so this request shows up again in the Run below.
        Assert.Equal((10, 12), sent.Of<C2SAddMonsterResource>().Select(request => ((int)request.pos.x, (int)request.pos.y)).Single());
        game.Player.UpdatePosition(new(3, 0, 0));
        Assert.Equal("21x1 11x1", Run(1));
    }

    [GameFact]
    public void Some_come_only_for_who_has_one_or_two_companions_with_him()
    {
        // One battle hero is enough for the row with state 5, while the row with state 3 waits for
        // the second.
        Event(1, trigger: 5, condition: 0, "11#1").iInitialState = 3;
        Event(2, trigger: 5, condition: 0, "21#1").iInitialState = 5;
        var heroes = NetData.Instance.HeroData = new NetHeroData();
        spawner.InitEvt(Map);
        Assert.Equal("", Run(2));
        heroes.GetBattleHeroesDic()[1] = new HeroProperty();
        Assert.Equal("21x1", Run(2));
        heroes.GetBattleHeroesDic()[3] = new HeroProperty();
        Assert.Equal("11x1", Run(0.1f));
    }

    [GameTheory]
    [InlineData(1, false, "11x1")]
    [InlineData(1, true, "")]
    [InlineData(2, false, "")]
    public void An_area_says_nothing_of_somebody_who_is_dead_or_one_of_many(int alike, bool isDead, string came)
    {
        const int Copy = 7, Driver = 50, Serial = 1;
        var tables = LocalData.Instance;
        var row = Event(1, trigger: 3, condition: 0, "11#1");
        row.iInitialState = 4;
        row.AreaParam = [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)];
        tables.MonsterGenerator[Driver] = new() { iID = Driver, iMaxHP = 10 };
        // A second table row of the same kind is enough to silence the event, although the
        // server's answer names only serial 1.
        for (var serial = Serial; serial < Serial + alike; serial++)
            tables.MapResContainer.Append(new() { iMapCopyID = Copy, iInMapSrl = serial, iDataType = 1, iDataId = Driver, sPosInfo = "0#0#0" });
        var visit = new ProtoMapFarmEnterResponse { stageId = Copy };
        visit.mapRes.Add(new ProtoMapResource { resType = 1, resId = Serial, resDataId = Driver, resHp = isDead ? 0 : 10, isDone = isDead });
        NetData.Instance.FarmMapResource = new NetFarmMapResource(Map, visit);
        spawner.InitEvt(Map);
        Assert.Equal(came, Run(1));
    }

    [GameFact]
    public void A_team_waits_while_too_many_are_around()
    {
        Event(1, trigger: 5, condition: 0, "11#1").iMonsterNumMax = 1;
        var pool = game.Player.TargetPool!;
        spawner.InitEvt(Map);
        pool.Count = 2;
        pool.Targets = [new(), new()];
        // Without a frame the planted count of 2 exceeds the limit of 1 and holds the team back.
        // The frame that Run advances first is what lets it come.
        spawner.OnUpdate();
        Assert.Empty(sent.Take());
        Assert.Equal("11x1", Run(0.1f));
    }

    [GameFact]
    public void What_designers_export_is_read_again()
    {
        var tables = LocalData.Instance;
        tables.LocalNPCGenerators[12] = new() { iID = 12, iConfigID = 1 };
        tables.MonsterGenerator[5] = new() { iID = 5, iConfigID = 1, iMonsterAI = 5 };
        tables.MonsterAI[5] = new();
        var folder = Directory.CreateTempSubdirectory().FullName;
        World.Current.Get<DataFolders>().Writable = Path.Combine(folder, "game", "data");
        var group = new SceneObject("people").Add<NPCGroup>();
        group.mapId = Map;
        group.generatorId = 12;
        group.genCount = 2;
        group.EditorGenerateNPC();
        group.Object[0].Transform.Position = new(105.54f, 0, -33);
        group.Object[0].Transform.Rotation = Rotation.Yaw(-90);
        group.ExportAll();

        var archive = new ArchiveWriter();
        archive.Add("MapData/people", new TextAsset(File.ReadAllBytes(Path.Combine(folder, "game/data/Zell/Resources/MapData/NPC_7.txt"))));
        // Of these four rows only the second leaves a monster, at x 3 and z 4.
        archive.Add("MapData/mobs", new TextAsset("1,5#1.0#2.0#0.0\n7,5#3#4#0\r\n1,5#1#2#0,1#2\n0,6#0#0#0"));
        // The unreadable pair in row 2 ends the reading: row 3 is well formed, yet only the reeds
        // are found.
        archive.Add("MapData/MonsterZone_7", new TextAsset("1,reeds,2#3\n2,mud,x#y\n3,never,0#0"));
        archive.Save(Path.Combine(folder, "archive"));
        World.Current.Get<BuiltIn>().Archive = AssetArchive.Open(Path.Combine(folder, "archive"));
        var people = new NpcGenInfo(Map, "people");
        var mobs = new MonsterGenInfo(Map, "mobs");
        Directory.Delete(folder, true);

        // Two people share generator 12, which makes two entries but one unique unit. The export
        // keeps one decimal, so 105.54 comes back as 105.5.
        Assert.Equal((2, 1, new(105.5f, 0, -33)), (people.AllLocalGens.Count, people.UniqueUnits.Count, people.Npcs[12].Position));
        Assert.Equal((-1, 0.7f), (MathF.Round(people.Npcs[12].Dir.X, 3), people.Npcs[12].Raidus));
        Assert.Equal((new(3, 0, 4), "reeds"), (mobs.Monsters.Single().Value.Position, mobs.AllZones.Single().Desc));
        game.World.Expect("寻路类型但数据长度不对");
        game.World.Expect("MonsterGenInfo 加载解析失败");
    }

    /// <summary>An armed event whose waves come at 0 and 1999 milliseconds.</summary>
    static CSVSceneSpawnMonster Event(int id, int trigger, int condition, params string[] waves)
    {
        var tables = LocalData.Instance;
        var row = tables.SceneSpawnMonsters[id] = new()
        {
            iID = id,
            iInitialState = 1,
            TriggerType = trigger,
            Condition = condition,
            iListMonsterTeamID = [id],
            iMonsterNumMax = -1,
        };
        // The list holds the same row objects, so what a test changes on the returned row still
        // reaches the spawner.
        tables.SceneSpawnMonsterLst[Map] = [.. tables.SceneSpawnMonsters.Values];
        tables.SpawnMonsterLst[id] =
            [.. waves.Select((wave, index) => new CSVSpawnMonster { iTime = index * 1999, sMonsterIDAndNum = wave })];
        return row;
    }

    string Run(float seconds)
    {
        // Starting half a step in keeps float rounding from adding or losing a frame: 0.5 s gives
        // 5 frames and 0.1 s gives one.
        for (var passed = 0.05f; passed < seconds; passed += 0.1f)
        {
            game.World.Frames(1, 0.1f);
            spawner.OnUpdate();
        }

        var asked = sent.Of<C2SAddMonsterResource>().Select(request => $"{request.monster[0].key}x{request.monster[0].value}");
        // The projection above is lazy and runs only in the Join, so what Of returned has to
        // outlast this emptying.
        sent.Take();
        return string.Join(' ', asked);
    }
}
