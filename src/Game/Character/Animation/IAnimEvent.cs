namespace Zell.Character;

/// <summary>Something that happens while a body is animated.</summary>
public interface IAnimEvent
{
    bool IsCallable(float currentTime);

    void Call();

    void Cancel();
}
