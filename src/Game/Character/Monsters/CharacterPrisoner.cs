using Engine;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Another player who sits in a cage.</summary>
// The rest is not built yet.
public sealed class CharacterPrisoner : CharacterPlayer
{
    public NetHomeBuildCage? MyCage { get; set; }

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new RestPlayerAnimController(this, animator, clips) : null;

    public void OnSlashed()
    {
    }
}
