namespace NetFileUtils;

/// <summary>A file of the game as a list describes it.</summary>
/// <param name="Filename">A flat name: '~' stands for the '/' of an archive's path.</param>
/// <param name="Length">Bytes.</param>
/// <param name="MD5">32 hexadecimal digits in lower case.</param>
public sealed record NetGameFileInfo(string Filename, int Length, string MD5);
