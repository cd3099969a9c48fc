namespace Zell.GameData;

/// <summary>What the store sells to a role.</summary>
public sealed partial class NetStoreData(int roleType)
{
    public int RoleType { get; } = roleType;
}
