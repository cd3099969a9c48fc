// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>An item.</summary>
public sealed partial class CSVItemAll : ICSVTable
{
    public int iItemID;
    public string sItemName = "";
    public string sIconPath = "";
    public string sMovingIcon = "";
    public string sProductIcon = "";
    public string sProductLogo = "";
    public int iItemType;
    public int iUsable;
    public int iSupply;
    public int iParamType;
    public int iParamValue;
    public int iMaxCount;
    public int iUseLevel;
    public string sDesc = "";
    public string sGetWay = "";
    public string sDropModel = "";
    public float fItemValue;
    public int iPreciousItem;
    public int iMultiplayerDrop;
    public string sSoundPath = "";

    public static List<CSVItemAll> DataList => TableSet.Current.CSVItemAll;

    public override void Deserialize(CSVReader reader)
    {
        iItemID = reader.ReadInt();
        sItemName = reader.ReadString();
        sIconPath = reader.ReadString();
        sMovingIcon = reader.ReadString();
        sProductIcon = reader.ReadString();
        sProductLogo = reader.ReadString();
        iItemType = reader.ReadInt();
        iUsable = reader.ReadInt();
        iSupply = reader.ReadInt();
        iParamType = reader.ReadInt();
        iParamValue = reader.ReadInt();
        iMaxCount = reader.ReadInt();
        iUseLevel = reader.ReadInt();
        sDesc = reader.ReadString();
        sGetWay = reader.ReadString();
        sDropModel = reader.ReadString();
        fItemValue = reader.ReadFloat();
        iPreciousItem = reader.ReadInt();
        iMultiplayerDrop = reader.ReadInt();
        sSoundPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iItemID);
        writer.WriteString(sItemName);
        writer.WriteString(sIconPath);
        writer.WriteString(sMovingIcon);
        writer.WriteString(sProductIcon);
        writer.WriteString(sProductLogo);
        writer.WriteInt(iItemType);
        writer.WriteInt(iUsable);
        writer.WriteInt(iSupply);
        writer.WriteInt(iParamType);
        writer.WriteInt(iParamValue);
        writer.WriteInt(iMaxCount);
        writer.WriteInt(iUseLevel);
        writer.WriteString(sDesc);
        writer.WriteString(sGetWay);
        writer.WriteString(sDropModel);
        writer.WriteFloat(fItemValue);
        writer.WriteInt(iPreciousItem);
        writer.WriteInt(iMultiplayerDrop);
        writer.WriteString(sSoundPath);
    }
}
