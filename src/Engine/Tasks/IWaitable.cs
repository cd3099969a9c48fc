namespace Engine;

/// <summary>Something that a resumable task can wait for.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}
