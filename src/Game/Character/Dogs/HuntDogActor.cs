using Zell.Scene;

namespace Zell.Character;

/// <summary>The player's dog that hunts on a map, from one point to the next.</summary>
// The rest is not built yet.
public sealed partial class HuntDogActor : CharacterCombat
{
    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterModel(this);
}
