using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Network;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>A hero as it fights. The server keeps its hit points.</summary>
public sealed partial class HeroProperty : PlayerProperty, IAIData, IReference
{
    const int BareHands = 900;

    /// <summary>Seconds in which a dressing does its work.</summary>
    const double Mending = 5;

    /// <summary>Until when the last dressing works, and the health that was to come then.</summary>
    (double Ends, float Health) dressing;

    public HeroProperty()
    {
    }

    /// <summary>A hero that the player doesn't own and only looks at.</summary>
    public HeroProperty(int configId)
    {
        SetData(configId);
        if (LocalData.Instance.HeroAttr.Values.FirstOrDefault(row => row.iHeroID == configId && row.iStarLevel == Level) is { } start)
            Attr.RefreshCsv(start.GetAll());
        if (MostEnergy == 0)
            Attr[EAttrType.HeroStaminaMax] = Data?.iListStaminaPerStar.FirstOrDefault() ?? 0;
    }

    /// <summary>Null for a hero that the tables don't know.</summary>
    public CSVHeroInfo? Data { get; set; }

    /// <summary>The server's serial.</summary>
    public long NetSrl { get; private set; }

    /// <summary>What the server last said; null for a hero that the player doesn't own.</summary>
    public HeroBaseInfo? HeroBaseInfo { get; private set; }

    public HeroActionInfo? HeroActionInfo => HeroBaseInfo?.actionInfo;

    public HeroBattlePropertyInfo? HeroBattlePropertyInfo => HeroBaseInfo?.attr;

    /// <summary>Whether the player goes by one of the names of somebody who can join him.</summary>
    public static bool IsNamesake(CSVHeroInfo? hero) => hero?.sName.Split(' ').Any(IsPlayers) == true;

    /// <summary>He has only just joined, and meets the player for the first time.</summary>
    public bool IsNew { get; set; }

    /// <summary>What he then says.</summary>
    public string Introduction => LocalData.Instance.GetString(IsNamesake(Data) ? "txt_hero_meets_namesake" : $"txt_hero_meets_{Data?.iID}");

    /// <summary>What the hero is doing.</summary>
    public HeroState State => (HeroState)(HeroActionInfo?.state ?? 0);

    public float Energy => Attr[EAttrType.HeroStamina];

    public float MostEnergy => Attr[EAttrType.HeroStaminaMax];

    public List<int> UnlockSkillList { get; private set; } = [];

    /// <summary>The part of his hit points that he will have when all dressings have done their work.</summary>
    public float HealthInSight => Math.Min(1, (CurHP + HealthToCome) / Math.Max(1, Attr.MaxHP));

    float HealthToCome => dressing.Health * (float)(Math.Max(0, dressing.Ends - Time.Now) / Mending);

    public override int Country => 0;

    public override string Name => Data?.sName ?? "";

    public override EFaction Faction => EFaction.Hero;

    public override float CombatSight => Data?.fEnemyDetectionRange ?? 0;

    /// <summary>Heroes have their models for roles.</summary>
    public override int RoleType => Data?.iConfigID ?? 0;

    public override WeaponInfo? EquipedWeapon => LocalData.Instance.Weapon.GetValueOrDefault(Data?.iWeaponID ?? 0);

    public override BagpackInfo? EquipedBagpack => null;

    public override List<int> EquipEffectIds => [];

    public override string HeadPath => "";

    public override string LegPath => "";

    public override string FeetPath => "";

    public override string ClothePath => "";

    public override int AtkSkillID => HeroBaseInfo?.skill is [.., var last] ? last : BareHands;

    public override float CrawlSpeed => 0;

    public CSVMonsterAI? aiData => null;

    public Queue<Vector3>? pathNodes => null;

    public override void UpdateFaction()
    {
    }

    public override void RefreshAttr()
    {
    }

    public void Refresh(HeroBaseInfo info)
    {
        HeroBaseInfo = info;
        NetSrl = info.heroid;
        Level = info.star;
        SetData(info.heroConId);
        if (HeroBattlePropertyInfo is { } values)
            Attr.RefreshHero(values.attr);
        UnlockSkillList = [.. info.skill];
    }

    /// <summary>Somebody has begun to dress his wounds.</summary>
    public void NoteDressing(int health) => dressing = (Time.Now + Mending, HealthToCome + health);

    public void UpdateHp(int udpateHp) => SetLimitedHp(udpateHp);

    /// <summary>Reports what a monster or another hero does to this one.</summary>
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId) =>
        FighterType.Report(atker, skillId, bulletId, this);

    public override void OnBuffDot(int damage, int buffId) =>
        NetworkManager.Instance.MapProxy?.ProtoBuffAttackedPlayerRequest(new() { buffId = buffId, attackHeroId = NetSrl });

    public void Clear()
    {
        HeroBaseInfo = null;
        NetSrl = 0;
        LinkUnit(0);
    }

    static bool IsPlayers(string name) => name.Equals(NetData.Instance.MainPlayerData?.Name, StringComparison.OrdinalIgnoreCase);

    void SetData(int configId)
    {
        var tables = LocalData.Instance;
        Data = tables.HeroInfos.GetValueOrDefault(configId) ?? Data;
        if (Data is null)
            return;

        mModelCfg = tables.ModelConfigs.GetValueOrDefault(Data.iConfigID, noModel);
        mHairStyle = tables.HairStyle.GetValueOrDefault(Data.iHairStyle);
    }
}
