namespace Engine;

/// <summary>Something with a size of its own on the screen.</summary>
public interface IHasSize
{
    float Width { get; set; }

    float Height { get; set; }
}
