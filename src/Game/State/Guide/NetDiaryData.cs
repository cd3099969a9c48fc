namespace Zell.GameData;

/// <summary>The chapters of the diary, and how far the player has come.</summary>
// The rest is not built yet.
public sealed partial class NetDiaryData
{
    /// <summary>Tells the server of something that only the client sees, if a task waits for it.</summary>
    public void TriggerTask(int comPleteType, int completeParameter)
    {
    }
}

partial class NetData
{
    [PlayersOwn] public NetDiaryData? NetAllDiaryData { get; set; }
}
