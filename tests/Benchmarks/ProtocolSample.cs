/*
 * Builds the message that the protocol benchmarks encode. Make fills the single parts in an
 * initializer and then the lists, which Many produces by calling a factory with the ids 1 to
 * count. All values follow from those ids, so each run measures the same content.
 */
using Game.ServerCore.pb;

namespace Benchmarks;

/// <summary>The state of a player with a grown home.</summary>
static class ProtocolSample
{
    public static ProtoEnterMapResponse Make()
    {
        var message = new ProtoEnterMapResponse
        {
            player = new ProtoPlayerInfo
            {
                playerId = 1_000_001,
                playerName = "Winifred",
                gold = 2500,
                playerLevel = 12,
                roleEquips = new ProtoRoleEquip { weaponInfo = Item(1) },
            },
            mapState = new ProtoPlayerMapState { fromMapId = 90, toMapId = 90, arriveTime = 1_700_000_000_000 },
            friends = new ProtoPlayerFriend(),
            systemSetting = new ProtoSystemSetting { music = 1, musicEffect = 1 },
            team = new ProtoPlayerTeam(),
            activity = new PBActivityState(),
        };
        message.pocketItems.AddRange(Many(10, Item));
        message.bagItems.AddRange(Many(20, Item));
        message.drawings.AddRange(Many(120, id => new ProtoDrawingInfo { drawingId = 2000 + id, isStudy = true }));
        message.friends.friends.AddRange(Many(30, id => new ProtoFriend { playerId = 1_000_000 + id, name = $"Neighbour {id}" }));
        message.emails.AddRange(Many(20, id => new ProtoEmail { emailId = id, emailTitle = "A parcel", content = "From the ferry." }));
        message.homeBuildings.AddRange(Many(400, Building));
        message.chapterList.AddRange(Many(7, Chapter));
        message.achieveList.AddRange(Many(40, id => new PbAchieveInfo { achieveType = id, achieveId = id * 100, completeNum = id }));
        return message;
    }

    /// <summary>
    /// The serial lies above the 32-bit range. Ids start at 1 in each list, so the weapon, the
    /// pocket, the bag and the crates repeat the same serials.
    /// </summary>
    static ProtoInventoryItem Item(int id) => new() { itemSrl = 9_000_000_000 + id, itemId = 1000 + id, itemCount = 20, equipLoc = id };

    static ProtoHomeBuilding Building(int id)
    {
        // The remainder runs from 0 to 8, so the kinds go round from 4231 to 4239: id 9 gives 4231
        // and id 10 gives 4232.
        var building = new ProtoHomeBuilding { buildSrl = 9_100_000_000 + id, buildId = 4231 + id % 9, buildPos = id * 37 };
        // Ids 10, 20 and so on to 400 go on to get a crate. That makes 40 crates of 15 items, or
        // 600 nested items.
        if (id % 10 != 0)
            return building;

        building.deptFunction = new ProtoHomeDepotFunction { name = "Crate" };
        building.deptFunction.inventory.AddRange(Many(15, Item));
        return building;
    }

    static PbChapterInfo Chapter(int id)
    {
        var chapter = new PbChapterInfo { chapterId = id };
        // Task ids carry their chapter: chapter 7 has the tasks 701 to 705.
        chapter.taskList.AddRange(Many(5, task => new PbChapterTaskInfo { taskId = id * 100 + task, completeNum = task }));
        return chapter;
    }

    static IEnumerable<T> Many<T>(int count, Func<int, T> make) => Enumerable.Range(1, count).Select(make);
}
