/*
 * Checks the values that fighters, people and vehicles get from the tables and from the server's
 * messages. The constructor adds one monster with its model and two AI rows to what StateWorld
 * already holds, and tests add the further rows they need before they build an object. Most
 * objects start from the map resource that Resource makes, with 200 hit points and data id 101,
 * which is why the generator rows carry that id. The tests then feed in damage, attributes or
 * equipment and read the properties back.
 */
using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using static Game.Tests.State.StateWorld;

namespace Game.Tests.State;

public sealed class PropertyTests : IDisposable
{
    readonly StateWorld world = new();

    public PropertyTests()
    {
        Tables.ModelConfigs[1] = new() { sModelPath = "alive", sAnimPath = "clips", sCorpsePath = "dead", fArrCollider = [3, 2, 4] };
        // The AI rows differ only in sight: row 1 sees 7 far, row 2 has none. The guard dog test
        // tells them apart by that.
        Tables.MonsterGenerator[101] = new() { iConfigID = 1, iMaxHP = 300, iAttack = 30, fChaseSpeed = 5, iMonsterAI = 1, iAI2 = 2 };
        Tables.MonsterAI[1] = new() { iAIID = 1, fEyeSight = 7 };
        Tables.MonsterAI[2] = new() { iAIID = 2 };
    }

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_monster_of_the_map_has_the_hit_points_that_the_server_tells()
    {
        var monster = new FarmNetMonsterProperty(Resource("600=300"), new(1, 2, 3), 90, null);
        // The table's speed of 5 is spread a little from monster to monster, hence a range and not
        // one value.
        Assert.InRange(monster.ChaseSpeed, 4.5f, 5.45f);
        // The two numbers of the resource's position are x and z, with y at 0; the vector handed
        // to the constructor does not show here.
        Assert.Equal((new Vector3(12, 0, -40), 2.5f), (monster.SpawnPos, monster.ColliderRadius));
        Assert.Equal(("alive", 7), (monster.ModelPath, monster.CombatSight));

        // A hit dealt here leaves the hit points alone, because the server decides them.
        // OnNetDamaged takes the new total, not a loss, and keeps it from 0 to the maximum: 500
        // becomes 300 and -5 becomes 0, which also switches to the corpse's model.
        monster.OnDamage(50, 0, 0, false, 0);
        Assert.Equal(200, monster.CurHP);
        monster.OnNetDamaged(500);
        Assert.Equal((300, false), (monster.CurHP, monster.IsDone));
        monster.OnNetDamaged(-5);
        Assert.Equal((0, true, "dead", ""), (monster.CurHP, monster.IsDone, monster.ModelPath, monster.AnimPath));
        Assert.Equal([UIMsg.MsgCode.UpdateMonsterHp, UIMsg.MsgCode.UpdateMonsterHp], world.Posted);
    }

    [GameFact]
    public void The_player_reports_his_hits_on_monsters_himself()
    {
        var sent = SentRequests.OnLogicLink();
        var player = new Engine.SceneObject("player").Add<MainPlayerComponent>();
        // OnDamage is not handed this component, so it is registered before the hits fall.
        player.RegisterToSceneMgr();
        new FarmNetMonsterProperty(Resource(""), default, 0, null).OnDamage(9, 1, 77, true, 3);
        // This hit must not be reported. Both targets would show 8 as their id, so it is skill 77
        // in the request that proves the monster's hit was the one sent.
        new BattleNpcProperty(Resource(""), 5, 8, null).OnDamage(9, 2, 78, true, 3);
        world.World.Expect("BattleNpc生成器不存在, id：101");
        player.OnUpdateMapResAttackRequst();
        var report = Assert.Single(sent.Of<C2SDungeonFightAction>());
        Assert.Equal((77, 8L), (report.skillId, Assert.Single(report.hits).fighter.dataid));
    }

    [GameFact]
    public void A_synchronised_monster_walks_until_it_chases()
    {
        var monster = new SyncNetMonsterProperty(new() { monsterId = 101, monsterSrl = 5 });
        Assert.NotEqual(0, monster.ChaseSpeed);
        monster.OnRefreshAttr([new() { type = 300, value = 6 }, new() { type = 2900, value = 1.5f }]);
        Assert.Equal((6, 1.5f), (monster.ChaseSpeed, monster.Attr.MoveSpeed));
        // A chase speed equal to the walking speed of 1.5 is not taken over, so the 6 from before
        // remains.
        monster.OnRefreshAttr([new() { type = 300, value = 1.5f }]);
        Assert.Equal(6, monster.ChaseSpeed);
    }

