namespace Engine;

public enum TweenStyle
{
    Once,

    /// <summary>Starts again from the beginning, without end.</summary>
    Loop,

    /// <summary>Goes forth and back, without end.</summary>
    PingPong,
}
