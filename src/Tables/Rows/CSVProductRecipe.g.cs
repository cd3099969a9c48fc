// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A recipe of a machine of the home.</summary>
public sealed partial class CSVProductRecipe : ICSVTable
{
    public int iRecipeID;
    public string sNeedItemID = "";
    public string sProductItem = "";
    public int iProductItemID;
    public int iProductItemCount;
    public int iProductTime;
    public string sProductingModel = "";
    public string sProductedModel = "";
    public string sDescription = "";
    public int iSpeedUP;
    public int iShow;
    public int iShowItem;

    public static List<CSVProductRecipe> DataList => TableSet.Current.CSVProductRecipe;

    public override void Deserialize(CSVReader reader)
    {
        iRecipeID = reader.ReadInt();
        sNeedItemID = reader.ReadString();
        sProductItem = reader.ReadString();
        iProductItemID = reader.ReadInt();
        iProductItemCount = reader.ReadInt();
        iProductTime = reader.ReadInt();
        sProductingModel = reader.ReadString();
        sProductedModel = reader.ReadString();
        sDescription = reader.ReadString();
        iSpeedUP = reader.ReadInt();
        iShow = reader.ReadInt();
        iShowItem = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iRecipeID);
        writer.WriteString(sNeedItemID);
        writer.WriteString(sProductItem);
        writer.WriteInt(iProductItemID);
        writer.WriteInt(iProductItemCount);
        writer.WriteInt(iProductTime);
        writer.WriteString(sProductingModel);
        writer.WriteString(sProductedModel);
        writer.WriteString(sDescription);
        writer.WriteInt(iSpeedUP);
        writer.WriteInt(iShow);
        writer.WriteInt(iShowItem);
    }
}
