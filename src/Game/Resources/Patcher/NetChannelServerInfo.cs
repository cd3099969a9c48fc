namespace NetFileUtils;

/// <summary>A distribution channel that the game's servers know.</summary>
public sealed record NetChannelServerInfo(string ChannelId, string ChannelName, string ServerInfoHttpAddr);
