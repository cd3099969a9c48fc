using System.Numerics;

namespace Zell.Character;

public partial class BuffManager(CharacterCombat owner)
{
    public CharacterCombat Owner => owner;

    public virtual bool IsAllowMove => true;

    public virtual bool IsAllowSkill => true;

    public virtual bool IsAllowNormalAtk => true;

    /// <summary>The serial of a unit that draws all attacks of the owner; 0 for none.</summary>
    public virtual int TauntUnitSrl => 0;

    public virtual void OnUpdate()
    {
    }

    public virtual void OnDead()
    {
    }

    public virtual void OnAttacked(ref AttackProperty attack, bool isEndure, Vector3 bulletCenter)
    {
    }

    public virtual void OnCtrlMoveEnd(int buffSrl)
    {
    }

    public virtual void OnAnimEnd(int buffSrl)
    {
    }

    public virtual void OnAnimCancel(int buffSrl)
    {
    }

    public virtual void AddBuffDirectly(int buffId, Vector3 position)
    {
    }
}
