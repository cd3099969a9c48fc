namespace ContentBuilder.Models;

/// <summary>Takes what is wrong with a line of a file, so that a reader can go on and find the rest.</summary>
public delegate void MistakeSink(string file, int line, string text);
