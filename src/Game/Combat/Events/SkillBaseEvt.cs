/*
 * Call sets Invoked before it runs the subclass's Fire, and Reset only clears that mark.
 */
namespace Zell.Character;

/// <summary>An event that happens once in a cast.</summary>
public abstract class SkillBaseEvt : ISkillEvent
{
    public bool Invoked { get; protected set; }

    public abstract float CallTime { get; }

    /// <summary>
    /// Ignores Invoked, so it stays true after the event has fired.
    /// </summary>
    public bool IsCallable(float localTime) => localTime >= CallTime;

    public virtual void Call(SKillRuntime? caller)
    {
        Invoked = true;
        Fire(caller);
    }

    public void Reset() => Invoked = false;

    protected abstract void Fire(SKillRuntime? caller);
}
