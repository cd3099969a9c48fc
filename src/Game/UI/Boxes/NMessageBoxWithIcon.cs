using Engine;

namespace Zell.UI;

/// <summary>Asks for a yes or a no about an item. The guide doesn't wait for it.</summary>
public sealed class NMessageBoxWithIcon : NMessageBoxYesNo
{
    public NMessageBoxWithIcon(SceneObject root, int goldNumber, string? noContent, string? yesContent, int itemId, int has, int need)
        : base(root, goldNumber, noContent, yesContent, 0)
    {
    }
}