    [GameTheory]
    [InlineData(0, false, 30, 7)]
    [InlineData(1, false, 30, 0)]
    [InlineData(0, true, 60, 7)]
    public void A_guard_dog_never_dies_and_fights_harder_in_a_raid(int state, bool isRaid, float attack, float sight)
    {
        // The raid has to be in place before the dog is made; its attack is then 30 doubled, 60.
        if (isRaid)
            NetData.Instance.HomeData = new RobNetHomeLand(0);
        var dog = new HomePetProperty(4, 101, null, state);
        // The server's -40 would be death for a monster, but a dog stops at 1.
        dog.OnNetDamaged(-40);
        Assert.Equal((1, attack, sight), (dog.CurHP, dog.Attr[EAttrType.Atk], dog.CombatSight));
    }

    [GameTheory]
    [InlineData(-8, "Ada Pike", "Bert Roe")]
    [InlineData(3, "Bert Roe", "Bert Roe")]
    public void A_hostile_person_is_dressed_and_always_has_the_same_name(long serial, params string[] names)
    {
        // The empty part and the word in the list are passed over, which leaves the helmet and the
        // axe.
        Tables.BattleNPCGenerator[101] = new() { iRoleType = Role, sWearEquips = $"{Helmet};;abc;{Axe}" };
        Tables.DefaultCharacters[Role].iConfigID = 1;
        Tables.DefaultCharacters[Role].iBaseSkill = 11;
        Assert.Equal("", new BattleNpcProperty(Resource(""), 5, serial, null).Name);

        CSVRandomName.DataList.Add(new() { sFirstName = "Ada ", sSurname = "Pike" });
        CSVRandomName.DataList.Add(new() { sFirstName = "Bert ", sSurname = "Roe" });
        // The name follows from the serial, so a second object with the same serial must repeat
        // it, and a negative serial has to work too. First name and surname are simply joined,
        // hence the space after "Ada".
        var person = new BattleNpcProperty(Resource(""), 5, serial, null);
        Assert.Contains(person.Name, names);
        Assert.Equal(person.Name, new BattleNpcProperty(Resource(""), 5, serial, null).Name);
        Assert.Equal((5, 4, "Model/helmet", 0), (person.CurHP, person.Attr[EAttrType.Def], person.HeadPath, person.AtkSkillID));
        // The parts of a tuple are evaluated from left to right: the first call takes the axe, the
        // second finds none, and only then is the skill read, now the role's base skill 11 instead
        // of 0.
        Assert.Equal((true, false, 11), (person.OnRipOffItem(Axe), person.OnRipOffItem(Axe), person.AtkSkillID));
        // Items that are handed in replace the generator's list, so with a helmet alone there is
        // no axe to hold.
        Assert.Null(new BattleNpcProperty(Resource(""), 5, serial, Items("1:4*1@0")).EquipedWeapon);
    }

    [GameFact]
    public void Another_player_falls_and_is_rescued()
    {
        NetData.Instance.ServerTime = new GlobalDate(1000, 0);
        var record = new ProtoBattlePlayerBasic { playerId = 3, roleId = Role, playerLevel = 1, deathTime = 5000 };
        record.components.AddRange([new() { key = 6, value = Rucksack }, new() { key = 2, value = Helmet }]);
        var pawn = new NetPawnProperty(record);
        Assert.Equal((EFaction.EnemyPlayer, Rucksack), (pawn.Faction, pawn.GetEquipmentSlotItemId(7)));
        // The wait is the time of death less the server's time, 5000 - 1000. A later report of
        // 9000 does not lengthen it for somebody who is already down.
        Assert.Equal((true, 4000), (pawn.IsNearDeathState, pawn.DeadWaitTime));
        pawn.OnNetEnterNearDeath(9000);
        Assert.Equal(4000, pawn.DeadWaitTime);
        pawn.Rescured(35);
        Assert.Equal((35, false), (pawn.CurHP, pawn.IsNearDeathState));

        pawn.RecvWeakingTime = 5;
        pawn.OnDeath();
        Assert.Equal((0, false), (pawn.CurHP, pawn.IsNearDeathState));
        Tables.MapConfig[90] = new() { iMapID = 90, iMapType = 1 };
        // The main player stands on map 90 unless told otherwise, hence the map's row with that id
        // just above.
        Player();
        pawn.UpdateFaction();
        Assert.Equal(EFaction.Player, pawn.Faction);
    }

