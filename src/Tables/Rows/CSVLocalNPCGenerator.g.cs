// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A person whom the client itself brings to a map.</summary>
public sealed partial class CSVLocalNPCGenerator : ICSVTable
{
    public int iID;
    public string sName = "";
    public int iConfigID;
    public int iUIHide;

    public static List<CSVLocalNPCGenerator> DataList => TableSet.Current.CSVLocalNPCGenerator;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sName = reader.ReadString();
        iConfigID = reader.ReadInt();
        iUIHide = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sName);
        writer.WriteInt(iConfigID);
        writer.WriteInt(iUIHide);
    }
}
