namespace Engine;

/// <summary>Data of a component that each copy of the component needs for itself.</summary>
public interface ICopied
{
    object Copy();
}
