namespace Engine;

/// <summary>Asks for paths and is handed the answers in a later frame.</summary>
public interface IPathConsumer
{
    void ConsumePathResult(PathResult result);
}
