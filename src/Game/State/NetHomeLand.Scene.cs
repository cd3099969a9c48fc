namespace Zell.GameData;

partial class NetHomeLand
{
    /// <summary>The scene that shows this home; 0 for none yet.</summary>
    public int FieldInstanceId { get; private set; }

    public void SetInstance(int id) => FieldInstanceId = id;
}
