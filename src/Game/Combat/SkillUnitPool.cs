namespace Zell.Character;

/// <summary>Keeps projectiles ready, so that a shot makes no new object.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public sealed partial class SkillUnitPool : Singleton<SkillUnitPool>
{
    public void InitObjectPool()
    {
    }

    public void ClearObjectPool()
    {
    }
}
