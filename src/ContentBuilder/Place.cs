namespace ContentBuilder;

/// <summary>A line of a file that somebody wrote.</summary>
public readonly record struct Place(string File, int Line)
{
    public override string ToString() => Line > 0 ? $"{File}({Line})" : File;
}
