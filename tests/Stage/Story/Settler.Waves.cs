using Server;
using Zell.GameData;

namespace Stage.Story;

/// <summary>How he meets the late who come to his home.</summary>
partial class Settler
{
    const int MarchSeconds = 600;

    /// <summary>Longer than anybody is weak.</summary>
    const int WeakSeconds = 330;

    /// <summary>A wave is on its way or spares him, and he makes ready for it.</summary>
    bool isPreparing;

    /// <summary>He is weak, and the late in his yard leave him alone until he strikes.</summary>
    static bool IsSpared => NetData.Instance.ZWaveContext is { SparesHost: true };

    /// <summary>He arms himself while they march, and leaps what is left of it.</summary>
    void MeetWave(long setOut)
    {
        if (MarchSeconds - Since(setOut) > 0 || IsSpared)
            Prepare();
        if (MarchSeconds - Since(setOut) is > 0 and var left)
            Do($"skip {left}");
        if (Prey(_ => true) is null)
            spared.Clear();
        Game.Until(() => IsInterrupted || Prey(_ => true) is not null, "the wave");
        if (IsSpared)
            Game.Until(() => IsInterrupted || !IsSpared, "the late to go, or strength to come back", WeakSeconds);
        else if (Prey(_ => true) is { } monster)
            Fight(monster);
        Game.Run(Saved<WaveState>().Wave is null ? 3 : 0.5);
    }

    long Since(long moment) => (Game.Server.Clock.Now - moment) / 1000;

    /// <summary>Takes up what he has lost to the same wave, his weapon and medicine.</summary>
    void Prepare()
    {
        isPreparing = true;
        try
        {
            TakeBack();
            Arm();
            Provision(4);
        }
        finally
        {
            isPreparing = false;
        }
    }
}
