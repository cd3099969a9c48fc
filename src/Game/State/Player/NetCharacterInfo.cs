using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A human character as the server describes it: who it is, how it does and what it wears.</summary>
public partial class NetCharacterInfo : PlayerProperty
{
    const int DefaultRole = 1;
    const int OfflineLevel = 100;

    /// <summary>What comes with the role.</summary>
    static readonly EAttrType[] growth = [EAttrType.HpMAx, EAttrType.Atk, EAttrType.Def, EAttrType.Speed, EAttrType.RotateSpeed];

    string msName = "";
    int mnCountry;
    double mfLastUpdatedWeakTime = double.MinValue;
    int mRecvWeakingTime;

    /// <summary>An offline player. The tables must have the role.</summary>
    public NetCharacterInfo(int classId)
    {
        Level = OfflineLevel;
        SetRole(Tables.DefaultCharacters[classId]);
        mCsvLevlExp = Tables.GetLevelExp(1);
        msName = csvData.sName;
        CurHunger = csvData.iMaxHunger;
        CurThirsty = csvData.iMaxThirsty;
        CurBrain = csvData.iMaxBrain;
        CurStamina = csvData.iMaxStamina;
        InitEquipSlots(classId, null);
        RefreshGrowthAttr();
        RefreshAttr();
        CurHP = (int)Attr.MaxHP;
    }

    /// <summary>A player as the logic server knows him.</summary>
    public NetCharacterInfo(int netSrl, ProtoPlayerInfo ret)
    {
        NetSrl = netSrl;
        ReadWho(ret);
        mHairStyle = Tables.HairStyle.GetValueOrDefault(csvData.iHairStyle);
        ReadVitals(ret);
        CurInfect = ret.infect;
        CurOpenBoxSkilledNumber = ret.openBoxSkilledNumber;
        InitEquipSlots(csvData.iRoleType, ret.roleEquips);
        RefreshGrowthAttr();
        Attr.Refresh(ret.attrs);
        RefreshAttr();
    }

    /// <summary>A player as the battle server knows him.</summary>
    public NetCharacterInfo(ProtoBattlePlayerBasic ret)
    {
        SetRole(FindRole(ret.roleId));
        mHairStyle = Tables.HairStyle.GetValueOrDefault(csvData.iHairStyle);
        SetColors(ret.playerHairColorId, ret.playerBodyColorId);
        ReadWho(ret);
        InitEquipSlots(ret.components);
        Attr.Refresh(ret.attrs);
        CurHP = (int)Attr.CurHP;
    }

    public override int Country => mnCountry;

    public override string Name => msName;

    public override float RotateSpeed => Attr.TurnSpeed;

    public override float CrawlSpeed => csvData.fCrawlSpeed;

    public override float CombatSight => csvData.fCombatSight;

    public override EFaction Faction => EFaction.Player;

    /// <summary>The serial on a synchronised map; 0 elsewhere.</summary>
    public int NetSrl { get; set; }

    public long PlayerId { get; set; }

    /// <summary>Null for everybody but the main player.</summary>
    public NetInventory? Inventory { get; set; }

    public NetDrawing? Drawing { get; set; }

    public NetFriendData? Friends { get; set; }

    public bool IsOpeningChest { get; set; }

    public int CurPoint { get; set; }

    public long CurExp { get; set; }

    public int CurPollution { get; set; }

    public int CurHunger { get; set; }

    public int CurThirsty { get; set; }

    /// <summary>How sane the character is.</summary>
    public int CurBrain { get; set; }

    public int CurStamina { get; set; }

    public int CurInfect
    {
        get => (int)Attr.Infect;
        set => Attr.Infect = value;
    }

    public virtual Lacks Lacks => new((int)Attr.MaxHP - CurHP, csvData.iMaxHunger - CurHunger, csvData.iMaxThirsty - CurThirsty,
        csvData.iMaxBrain - CurBrain, CurInfect, CurPollution);

    public int CurOpenBoxSkilledNumber { get; set; }

