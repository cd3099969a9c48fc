using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A character with a human body, which can wear clothes, hair and weapons.</summary>
public abstract class PlayerProperty : CPropertyBase
{
    static readonly CSVCharacter noCharacter = new();

    /// <summary>An empty row as long as there is no character.</summary>
    public CSVCharacter csvData { get; protected set; } = noCharacter;

    public override int UnitSrl => mnUnitSrl;

    public virtual int RoleType => csvData.iRoleType;

    public abstract WeaponInfo? EquipedWeapon { get; }

    public abstract BagpackInfo? EquipedBagpack { get; }

    /// <summary>The effects of what is worn.</summary>
    public abstract List<int> EquipEffectIds { get; }

    public virtual string HairPath => mHairStyle?.sHairModelPath ?? "";

    /// <summary>What is on the head: a hat takes the place of the whole hairstyle.</summary>
    public virtual string HeadPath => HairPath;

    /// <summary>The beard that belongs to the hairstyle and stays under a hat; empty without a hat or a beard.</summary>
    public string BeardPath => HeadPath == "" || HeadPath == HairPath ? "" : Beards.Of(HairPath);

    public virtual string LegPath => mModelCfg.sLegPath;

    public virtual string FeetPath => mModelCfg.sFeetPath;

    public virtual string ClothePath => mModelCfg.sClothe;

    /// <summary>The skill of an ordinary attack.</summary>
    public abstract int AtkSkillID { get; }

    public abstract float CrawlSpeed { get; }

    /// <summary>Down, and waiting to be rescued.</summary>
    public virtual bool IsNearDeathState => false;

    /// <summary>Seconds for which the character is still weak.</summary>
    public virtual int CurWeakTime => 0;

    public Color HairColor => mHairColor is null ? Color.White : Tools.ParseColor(mHairColor.fArrHairColorValue);

    public Color BodyColor => mBodyColor is null ? Color.White : Tools.ParseColor(mBodyColor.fArrBodyColorValue);

    protected CSVHairColor? mHairColor { get; set; }

    protected CSVBodyColor? mBodyColor { get; set; }

    protected CSVHairStyle? mHairStyle { get; set; }

    protected int mnUnitSrl { get; private set; }

    /// <summary>The id of the item worn at a place; 0 for none.</summary>
    public virtual int GetEquipItemId(int equipType) => 0;

    public abstract void RefreshAttr();

    public virtual void UpdatePlayerInfo(ProtoPlayerInfo ret)
    {
    }

    public void LinkUnit(int srl) => mnUnitSrl = srl;
}
