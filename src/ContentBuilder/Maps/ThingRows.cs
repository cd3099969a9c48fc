namespace ContentBuilder.Maps;

/// <summary>A square of small things, each named "x,z" by its place in the rows, so that the game can hide some of them.</summary>
/// <param name="Name">The path of the object that holds them.</param>
/// <param name="Models">The models' files, which take turns without order.</param>
/// <param name="Count">How many stand in each row, and how many rows there are.</param>
/// <param name="Distance">Metres from one to the next.</param>
/// <param name="Source">Where it was written.</param>
sealed record ThingRows(string Name, string[] Models, int Count, float Distance, Place Source);