    public override int CurWeakTime => (int)Math.Max(0, mRecvWeakingTime - Math.Floor(Time.Real - mfLastUpdatedWeakTime));

    /// <summary>Seconds for which the character stays weak from now on.</summary>
    public int RecvWeakingTime
    {
        set
        {
            mRecvWeakingTime = value;
            mfLastUpdatedWeakTime = Time.Real;
        }
    }

    /// <summary>The building that the character's vehicle comes from; 0 on foot.</summary>
    public int MyMountId { get; set; }

    public CSVLevel? mCsvLevlExp { get; protected set; }

    protected static LocalData Tables => LocalData.Instance;

    public override void UpdateFaction()
    {
    }

    /// <summary>Keeps the hit points between 0 and their maximum.</summary>
    public override void RefreshAttr() => SetLimitedHp(CurHP);

    public override void UpdatePlayerInfo(ProtoPlayerInfo ret)
    {
        ReadWho(ret);
        mHairStyle = Tables.HairStyle.GetValueOrDefault(ret.playerHairStyle, mHairStyle!);
        ReadVitals(ret);
        InitEquipSlots(csvData.iRoleType, ret.roleEquips);
        RefreshGrowthAttr();
        RefreshAttr();
        Attr.Refresh(ret.attrs);
    }

    /// <summary>
    /// Sets the attributes that come with the role. As soon as the main player is known, others are shown with a copy of his, and his own
    /// are the server's business.
    /// </summary>
    public void RefreshGrowthAttr()
    {
        if (NetData.Instance.MainPlayerData is { } player)
        {
            foreach (var kind in growth)
                Attr[kind] = player.Attr[kind];
            return;
        }

        Attr.MaxHP = csvData.iMaxHP + ((FindSlot(NetEquipmentSlot.necklace)?.WearingItem as NetEquipment)?.AddMaxHP ?? 0);
        Attr[EAttrType.Atk] = csvData.iBaseDamage;
        Attr[EAttrType.Def] = csvData.iBaseArmor;
        Attr.MoveSpeed = csvData.fBaseMoveSpeed;
        Attr.TurnSpeed = csvData.fRotateSpeed;
    }

    protected static CSVCharacter FindRole(int roleId) =>
        Tables.DefaultCharacters.GetValueOrDefault(roleId) ?? Tables.DefaultCharacters.GetValueOrDefault(DefaultRole) ?? new();

    protected void SetRole(CSVCharacter role)
    {
        csvData = role;
        mModelCfg = Tables.ModelConfigs.GetValueOrDefault(role.iConfigID, mModelCfg);
    }

    /// <summary>A colour that the tables don't know changes nothing.</summary>
    protected void SetColors(int hair, int body)
    {
        mHairColor = Tables.HairColor.GetValueOrDefault(hair, mHairColor!);
        mBodyColor = Tables.BodyColor.GetValueOrDefault(body, mBodyColor!);
    }

    protected void SetCountry(int country) => mnCountry = country;

    protected void ReadWho(ProtoBattlePlayerBasic ret) => SetWho(ret.playerId, ret.playerName, ret.playerLevel, ret.contry);

    void ReadWho(ProtoPlayerInfo ret)
    {
        SetRole(FindRole(ret.roleId));
        SetColors(ret.playerHairColorId, ret.playerBodyColorId);
        SetWho(ret.playerId, ret.playerName, ret.playerLevel, ret.contry);
        CurExp = ret.curExp;
        CurPoint = ret.point;
    }

    void SetWho(long id, string name, int level, int country)
    {
        PlayerId = id;
        msName = name;
        Level = level;
        mCsvLevlExp = Tables.GetLevelExp(level);
        SetCountry(country);
    }

    void ReadVitals(ProtoPlayerInfo ret)
    {
        CurHP = ret.curHP;
        CurHunger = ret.curHunger;
        CurThirsty = ret.curThirsty;
        CurBrain = ret.curBrain;
        CurStamina = ret.physicalPower;
        RecvWeakingTime = ret.weakTime;
    }
}
