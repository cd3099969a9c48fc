namespace Zell.Character;

/// <summary>Something that the main player does after walking to it.</summary>
public interface ICharacterInpuAI
{
    bool Done { get; }

    void OnUpdate();

    void OnStop();

    /// <summary>The walk is over: act now.</summary>
    void OnAIMoveStop();
}

/// <summary>An action that is after one certain resource, which the player prefers to nearer ones.</summary>
public interface ISearchItemInputAI
{
    long TargetResSrl { get; }
}
