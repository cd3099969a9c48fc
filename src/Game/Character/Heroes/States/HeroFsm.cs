namespace Zell.Character.Battle.Player.Hero;

public enum EHeroState
{
    Idle = 0,
    Follow = 1,
    Attack = 2,

    /// <summary>Stepping out of the player's way.</summary>
    Offest = 3,
    Save = 4,
    Drive = 5,
    EnterState = 6,
}

/// <summary>Decides what a hero does: one state at a time takes its step, and then looks whether another should take over.</summary>
public sealed class HeroFsm
{
    readonly RootState mRoot = new();

    public HeroFsm(HeroComponent role)
    {
        Role = role;
        AbstractSingleState[] all =
        [
            new EnterState(this), new IdleState(this), new FollowState(this), new BattleState(this), new OffestState(this),
            new SaveState(this), new DriveState(this),
        ];
        Array.ForEach(all, mRoot.Add);
        Switch(EHeroState.EnterState);
    }

    public HeroComponent Role { get; }

    public bool EnableAI { get; private set; } = true;

    public EHeroState CurrState { get; private set; }

    public void SetEnableAI(bool flag) => EnableAI = flag;

    public void Switch(EHeroState state)
    {
        CurrState = state;
        mRoot.Switch(state);
    }

    public void OnUpdate()
    {
        if (EnableAI && mRoot.Update() is { } next)
            Switch(next);
    }
}
