namespace NetFileUtils;

/// <summary>A file of the game on this machine, with the digest that its list tells.</summary>
public sealed record LocalFileInfo(FileInfo Info, string MD5);
