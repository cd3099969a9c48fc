namespace Engine.Desktop;

/// <summary>One playing of a clip on the sound device.</summary>
interface IPlayer : IDisposable
{
    bool IsHeard { get; }

    /// <param name="paused">Whether the sound waits.</param>
    /// <param name="volume">0 to 1.</param>
    /// <param name="side">-1 from the left to 1 from the right.</param>
    void Update(bool paused, float volume, float side);
}
