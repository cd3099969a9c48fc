namespace CSV;

/// <summary>The blob ends inside a number or a count.</summary>
public sealed class BlobEndException() : Exception("The configuration data ends too early.");
