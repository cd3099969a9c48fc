// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>What eating, drinking or using an item restores.</summary>
public sealed partial class CSVSupplyItem : ICSVTable
{
    public int iSupplyID;
    public int iAddHunger;
    public int iAddThirsty;
    public int iAddHp;
    public int iAddBrain;
    public int iAddItem;
    public int iAddFriendHunger;
    public int iAddFriendHP_Index;
    public List<int> iListBuffID = [];
    public string sAttribute = "";

    public static List<CSVSupplyItem> DataList => TableSet.Current.CSVSupplyItem;

    public override void Deserialize(CSVReader reader)
    {
        iSupplyID = reader.ReadInt();
        iAddHunger = reader.ReadInt();
        iAddThirsty = reader.ReadInt();
        iAddHp = reader.ReadInt();
        iAddBrain = reader.ReadInt();
        iAddItem = reader.ReadInt();
        iAddFriendHunger = reader.ReadInt();
        iAddFriendHP_Index = reader.ReadInt();
        iListBuffID = reader.ReadIntList();
        sAttribute = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iSupplyID);
        writer.WriteInt(iAddHunger);
        writer.WriteInt(iAddThirsty);
        writer.WriteInt(iAddHp);
        writer.WriteInt(iAddBrain);
        writer.WriteInt(iAddItem);
        writer.WriteInt(iAddFriendHunger);
        writer.WriteInt(iAddFriendHP_Index);
        writer.WriteIntList(iListBuffID);
        writer.WriteString(sAttribute);
    }
}
