// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A chapter of the diary.</summary>
public sealed partial class CSVDiaryChapter : ICSVTable
{
    public int iChapterID;
    public string sChapterName = "";
    public int iNextChapterID;
    public string sChapterDesc = "";
    public List<int> iListTasks = [];
    public string sRewards = "";
    public string sAims = "";

    public static List<CSVDiaryChapter> DataList => TableSet.Current.CSVDiaryChapter;

    public override void Deserialize(CSVReader reader)
    {
        iChapterID = reader.ReadInt();
        sChapterName = reader.ReadString();
        iNextChapterID = reader.ReadInt();
        sChapterDesc = reader.ReadString();
        iListTasks = reader.ReadIntList();
        sRewards = reader.ReadString();
        sAims = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iChapterID);
        writer.WriteString(sChapterName);
        writer.WriteInt(iNextChapterID);
        writer.WriteString(sChapterDesc);
        writer.WriteIntList(iListTasks);
        writer.WriteString(sRewards);
        writer.WriteString(sAims);
    }
}
