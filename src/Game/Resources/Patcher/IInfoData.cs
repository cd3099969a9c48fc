namespace NetFileUtils;

/// <summary>What a list of servers can show: a server, or a role on one.</summary>
public interface IInfoData;
