using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using static Game.Tests.State.StateWorld;

namespace Game.Tests.State;

public sealed class MainPlayerTests : IDisposable
{
    readonly StateWorld world = new();

    public void Dispose() => world.Dispose();

    [GameTheory]
    [InlineData(101, 2, 101, false)]
    [InlineData(107, 1, 90, true)]
    [InlineData(999, 2, 999, false)]
    public void A_shared_map_is_left_for_home(int map, int state, int expected, bool isHome)
    {
        AddMaps();
        var player = Player(map: new() { toMapId = map, state = state, walkType = 3 });
        Assert.Equal((expected, isHome), (player.CurMapId, player.IsHome));
        Assert.Equal(isHome ? (0, 2) : (3, 2), (player.CurMapState.walkType, player.CurMapState.state));
    }

    [GameFact]
    public void Visits_end_where_the_walk_had_led()
    {
        AddMaps();
        var player = Player(map: new() { toMapId = 101, state = 2 });
        player.OnEnterSyncMap(108);
        Assert.Equal((108, true, true, false), (player.CurMapId, player.IsSyncMap, player.IsTeamMap, player.IsHome));
        player.OnPutAshore();
        Assert.True(player.IsPutAshore);
        player.OnQuitSyncMap();
        Assert.Equal((101, false, false), (player.CurMapId, player.IsSyncMap, player.IsPutAshore));

        player.OnVisitFriend();
        Assert.Equal((90, true, false), (player.CurMapId, player.IsFriendHome, player.IsHome));
        player.OnQuitVisitFriend();
        player.OnNarrateGuide();
        Assert.Equal((21000, true), (player.CurMapId, player.IsNarrateGuide));
        player.ResetMapState(new() { toMapId = 90, state = 2 });
        Assert.True(player.IsHome);
    }

    [GameFact]
    public void Without_hit_points_the_player_waits_to_be_rescued()
    {
        var player = Player();
        player.UpdateHp(-20);
        Assert.Equal([CharacterMsg.MsgCode.NearDeath, UIMsg.MsgCode.EnterNearDead], world.Posted);
        world.World.Frames(1, 10);
        Assert.Equal((true, 20), (player.IsNearDeathState, player.DeadWaitTime));

        player.UpdateHp(0);
        Assert.Equal(2, world.Posted.Count);
        player.UpdateHp(500);
        Assert.Equal((CharacterMsg.MsgCode.Rescured, 100, true), (world.Posted[^1], player.CurHP, player.IsNearDeathState));
        player.Relived();

        player.RecvWeakingTime = 30;
        player.UpdateHp(0);
        Assert.Equal((false, 3), (player.IsNearDeathState, world.Posted.Count));
        world.World.Frames(1, 10.6f);
        Assert.Equal(20, player.CurWeakTime);
        world.World.Frames(1, 31);
        Assert.Equal(0, player.CurWeakTime);
    }

    [GameFact]
    public void Purchases_of_stamina_are_counted_by_the_whole_date()
    {
        NetData.Instance.ServerTime = new GlobalDate(Millis(2030, 1, 31), 0);
        var player = Player(new() { roleId = Role, physicalPowerBuyTimes = 2 });
        player.PostBoughtStamina();
        Assert.Equal((3, Tables.Globals.FourthBuyPowerNeedGod), (player.PowerBoughtCount, player.BuyPowerNeedGold));

        NetData.Instance.ServerTime.Snyc(Millis(2030, 3, 31));
        player.PostBoughtStamina();
        player.PostBoughtStamina();
        Assert.Equal((2, Tables.Globals.ThirdBuyPowerNeedGod), (player.PowerBoughtCount, player.BuyPowerNeedGold));
        Assert.Equal(0, player.StaminaCD);
        player.OnPhysicalPowerInfo(10, 30);
        world.World.Frames(1, 9.5f);
        Assert.Equal(21, player.StaminaCD);
    }

    [GameFact]
    public void The_roles_own_skill_cools_down()
    {
        Tables.DefaultCharacters[Role].iFakeDeadSkill = 900;
        Tables.SkillMains[900] = new() { fCoolTime = 0.5f };
        var player = Player();
        Assert.Equal((0, 0), (player.RoleSkillCoolTime, player.RoleSkillCoolRate));
        player.StartCoolRoleSkill();
        Assert.Equal(0.5f, player.RoleSkillCoolRate);
        world.World.Frames(1, 1);
        Assert.Equal(0, player.RoleSkillCoolTime);
    }

    [GameFact]
    public void Somebody_who_is_shown_beside_the_player_changes_nothing_of_his()
    {
        var player = Player();
        player.Attr[EAttrType.Def] = 9;
        var record = new ProtoPlayerInfo { roleId = Role, playerName = "Pearl", curHP = 30, infect = 60 };
        record.roleEquips = new() { HeadInfo = Item("8:4*1@0") };
        record.attrs.Add(new() { type = (int)EAttrType.Atk, value = 77 });
        var other = new NetCharacterInfo(5, record);
        Assert.Equal((30, 60, 9, "Model/helmet"), (other.CurHP, other.CurInfect, other.Attr[EAttrType.Def], other.HeadPath));
        Assert.Equal((100, 0, 0), (player.CurHP, player.CurInfect, player.Attr[EAttrType.Atk]));
    }

    [GameTheory]
    [InlineData(0, "Model/helmet")]
    [InlineData(Role, "Model/helmet")]
    [InlineData(2, "", "装备数据与角色类型不匹配")]
    public void Clothes_fit_their_role_or_everybody(int madeFor, string head, params string[] errors)
    {
        Tables.Equipment[Helmet].iRoleType = madeFor;
        var player = Player(new() { roleId = Role, roleEquips = new() { HeadInfo = Item("8:4*1@0") } });
        Assert.Equal(head, player.HeadPath);
        Assert.Equal(0, player.GetEquipItemId(NetEquipmentSlot.head));
        Array.ForEach(errors, world.World.Expect);
    }

    [GameFact]
    public void Positions_that_no_body_has_are_reported()
    {
        var player = Player();
        Assert.Null(player.GetEquipSlot(0));
        Assert.Null(player.GetEquipSlot(9));
        world.World.Expect("不存在的装备位置 ： 0");
        world.World.Expect("不存在的装备位置 ： 9");
    }

    [GameFact]
    public void A_death_takes_everything()
    {
        var player = Player();
        player.Inventory = new NetInventory(Items("1:3*1@0 2:2*4@1"), []);
        player.WearEquip(new NetWeaponItem(Item("5:3*1@0")));
        world.Posted.Clear();
        player.DeathClear();
        Assert.True(player.Inventory.IsPocketEmpty());
        Assert.Empty(player.UsableCollectTools);
        Assert.Equal([CharacterMsg.MsgCode.SnycAppearance, CharacterMsg.MsgCode.CollectToolRemoved], world.Posted[^2..]);
    }

    static long Millis(int year, int month, int day) =>
        new DateTimeOffset(year, month, day, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();

    static void AddMaps()
    {
        foreach (var (id, type) in new[] { (90, 1), (101, 2), (107, 7), (108, 8), (21000, 2) })
            Tables.MapConfig[id] = new CSVMapConfig { iMapID = id, iMapType = type };
    }
}
