using Engine;

namespace Zell.Character;

/// <summary>Lets pieces that were made for another body follow this one.</summary>
public sealed class AvatarTool(SceneObject skeleton)
{
    readonly Animator? body = skeleton.GetBelow<Animator>();

    public void ChangeAvatar(SceneObject part) => part.GetBelow<SkinnedRenderer>()?.Follow(body);
}
