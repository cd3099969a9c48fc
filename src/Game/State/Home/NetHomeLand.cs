namespace Zell.GameData;

/// <summary>A home and its buildings.</summary>
public partial class NetHomeLand
{
    public long OwnerId { get; set; }

    public bool IsMyHome => OwnerId == NetData.Instance.MainPlayerData?.PlayerId;

    /// <summary>The scene that shows this home; 0 for none yet.</summary>
    public int FieldInstanceId { get; private set; }

    /// <summary>The building models that stand there.</summary>
    public List<int> AllBuildKind { get; } = [];

    public void SetInstance(int id) => FieldInstanceId = id;
}
