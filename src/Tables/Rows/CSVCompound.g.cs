// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>Goods that the store converts or exchanges.</summary>
public sealed partial class CSVCompound : ICSVTable
{
    public int iID;
    public int iItemId;
    public string sItemName = "";
    public int iNum;
    public int iPrice;
    public int iLimitedType;
    public int iLimitedNum;
    public int iOnSale;
    public int iDisplaySort;
    public string sLevelCondition = "";
    public string sActDuration = "";
    public int ivalue;
    public int iType;

    public static List<CSVCompound> DataList => TableSet.Current.CSVCompound;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iItemId = reader.ReadInt();
        sItemName = reader.ReadString();
        iNum = reader.ReadInt();
        iPrice = reader.ReadInt();
        iLimitedType = reader.ReadInt();
        iLimitedNum = reader.ReadInt();
        iOnSale = reader.ReadInt();
        iDisplaySort = reader.ReadInt();
        sLevelCondition = reader.ReadString();
        sActDuration = reader.ReadString();
        ivalue = reader.ReadInt();
        iType = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iItemId);
        writer.WriteString(sItemName);
        writer.WriteInt(iNum);
        writer.WriteInt(iPrice);
        writer.WriteInt(iLimitedType);
        writer.WriteInt(iLimitedNum);
        writer.WriteInt(iOnSale);
        writer.WriteInt(iDisplaySort);
        writer.WriteString(sLevelCondition);
        writer.WriteString(sActDuration);
        writer.WriteInt(ivalue);
        writer.WriteInt(iType);
    }
}
