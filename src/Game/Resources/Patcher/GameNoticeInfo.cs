namespace NetFileUtils;

/// <summary>A notice that the player reads before the game.</summary>
/// <param name="Name">The text on the notice's tab.</param>
/// <param name="Sign">The closing line.</param>
public sealed record GameNoticeInfo(int ID, string Name, string Title, string Content, string Sign);
