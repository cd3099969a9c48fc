namespace Engine;

/// <summary>Tells in how much detail the renderers at and below its object are seen.</summary>
[Element("LodGroup")]
public sealed class LodGroup : Component
{
    public const int Levels = 3;

    [NotCopied] List<Renderer>? renderers;

    /// <summary>Whether a camera sees any of the renderers at a level; see <see cref="Renderer.SeenDetail"/>.</summary>
    public bool IsVisible(int level)
    {
        foreach (var renderer in renderers ??= [.. Object.GetAllBelow<Renderer>()])
        {
            if (renderer.IsVisible && renderer.SeenDetail == level)
                return true;
        }

        return false;
    }
}
