namespace Engine;

/// <summary>The answer to a path request; without a way there is no path.</summary>
public sealed record PathResult(PathRequest Request, PathStatus Status, GridPath? Path = null, int Cost = 0);
