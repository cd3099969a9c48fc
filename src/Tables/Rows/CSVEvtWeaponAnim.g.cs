// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill's moment: the weapon plays an animation.</summary>
public sealed partial class CSVEvtWeaponAnim : ICSVTable
{
    public int iAnimID;
    public int iWeaponType;
    public float fStartTime;
    public string sAnimName = "";
    public float fSpeed;

    public static List<CSVEvtWeaponAnim> DataList => TableSet.Current.CSVEvtWeaponAnim;

    public override void Deserialize(CSVReader reader)
    {
        iAnimID = reader.ReadInt();
        iWeaponType = reader.ReadInt();
        fStartTime = reader.ReadFloat();
        sAnimName = reader.ReadString();
        fSpeed = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iAnimID);
        writer.WriteInt(iWeaponType);
        writer.WriteFloat(fStartTime);
        writer.WriteString(sAnimName);
        writer.WriteFloat(fSpeed);
    }
}
