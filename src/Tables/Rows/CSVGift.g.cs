// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A pack that is on offer for a while after something happened.</summary>
public sealed partial class CSVGift : ICSVTable
{
    public int iGiftID;
    public string sGiftName = "";
    public int iGiftType;
    public int iConfigID;
    public int iTriggeringconditions;
    public string sTriggeringParam = "";
    public string sGiftItem = "";
    public string sGiftItemUI = "";
    public int iGooglePrice;
    public int iGiftPrce;
    public int iGiftDisplayPrce;
    public int iDiscount;
    public string sIconPath = "";
    public int iDuration;
    public int iEndCondition;
    public int iEndParam;
    public int iResetTime;
    public string sProductID = "";
    public string sGiftDescription = "";
    public string sActDuration = "";

    public static List<CSVGift> DataList => TableSet.Current.CSVGift;

    public override void Deserialize(CSVReader reader)
    {
        iGiftID = reader.ReadInt();
        sGiftName = reader.ReadString();
        iGiftType = reader.ReadInt();
        iConfigID = reader.ReadInt();
        iTriggeringconditions = reader.ReadInt();
        sTriggeringParam = reader.ReadString();
        sGiftItem = reader.ReadString();
        sGiftItemUI = reader.ReadString();
        iGooglePrice = reader.ReadInt();
        iGiftPrce = reader.ReadInt();
        iGiftDisplayPrce = reader.ReadInt();
        iDiscount = reader.ReadInt();
        sIconPath = reader.ReadString();
        iDuration = reader.ReadInt();
        iEndCondition = reader.ReadInt();
        iEndParam = reader.ReadInt();
        iResetTime = reader.ReadInt();
        sProductID = reader.ReadString();
        sGiftDescription = reader.ReadString();
        sActDuration = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iGiftID);
        writer.WriteString(sGiftName);
        writer.WriteInt(iGiftType);
        writer.WriteInt(iConfigID);
        writer.WriteInt(iTriggeringconditions);
        writer.WriteString(sTriggeringParam);
        writer.WriteString(sGiftItem);
        writer.WriteString(sGiftItemUI);
        writer.WriteInt(iGooglePrice);
        writer.WriteInt(iGiftPrce);
        writer.WriteInt(iGiftDisplayPrce);
        writer.WriteInt(iDiscount);
        writer.WriteString(sIconPath);
        writer.WriteInt(iDuration);
        writer.WriteInt(iEndCondition);
        writer.WriteInt(iEndParam);
        writer.WriteInt(iResetTime);
        writer.WriteString(sProductID);
        writer.WriteString(sGiftDescription);
        writer.WriteString(sActDuration);
    }
}
