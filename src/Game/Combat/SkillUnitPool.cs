namespace Zell.Character;

/// <summary>Keeps projectiles ready, so that a shot makes no new object.</summary>
public sealed partial class SkillUnitPool : Singleton<SkillUnitPool>
{
    public void InitObjectPool()
    {
    }

    public void ClearObjectPool()
    {
    }
}
