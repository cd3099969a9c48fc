// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A motion of an animation set, with its effects and sound.</summary>
public sealed partial class CSVAnimConfig : ICSVTable
{
    public int iConfigID;
    public int iWeaponstyle;
    public int iAnimType;
    public string sAnimName = "";
    public List<int> iListAnimEffectId = [];
    public string sSound = "";

    public static List<CSVAnimConfig> DataList => TableSet.Current.CSVAnimConfig;

    public override void Deserialize(CSVReader reader)
    {
        iConfigID = reader.ReadInt();
        iWeaponstyle = reader.ReadInt();
        iAnimType = reader.ReadInt();
        sAnimName = reader.ReadString();
        iListAnimEffectId = reader.ReadIntList();
        sSound = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iConfigID);
        writer.WriteInt(iWeaponstyle);
        writer.WriteInt(iAnimType);
        writer.WriteString(sAnimName);
        writer.WriteIntList(iListAnimEffectId);
        writer.WriteString(sSound);
    }
}
