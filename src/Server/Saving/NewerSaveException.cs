namespace Server;

/// <summary>A saved game comes from a newer version of the program, which has to open it.</summary>
public sealed class NewerSaveException(string name) : Exception($"{name} was saved by a newer version of the game");
