using Engine;

namespace Zell.Character;

/// <summary>A model that a character consists of: its body, a piece of clothing, a weapon.</summary>
public interface ICharacterSubItem
{
    string ResPath { get; }

    SceneObject? Go { get; }

    IReadOnlyList<Renderer> Renderers { get; }

    void DestroySelf();

    /// <summary>Whether the main camera sees it.</summary>
    bool visbleInCamera { get; }

    void Show(bool bShow);
}
