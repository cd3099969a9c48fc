using Game.ServerCore.pb;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A person who is only looked at.</summary>
public class NetDisplayInfo : PlayerPropertyCfg
{
    const int UnitedNation = LocalData.UnitedNationId;

    int mnCountry = 1;
    readonly string msName = "";

    /// <summary>Somebody of a role, in its default looks. The tables must have the role with its model and colours.</summary>
    public NetDisplayInfo(int roleType)
    {
        PlayerSrl = 1;
        Level = 1;
        csvData = Tables.DefaultCharacters[roleType];
        SetHairColor(csvData.iHairColor);
        SetBodyColor(csvData.iBodyColor);
        SetHairStyle(csvData.iHairStyle);
        mModelCfg = Tables.ModelConfigs[csvData.iConfigID];
        CurHP = int.MaxValue;
        mnCountry = UnitedNation;
    }

    /// <summary>Somebody as the server describes him.</summary>
    public NetDisplayInfo(ProtoBasePlayerInfo r)
    {
        msName = r.playerName;
        PlayerSrl = r.playerId;
        Level = r.playerLevel;
        mnCountry = r.contry;
        csvData = Tables.DefaultCharacters[r.roleId];
        mHairColor = Tables.HairColor.GetValueOrDefault(r.playerHairColorId);
        mBodyColor = Tables.BodyColor.GetValueOrDefault(r.playerBodyColorId);
        SetHairStyle(r.playerHairStyle);
        mModelCfg = Tables.ModelConfigs[csvData.iConfigID];
        CurHP = int.MaxValue;
        ParseWearing(r.equips);
    }

    public override int Country => mnCountry;

    public override string Name => msName;

    public override EFaction Faction => EFaction.Player;

    public override float CombatSight => 0;

    public override List<int> EquipEffectIds => [];

    public override int AtkSkillID => csvData.iBaseSkill;

    public override float CrawlSpeed => csvData.fCrawlSpeed;

    public long PlayerSrl { get; set; }

    public int HairId { get; set; }

    public int BodyId { get; set; }

    protected static LocalData Tables => LocalData.Instance;

    public void SetHairColor(int id)
    {
        if (!Tables.HairColor.TryGetValue(id, out var color))
            return;

        HairId = id;
        mHairColor = color;
    }

    public void SetHairStyle(int id) => mHairStyle = Tables.HairStyle.GetValueOrDefault(id, mHairStyle!);

    public void SetBodyColor(int id)
    {
        if (!Tables.BodyColor.TryGetValue(id, out var color))
            return;

        BodyId = id;
        mBodyColor = color;
    }

    public void SetCountry(int id) => mnCountry = id;

    public override void UpdateFaction()
    {
    }

    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
    }

    public override void RefreshAttr()
    {
    }
}
