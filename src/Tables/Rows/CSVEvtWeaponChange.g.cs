// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill's moment: another weapon shows in the hands.</summary>
public sealed partial class CSVEvtWeaponChange : ICSVTable
{
    public int iWeaponChangeID;
    public List<string> sListWeaponModel = [];
    public float fStartTime;
    public float fEndTime;
    public int iEndOperation;

    public static List<CSVEvtWeaponChange> DataList => TableSet.Current.CSVEvtWeaponChange;

    public override void Deserialize(CSVReader reader)
    {
        iWeaponChangeID = reader.ReadInt();
        sListWeaponModel = reader.ReadStringList();
        fStartTime = reader.ReadFloat();
        fEndTime = reader.ReadFloat();
        iEndOperation = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iWeaponChangeID);
        writer.WriteStringList(sListWeaponModel);
        writer.WriteFloat(fStartTime);
        writer.WriteFloat(fEndTime);
        writer.WriteInt(iEndOperation);
    }
}
