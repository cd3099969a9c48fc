using Zell.Character;

namespace CSV;

partial class CSVEvtBullet
{
    /// <summary>Seconds without a shot after which the spread starts afresh.</summary>
    public const float resetDuration = 2;

    /// <summary>Shots of a run that pulls the angle one way.</summary>
    const int minBulletCount = 3;

    const float NoShot = -1;

    /// <summary>The angles, from low to high, that each bullet of a volley may take.</summary>
    public readonly List<(float Low, float High)> mRangeAngle = [];

    float mLastAngle;
    int currentOffsetCount;
    int currentOffsetDirection;
    float lastShotTime = NoShot;

    public override void PrePostDeserialize(TableSet tables)
    {
        ParseRangeAngle();
        InitializeParameters();
    }

    public bool CheckFriend() => iBulletType is 1 or 4 or 5;

    /// <summary>The angle of a bullet of a volley. Consecutive angles differ by no more than the largest deviation.</summary>
    /// <param name="now">The game's clock in seconds.</param>
    /// <param name="draw">Draws a number between two others.</param>
    public float GetRangeAngle(int index, float now, Func<float, float, float> draw)
    {
        if (lastShotTime != NoShot && now - lastShotTime > resetDuration)
            ResetParameters();
        if (index >= mRangeAngle.Count)
            return 0;

        var (low, high) = mRangeAngle[index];
        mLastAngle = Math.Clamp(NextAngle(draw(low, high)), low, high);
        lastShotTime = now;
        return mLastAngle;
    }

    public void ParseRangeAngle()
    {
        mRangeAngle.Clear();
        foreach (var entry in sRotationRange.Split('#'))
        {
            if (entry.Split(';') is not [var first, var second])
                continue;

            var low = Numbers.ToInt(first);
            var high = Numbers.ToInt(second);
            mRangeAngle.Add((Math.Min(low, high), Math.Max(low, high)));
        }
    }

    public void InitializeParameters() => ResetParameters();

    public void ResetParameters()
    {
        mLastAngle = 0;
        currentOffsetCount = 0;
        currentOffsetDirection = 0;
        lastShotTime = NoShot;
    }

    float NextAngle(float drawn)
    {
        if (currentOffsetDirection == 0)
        {
            if (Math.Abs(mLastAngle - drawn) <= fRotationMaxDeviation)
                return drawn;

            currentOffsetDirection = drawn > mLastAngle ? 1 : -1;
        }

        var angle = mLastAngle + currentOffsetDirection * fRotationMaxDeviation;
        currentOffsetCount++;
        if (currentOffsetCount >= minBulletCount)
        {
            currentOffsetCount = 0;
            currentOffsetDirection = 0;
        }
        return angle;
    }
}
