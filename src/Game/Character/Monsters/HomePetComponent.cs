using Zell.Scene;

namespace Zell.Character;

/// <summary>The dog of a kennel.</summary>
// The rest is not built yet.
public sealed class HomePetComponent : CharacterCombat
{
    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterFriendPlayer(this);
}
