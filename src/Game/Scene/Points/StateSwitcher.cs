using Engine;

namespace Zell.Scene;

/// <summary>Lets the model of a collect point show whether there is still something to be had.</summary>
[Element("StateSwitcher")]
public class StateSwitcher : Component
{
    public enum State
    {
        Normal = 0,
        Falling = 1,
        FallDown = 2,
        Dead = 3,
    }

    public State CurState { get; protected set; }

    public void SetState(State state)
    {
        CurState = state;
        RefreshState();
    }

    /// <summary>Plays how the point is used up.</summary>
    public virtual void DoSomethingWith()
    {
    }

    /// <summary>Shows the parts that belong to the state.</summary>
    public virtual void RefreshState()
    {
    }

    public virtual void OnUpdate()
    {
    }

    protected override void OnCreated() => RefreshState();

    protected override void OnFrame() => OnUpdate();
}
