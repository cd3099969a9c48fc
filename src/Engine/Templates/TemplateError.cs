namespace Engine;

/// <summary>A mistake in a template file.</summary>
public readonly record struct TemplateError(string File, int Line, string Text)
{
    public override string ToString() => $"{File}:{Line}: {Text}";
}
