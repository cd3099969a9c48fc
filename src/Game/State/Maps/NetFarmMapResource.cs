namespace Zell.GameData;

/// <summary>What there is to gather and to fight on the current map.</summary>
public sealed partial class NetFarmMapResource
{
    /// <summary>The player has other tools than before.</summary>
    public void OnCollectAutoConditionChanged()
    {
    }
}
