namespace Engine;

/// <summary>A component that hears who enters and leaves the trigger on its object.</summary>
public interface ITriggerListener
{
    void OnEntered(Collider other);

    /// <summary>The other one went out, was switched off or destroyed.</summary>
    void OnLeft(Collider other);
}
