namespace Zell.GameData;

partial class NetData
{
    /// <summary>Why the player died before he was last brought back: 0 for no reason that counts.</summary>
    public int DeadType_BeforeRelive { get; set; }

    /// <summary>Moves on what changes with time while a map is shown.</summary>
    public void OnSceneUpdate() => MainPlayerData?.OnSceneUpdate();

    /// <summary>Keeps the reason of the death for offers that follow it.</summary>
    public void InitializeDeadType() => DeadType_BeforeRelive =
        MainPlayerData?.CostHpType is LocalData.CostHpType_EnergyLow or LocalData.CostHpType_Fight ? MainPlayerData.CostHpType : 0;
}
