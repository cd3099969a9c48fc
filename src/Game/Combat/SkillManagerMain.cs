namespace Zell.Character;

/// <summary>Casts the skills that the player asks for.</summary>
public class SkillManagerMain(CharacterCombat owner) : SkillManagerPlayer(owner)
{
    /// <summary>The group whose skill is being cast; 0 for none.</summary>
    public virtual int CastingSkillGroupId => 0;

    /// <summary>The running skill gathers something.</summary>
    public virtual bool IsCastingFarmSkill => false;

    /// <summary>Casts the skills of a group again and again.</summary>
    public virtual void AutoCastStart(int id)
    {
    }

    public virtual void AutoCastStop()
    {
    }

    public virtual void CancelAutoLifeSkill()
    {
    }
}
