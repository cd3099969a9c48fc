using CSV;
using Engine;

namespace Zell.GameData;

/// <summary>Remembers on this device which marked finds a player has made, so that each is pointed out only once.</summary>
public sealed class CollectLog
{
    const string KeyPrefix = "MapResCollected";

    readonly HashSet<int> mCollectedIds = [];
    long player;

    /// <summary>Recalls what a player who enters has found.</summary>
    public void Init(long playerId)
    {
        player = playerId;
        mCollectedIds.Clear();
        mCollectedIds.UnionWith(CSVMapCollectPoint.DataList
            .Where(p => IsMarked(p) && Settings.Current.Has(KeyOf(p)))
            .Select(p => p.iCollectPointID));
    }

    /// <summary>What isn't marked counts as found.</summary>
    public bool IsCollected(CSVMapCollectPoint? data) => data == null || !IsMarked(data) || mCollectedIds.Contains(data.iCollectPointID);

    public void PostCollected(CSVMapCollectPoint? data)
    {
        if (player == 0 || IsCollected(data))
            return;

        mCollectedIds.Add(data!.iCollectPointID);
        Settings.Current.Set(KeyOf(data), 1);
        Settings.Current.Save();
    }

    static bool IsMarked(CSVMapCollectPoint data) => data.sPromptEffectPath != "";

    string KeyOf(CSVMapCollectPoint data) => $"{KeyPrefix}{player}{data.iCollectPointID}";
}
