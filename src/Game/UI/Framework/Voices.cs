using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.UI;

/// <summary>
/// Gives everything that speaks over the game its turn, so that nothing lies on something else: the most urgent shows, and the others
/// wait until it has finished.
/// </summary>
public sealed class Voices
{
    readonly int[] speaking = new int[Enum.GetValues<Voice>().Length];

    public static Voices Current => World.Current.Get<Voices>();

    /// <summary>The notes, warnings and gains that are shown. They soon go, and until then nobody's words stand where they do.</summary>
    internal List<SceneObject> News { get; } = [];

    /// <summary>The late are in the player's yard, though perhaps not after him.</summary>
    static bool IsBesieged => NetData.Instance is { MainPlayerData.IsHome: true, ZWaveContext.Walking: > 0 };

    /// <summary>Nobody more urgent speaks. Whoever can wait asks in each frame, also while he is shown.</summary>
    public bool IsFree(Voice voice)
    {
        for (var urgent = Voice.Panel; urgent < voice; urgent++)
        {
            if (IsHeard(urgent))
                return false;
        }

        return true;
    }

    /// <summary>Everything that Escape closes is a panel, unless it stands aside.</summary>
    public bool IsHeard(Voice voice) => speaking[(int)voice] > 0
        || voice == Voice.Panel && BackKeys.Current.IsScreenTaken
        || voice == Voice.Fight && (Danger.Current.IsNear || IsBesieged || Danger.IsFightBeside());

    public void Add(Voice voice, int by) => speaking[(int)voice] += by;
}
