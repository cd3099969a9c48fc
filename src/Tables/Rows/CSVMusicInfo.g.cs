// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>When which music plays.</summary>
public sealed partial class CSVMusicInfo : ICSVTable
{
    public int iID;
    public int iTriggerType;
    public int iVolume;
    public string sSceneName = "";
    public string sPath = "";
    public int iEventStartType;
    public string sEventParameter = "";
    public int iEventEndType;
    public string sEventBGMPath = "";
    public float fDuration;

    public static List<CSVMusicInfo> DataList => TableSet.Current.CSVMusicInfo;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iTriggerType = reader.ReadInt();
        iVolume = reader.ReadInt();
        sSceneName = reader.ReadString();
        sPath = reader.ReadString();
        iEventStartType = reader.ReadInt();
        sEventParameter = reader.ReadString();
        iEventEndType = reader.ReadInt();
        sEventBGMPath = reader.ReadString();
        fDuration = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iTriggerType);
        writer.WriteInt(iVolume);
        writer.WriteString(sSceneName);
        writer.WriteString(sPath);
        writer.WriteInt(iEventStartType);
        writer.WriteString(sEventParameter);
        writer.WriteInt(iEventEndType);
        writer.WriteString(sEventBGMPath);
        writer.WriteFloat(fDuration);
    }
}
