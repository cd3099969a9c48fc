// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One step of a skill, with everything that happens in it.</summary>
public sealed partial class CSVSkill : ICSVTable
{
    public int iSkillID;
    public string sSkillName = "";
    public int iCastType;
    public int iCastActionType;
    public int iEndSkill;
    public int iBreakSkill;
    public List<int> iListMoves = [];
    public List<int> iListAnimations = [];
    public List<int> iListWeaponAnim = [];
    public List<int> iListCameraShakes = [];
    public List<int> iListBullets = [];
    public List<int> iListEffects = [];
    public List<int> iListSounds = [];
    public List<int> iListWeaponChanges = [];
    public float fSkillTotalTime;
    public float fCtrlLimitTime;
    public float fComboTime;
    public int iTurnControl;
    public int iParamType;
    public string sParameters = "";
    public int iDamageAdd;
    public float fDamageAddRate;
    public float fDamage;
    public string sSkilldesc = "";
    public int iCanMove;
    public int iMovePercent;

    public static List<CSVSkill> DataList => TableSet.Current.CSVSkill;

    public override void Deserialize(CSVReader reader)
    {
        iSkillID = reader.ReadInt();
        sSkillName = reader.ReadString();
        iCastType = reader.ReadInt();
        iCastActionType = reader.ReadInt();
        iEndSkill = reader.ReadInt();
        iBreakSkill = reader.ReadInt();
        iListMoves = reader.ReadIntList();
        iListAnimations = reader.ReadIntList();
        iListWeaponAnim = reader.ReadIntList();
        iListCameraShakes = reader.ReadIntList();
        iListBullets = reader.ReadIntList();
        iListEffects = reader.ReadIntList();
        iListSounds = reader.ReadIntList();
        iListWeaponChanges = reader.ReadIntList();
        fSkillTotalTime = reader.ReadFloat();
        fCtrlLimitTime = reader.ReadFloat();
        fComboTime = reader.ReadFloat();
        iTurnControl = reader.ReadInt();
        iParamType = reader.ReadInt();
        sParameters = reader.ReadString();
        iDamageAdd = reader.ReadInt();
        fDamageAddRate = reader.ReadFloat();
        fDamage = reader.ReadFloat();
        sSkilldesc = reader.ReadString();
        iCanMove = reader.ReadInt();
        iMovePercent = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iSkillID);
        writer.WriteString(sSkillName);
        writer.WriteInt(iCastType);
        writer.WriteInt(iCastActionType);
        writer.WriteInt(iEndSkill);
        writer.WriteInt(iBreakSkill);
        writer.WriteIntList(iListMoves);
        writer.WriteIntList(iListAnimations);
        writer.WriteIntList(iListWeaponAnim);
        writer.WriteIntList(iListCameraShakes);
        writer.WriteIntList(iListBullets);
        writer.WriteIntList(iListEffects);
        writer.WriteIntList(iListSounds);
        writer.WriteIntList(iListWeaponChanges);
        writer.WriteFloat(fSkillTotalTime);
        writer.WriteFloat(fCtrlLimitTime);
        writer.WriteFloat(fComboTime);
        writer.WriteInt(iTurnControl);
        writer.WriteInt(iParamType);
        writer.WriteString(sParameters);
        writer.WriteInt(iDamageAdd);
        writer.WriteFloat(fDamageAddRate);
        writer.WriteFloat(fDamage);
        writer.WriteString(sSkilldesc);
        writer.WriteInt(iCanMove);
        writer.WriteInt(iMovePercent);
    }
}
