using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The player's own character: also what he owns, where he is and what he may do again when.</summary>
public partial class MainPlayerInfo : NetCharacterInfo, IDisposable
{
    /// <summary>The server's time must be known, and no other main player.</summary>
    public MainPlayerInfo(ProtoPlayerInfo ret, ProtoPlayerMapState mapState) : base(0, ret)
    {
        GGold = ret.gold;
        Silver = ret.silver;
        Copper = ret.conversion;
        Phone = ret.phone;
        CurMapState = new NetPlayerMapState(mapState);
        FollowMapState();
        if (CurMapCfg?.iMapType == FieldSyncMapType)
        {
            CurMapState.Reset2Home();
            FollowMapState();
        }

        MyMountId = Tables.Mounts.GetValueOrDefault(CurMapState.walkType)?.iBuildID ?? 0;
        mSvrStaminaBoughtCount = ret.physicalPowerBuyTimes;
        SetUp(new PlayerRoleHairBody(ret.playerHairStyle, ret.playerHairColorId, ret.playerBodyColorId));
        ParseDrawingItem(ret.drawingItems);
        UpdateRoleZombie(ret.roleZombieMonsterMapIds);
        Attr.Refresh(ret.attrs);
    }

    /// <summary>A player without a server.</summary>
    public MainPlayerInfo(int classId) : base(classId)
    {
        CurMapState = new NetPlayerMapState();
        SetUp(new PlayerRoleHairBody(0, 0, 0));
    }

    public long GGold { get; set; }

    /// <summary>The money that other things are turned into.</summary>
    public long Copper { get; set; }

    public long Silver { get; set; }

    /// <summary>The last level whose pages the player has been given to read; null before he has come into the valley.</summary>
    public int? ToldLevel { get; set; }

    /// <summary>What he hasn't read yet of his new levels.</summary>
    public Queue<LevelPage> LevelPages { get; private set; } = [];

    /// <summary>The points that he had when he last looked at something to learn.</summary>
    public int SeenPoints { get; set; }

    /// <summary>How many times the player can still pay for a chat line.</summary>
    public long Phone { get; set; }

    /// <summary>Counts of blueprints by item.</summary>
    public Dictionary<int, int> DrawingItem { get; set; } = [];

    /// <summary>Null on foot.</summary>
    public ChariotProperty? MyCar { get; private set; }

    /// <summary>0 without a clan.</summary>
    public long PartyId { get; set; }

    public bool IsJoinedClan => PartyId > 0;

    /// <summary>Somebody asks to join the player's clan.</summary>
    public bool HasNewClanJoinMsg { get; set; }

    /// <summary>The maps on which the player's own late self walks.</summary>
    public List<int> RoleZombieMapIdLst { get; } = [];

    /// <summary>The scene events that are on.</summary>
    public List<int> EventId { get; private set; } = [];

    /// <summary>After a lost link he reads on where he was.</summary>
    public void ReadOn(MainPlayerInfo before)
    {
        ToldLevel = before.ToldLevel;
        LevelPages = before.LevelPages;
        SeenPoints = before.SeenPoints;
    }

    public void SetPartyId(long id)
    {
        PartyId = id;
        NetData.Instance.ChangeClan(id);
    }

    public void RefreshClip(long value) => Copper = value;

    public void SetSceneEventList(List<int>? ids) => EventId = ids ?? [];

    /// <summary>Answers whether the level rose.</summary>
    public bool UpdateLvExp(int lv, long exp)
    {
        var isHigher = lv > Level;
        if (isHigher)
        {
            mCsvLevlExp = Tables.GetLevelExp(lv);
            UISound.Play(PathDef.UISoundGroup.UISoundClipPath_LvUp);
        }

        Level = lv;
        CurExp = exp;
        return isHigher;
    }

    public override void UpdatePlayerInfo(ProtoPlayerInfo ret)
    {
        base.UpdatePlayerInfo(ret);
        UpdateRoleZombie(ret.roleZombieMonsterMapIds);
    }

    public void ParseDrawingItem(List<ProtoBaseItem> items)
    {
        DrawingItem.Clear();
        foreach (var item in items)
            DrawingItem[item.itemId] = item.itemCount;
    }

    public void UpdateRoleZombie(List<int>? ids)
    {
        RoleZombieMapIdLst.Clear();
        RoleZombieMapIdLst.AddRange(ids ?? []);
    }

    public void RefreshMyCar(ProtoHomeCar? car)
    {
        if (car is null)
            return;

        MyCar ??= ReferencePool.Acquire<ChariotProperty>();
        MyCar.Refresh(car);
    }

    /// <summary>Changes places with a person who rested at home.</summary>
    public void ResetFromRestRole(ProtoRestRole role)
    {
        if (!Tables.DefaultCharacters.TryGetValue(role.roleId, out var row))
            return;

        SetRole(row);
        mHairStyle = Tables.HairStyle.GetValueOrDefault(row.iHairStyle, mHairStyle!);
        SetColors(role.playerHairColorId, role.playerBodyColorId);
        CurHP = role.hp;
        CurHunger = role.hungry;
        CurThirsty = role.thirsty;
        CurBrain = role.brain;
        CurStamina = role.physicalPower;
        SetCountry(role.contry);
        Dress(NetEquipmentSlot.head, role.head);
        Dress(NetEquipmentSlot.torso, role.chest);
        Dress(NetEquipmentSlot.leg, role.leg);
        Dress(NetEquipmentSlot.feet, role.shoes);
        RefreshGrowthAttr();
        RefreshAttr();
        Drawing?.ResetDrawingList();
        ResetRoleSkillCDTime();
    }

    /// <summary>The server keeps the player's hit points.</summary>
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
    }

    public override void OnBuffDot(int damage, int buffId) =>
        NetworkManager.Instance.MapProxy?.ProtoBuffAttackedPlayerRequest(new() { buffId = buffId });

    public override void OnPolluted(int val) => NetworkManager.Instance.MapProxy?.ProtoMapPlayerPollutionRequest(new() { pollution = val });

    void SetUp(PlayerRoleHairBody looks)
    {
        NetData.Instance.NetStoreData = new NetStoreData(RoleType);
        NetData.Instance.mPlayerRoleHairBody = looks;
        ResetRoleSkillCDTime();
        RecallRoleSkill();
    }

    void Dress(int position, ProtoInventoryItem? data)
    {
        var slot = GetEquipSlot(position)!;
        if (data is null)
            slot.UnWear();
        else
            slot.Wear(new NetEquipment(data));
    }
}
