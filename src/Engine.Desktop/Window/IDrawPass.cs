namespace Engine.Desktop;

/// <summary>
/// Draws one sheet of the window's picture over those before it. It finds the whole window as its target, blending on, depth and culling
/// off, and may leave everything as it likes.
/// </summary>
public interface IDrawPass
{
    void Draw();
}
