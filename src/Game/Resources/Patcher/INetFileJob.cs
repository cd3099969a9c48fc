namespace NetFileUtils;

/// <summary>One step on the way to an up-to-date game. It begins when it is made and is looked at once a frame.</summary>
public interface INetFileJob
{
    /// <summary>0 to 1.</summary>
    float Progress { get; }

    bool IsCompleted { get; }

    bool IsAborted { get; }

    void OnUpdate();

    void OnDestroy();
}
