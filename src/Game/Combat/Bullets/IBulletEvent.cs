namespace Zell.Character;

/// <summary>One thing that happens at a moment of a bullet's life.</summary>
public interface IBulletEvent
{
    /// <summary>Seconds after the bullet's delay.</summary>
    float CallTime { get; }

    bool IsCallable(float localTime) => localTime >= CallTime;

    void Call(BulletComponent bullet);
}
