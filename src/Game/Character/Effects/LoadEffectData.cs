/*
 * Pairs the number a unit gave an effect with its kind, fixed at creation, so a finished load can
 * be matched.
 */
namespace Zell.Character;

/// <summary>Travels with the load of an effect.</summary>
public sealed class LoadEffectData(int subId, LoadEffectData.State s)
{
    public enum State
    {
        SkillEffect = 0,
        TargetEffect = 1,
        MountEffect = 2,
        ActionEffect = 3,
        BuffEffect = 4,
        AnimEffect = 5,
    }

    public int SubResID { get; } = subId;

    public State CreateState { get; } = s;
}