    /// <summary>
    /// A head slot of 0 shows hair instead of a helmet. The form's hair style 9 has no row, so the
    /// role's own style 5 is used.
    /// </summary>
    [GameTheory]
    [InlineData(Helmet, "Model/helmet", "")]
    [InlineData(0, "hair", "")]
    public void A_late_self_wears_what_its_owner_wore(int head, string expected, string body)
    {
        Tables.DefaultCharacters[Role].iHairStyle = 5;
        Tables.HairStyle[5] = new() { sHairModelPath = "hair" };
        Tables.HairColor[0] = new() { fArrHairColorValue = [255, 0, 0] };
        Tables.BodyColor[0] = new() { fArrBodyColorValue = [0, 0, 0] };
        var form = new ProtoMonsterForm { roleId = Role, playerHairStyle = 9 };
        form.equips.Add(head);
        var late = new RoleZombieFormInfo(form);
        Assert.Equal((expected, body, head), (late.HeadPath, late.ModelPath, late.GetEquipItemID(2)));
    }

    [GameFact]
    public void People_to_look_at_take_only_colours_that_exist()
    {
        Tables.DefaultCharacters[Role].iConfigID = 1;
        // Colons part the entries and a semicolon parts item from count: "5;2", "x;3" and "7;1".
        // The middle one has no readable item and is dropped.
        Tables.DefaultCharacters[Role].sUnlockItem = "5;2:x;3:7;1";
        Tables.HairColor[3] = new() { iHairColorID = 3, fArrHairColorValue = [255, 0, 0] };
        var person = new LockedRestRoleDisplayInfo(Role);
        person.SetHairColor(3);
        // Colour 4 has no row, so the person keeps colour 3.
        person.SetHairColor(4);
        Assert.Equal((3, 9, 3), (person.HairId, person.Country, person.HairColorId));
        Assert.Equal([(5, 2), (7, 1)], person.lUnlockItem.Select(item => (item.itemId, item.itemCount)));

        var resting = new RestRoleDisplayInfo(new(new() { roleId = Role, hp = 12, contry = 4, head = Item("1:4*1@0") }, 0));
        Assert.Equal((12, 4, 4), (resting.CurHP, resting.Country, resting.Attr[EAttrType.Def]));
    }

    [GameFact]
    public void A_vehicle_has_the_values_of_its_level()
    {
        Tables.CarInfos[1] = new() { iID = 1, iModelID = 1, sName = "Van", fListDefense = [5, 6], iListHpMax = [100, 200] };
        var player = Player();
        player.RefreshMyCar(null);
        Assert.Null(player.MyCar);
        // Levels count from 1, so level 2 takes the second value of each list: defence 6 and 200
        // hit points.
        player.RefreshMyCar(new() { id = 1, buildSrl = 9, level = 2, hp = 150, carName = "Rosinante" });
        var car = player.MyCar!;
        Assert.Equal(("Rosinante", 150, 200, 6, 9), (car.Name, car.CurHP, car.Attr.MaxHP, car.Attr[EAttrType.Def], car.GarageSrl));
        // Level 7 lies beyond both lists; the car held from before must still show the maximum of
        // 200.
        player.RefreshMyCar(new() { id = 1, level = 7, hp = 1 });
        Assert.Equal(200, car.Attr.MaxHP);
    }

    static ProtoMapResource Resource(string attributes)
    {
        var resource = new ProtoMapResource { resId = 8, resDataId = 101, resHp = 200 };
        resource.pos.AddRange([12, -40]);
        if (attributes != "")
            resource.attrs.Add(new() { type = 600, value = 300 });
        return resource;
    }
}
