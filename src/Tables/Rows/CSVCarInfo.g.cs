// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A vehicle.</summary>
public sealed partial class CSVCarInfo : ICSVTable
{
    public int iID;
    public string sName = "";
    public string sDes = "";
    public int iModelID;
    public float fRadius;
    public float fCameraHight;
    public string sSlotNum = "";
    public string sDefaultAccessories = "";
    public string sSlotUnlockBlueprint = "";
    public List<int> iListHpMax = [];
    public float fWeight;
    public List<float> fListDefense = [];
    public float fPower;
    public List<int> iListOilMax = [];
    public List<int> iListAddOilItem = [];
    public List<float> fListAmmoMax = [];
    public List<int> iListAddAmmo = [];
    public int iDurability;
    public List<int> iListAddDurability = [];
    public int iDamageDurabilityLoss;
    public float fDamageReduction;
    public float fMaxSpeed;
    public float fMaxAcceleration;
    public float fRotateSpeed;
    public List<float> fListRotaterate = [];
    public float fBackwardSpeedRate;
    public float fBackwardSpeedRate2;
    public string sHornSoundPath = "";
    public float fStartDuration;
    public string sStartSoundPath = "";
    public float fNaturalDecelerationTime;
    public float fStopDuration;
    public float fCarCollBaseDam;
    public float fMovevice;
    public string sMovevicePath = "";
    public int iBoxCellCount;
    public string sBodyMat = "";
    public string sUnlockBlueprint = "";
    public string sUpgBody = "";
    public string sBodyUI = "";
    public float fGasCounsume;

    public static List<CSVCarInfo> DataList => TableSet.Current.CSVCarInfo;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sName = reader.ReadString();
        sDes = reader.ReadString();
        iModelID = reader.ReadInt();
        fRadius = reader.ReadFloat();
        fCameraHight = reader.ReadFloat();
        sSlotNum = reader.ReadString();
        sDefaultAccessories = reader.ReadString();
        sSlotUnlockBlueprint = reader.ReadString();
        iListHpMax = reader.ReadIntList();
        fWeight = reader.ReadFloat();
        fListDefense = reader.ReadFloatList();
        fPower = reader.ReadFloat();
        iListOilMax = reader.ReadIntList();
        iListAddOilItem = reader.ReadIntList();
        fListAmmoMax = reader.ReadFloatList();
        iListAddAmmo = reader.ReadIntList();
        iDurability = reader.ReadInt();
        iListAddDurability = reader.ReadIntList();
        iDamageDurabilityLoss = reader.ReadInt();
        fDamageReduction = reader.ReadFloat();
        fMaxSpeed = reader.ReadFloat();
        fMaxAcceleration = reader.ReadFloat();
        fRotateSpeed = reader.ReadFloat();
        fListRotaterate = reader.ReadFloatList();
        fBackwardSpeedRate = reader.ReadFloat();
        fBackwardSpeedRate2 = reader.ReadFloat();
        sHornSoundPath = reader.ReadString();
        fStartDuration = reader.ReadFloat();
        sStartSoundPath = reader.ReadString();
        fNaturalDecelerationTime = reader.ReadFloat();
        fStopDuration = reader.ReadFloat();
        fCarCollBaseDam = reader.ReadFloat();
        fMovevice = reader.ReadFloat();
        sMovevicePath = reader.ReadString();
        iBoxCellCount = reader.ReadInt();
        sBodyMat = reader.ReadString();
        sUnlockBlueprint = reader.ReadString();
        sUpgBody = reader.ReadString();
        sBodyUI = reader.ReadString();
        fGasCounsume = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sName);
        writer.WriteString(sDes);
        writer.WriteInt(iModelID);
        writer.WriteFloat(fRadius);
        writer.WriteFloat(fCameraHight);
        writer.WriteString(sSlotNum);
        writer.WriteString(sDefaultAccessories);
        writer.WriteString(sSlotUnlockBlueprint);
        writer.WriteIntList(iListHpMax);
        writer.WriteFloat(fWeight);
        writer.WriteFloatList(fListDefense);
        writer.WriteFloat(fPower);
        writer.WriteIntList(iListOilMax);
        writer.WriteIntList(iListAddOilItem);
        writer.WriteFloatList(fListAmmoMax);
        writer.WriteIntList(iListAddAmmo);
        writer.WriteInt(iDurability);
        writer.WriteIntList(iListAddDurability);
        writer.WriteInt(iDamageDurabilityLoss);
        writer.WriteFloat(fDamageReduction);
        writer.WriteFloat(fMaxSpeed);
        writer.WriteFloat(fMaxAcceleration);
        writer.WriteFloat(fRotateSpeed);
        writer.WriteFloatList(fListRotaterate);
        writer.WriteFloat(fBackwardSpeedRate);
        writer.WriteFloat(fBackwardSpeedRate2);
        writer.WriteString(sHornSoundPath);
        writer.WriteFloat(fStartDuration);
        writer.WriteString(sStartSoundPath);
        writer.WriteFloat(fNaturalDecelerationTime);
        writer.WriteFloat(fStopDuration);
        writer.WriteFloat(fCarCollBaseDam);
        writer.WriteFloat(fMovevice);
        writer.WriteString(sMovevicePath);
        writer.WriteInt(iBoxCellCount);
        writer.WriteString(sBodyMat);
        writer.WriteString(sUnlockBlueprint);
        writer.WriteString(sUpgBody);
        writer.WriteString(sBodyUI);
        writer.WriteFloat(fGasCounsume);
    }
}
