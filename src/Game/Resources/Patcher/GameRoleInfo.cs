namespace NetFileUtils;

/// <summary>A role that the account has on some server.</summary>
public sealed record GameRoleInfo(int ServerID, string RoleName, int RoleLevel, int RoleModelId, long LastLoginTime) : IInfoData;
