using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A hero who goes with the player.</summary>
public sealed partial class HeroComponent : CharacterPlayer
{
    /// <summary>The hero has been sent away.</summary>
    public bool Dismiss { get; private set; }

    HeroProperty? Hero => playerProperty as HeroProperty;

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterHero(this);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        NetUnitMapping.AddUnit(((HeroProperty)p).NetSrl, mnSceneSrl);
    }

    /// <summary>The player sends the hero away.</summary>
    public void OnHeroDismiss()
    {
        Dismiss = true;
        DestroySelf();
    }

    public override void DestroySelf()
    {
        Hero?.Data?.ClearFollowPoint(mnSceneSrl);
        NetUnitMapping.RemoveUnit(mnSceneSrl);
        base.DestroySelf();
    }
}
