// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A step of a guide that points at the interface.</summary>
public sealed partial class CSVUIGuideAction : ICSVTable
{
    public int iActionID;
    public string sGuideDesc = "";
    public int iPanelType;
    public float fEndDelay;
    public float[] fArrUIPos = [];
    public int iUIArrowDirection;
    public float[] fArrUIPosPad = [];
    public string sFocusEffectPath = "";
    public string sBtnPath = "";
    public int iSelectType;
    public int iSelectItemId1;
    public int iSelectItemId2;
    public int iSkipCondition;
    public int iSkipCondParam;

    public static List<CSVUIGuideAction> DataList => TableSet.Current.CSVUIGuideAction;

    public override void Deserialize(CSVReader reader)
    {
        iActionID = reader.ReadInt();
        sGuideDesc = reader.ReadString();
        iPanelType = reader.ReadInt();
        fEndDelay = reader.ReadFloat();
        fArrUIPos = reader.ReadFloatArray();
        iUIArrowDirection = reader.ReadInt();
        fArrUIPosPad = reader.ReadFloatArray();
        sFocusEffectPath = reader.ReadString();
        sBtnPath = reader.ReadString();
        iSelectType = reader.ReadInt();
        iSelectItemId1 = reader.ReadInt();
        iSelectItemId2 = reader.ReadInt();
        iSkipCondition = reader.ReadInt();
        iSkipCondParam = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iActionID);
        writer.WriteString(sGuideDesc);
        writer.WriteInt(iPanelType);
        writer.WriteFloat(fEndDelay);
        writer.WriteFloatArray(fArrUIPos);
        writer.WriteInt(iUIArrowDirection);
        writer.WriteFloatArray(fArrUIPosPad);
        writer.WriteString(sFocusEffectPath);
        writer.WriteString(sBtnPath);
        writer.WriteInt(iSelectType);
        writer.WriteInt(iSelectItemId1);
        writer.WriteInt(iSelectItemId2);
        writer.WriteInt(iSkipCondition);
        writer.WriteInt(iSkipCondParam);
    }
}
