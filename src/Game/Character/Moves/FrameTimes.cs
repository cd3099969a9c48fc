namespace Zell.Character;

/// <summary>The mean of the last frames' times, so that one slow frame makes no long jump.</summary>
public struct FrameTimes
{
    const int Most = 4;

    float first;
    float second;
    float third;
    float fourth;
    int count;

    /// <summary>Adds the time of a frame and answers the mean.</summary>
    public float Add(float seconds)
    {
        (first, second, third, fourth) = (seconds, first, second, third);
        count = Math.Min(count + 1, Most);
        return (first + second + third + fourth) / count;
    }

    public void Clear() => this = default;
}
