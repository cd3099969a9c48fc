namespace Zell.Character.Battle.Player.Hero;

/// <summary>The hero rides along unseen. He takes no steps until the player gets out.</summary>
public sealed class DriveState(HeroFsm root) : AbstractSingleState(root)
{
    public override EHeroState Kind => EHeroState.Drive;

    public override void Enter() => Hero.SetActive(false);

    public override void Exit() => Hero.SetActive(true);

    public override EHeroState? CheckFunc() => Player is { IsDriving: false } ? EHeroState.Idle : null;
}
