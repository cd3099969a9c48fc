using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Decides when and where monsters come on maps that the battle server doesn't keep, and asks the logic server for them.</summary>
public sealed class FieldSceneSpawnMonster : Singleton<FieldSceneSpawnMonster>
{
    /// <summary>The server lets nobody come to a beginner for the second. The last ends with what it is about.</summary>
    const int ArmedAtStart = 1, ArmedForSettled = 2, ArmedForCompany = 3, ArmedForSubject = 4, ArmedForPair = 5;

    readonly Dictionary<int, SpawnMonsterBaseEvt> mAllEvts = [];
    readonly List<SpawnMonsterBaseEvt> mRemoveEvtLst = [];
    readonly List<SpawnMonsterGroup> mSpawns = [];
    float mfTimePast;

    /// <summary>The companions at a player's side draw those who would leave him alone otherwise.</summary>
    static bool IsHeard(CSVSceneSpawnMonster row)
    {
        var companions = NetData.Instance.HeroData?.GetBattleHeroesDic().Count ?? 0;
        return row.iInitialState switch
        {
            ArmedForCompany => companions > 1,
            ArmedForPair => companions > 0,
            _ => true,
        };
    }

    /// <summary>Arms the events with which a map begins, and the one that is drawn for its copy.</summary>
    public void InitEvt(int mapId)
    {
        var tables = LocalData.Instance;
        mAllEvts.Clear();
        foreach (var row in tables.SceneSpawnMonsterLst.GetValueOrDefault(mapId) ?? [])
        {
            if (row.iInitialState is ArmedAtStart or ArmedForSettled or ArmedForCompany or ArmedForPair
                || (row.iInitialState == ArmedForSubject && HasSubject(row)))
                Arm(row);
        }

        if (NetData.Instance.FarmMapResource is { } map && tables.MapCopy.TryGetValue(map.MapCopyId, out var copy))
            Arm(tables.SceneSpawnMonsters.GetValueOrDefault(copy.GetTriggerID()));
    }

    public void OnUpdate()
    {
        mfTimePast += Time.Delta;
        UpdateEvents();
        for (var i = 0; i < mSpawns.Count; i++)
        {
            var group = mSpawns[i];
            group.Update();
            if (!group.IsDone)
                continue;

            mSpawns.RemoveAt(i--);
            ReferencePool.Release(group);
        }
    }

    /// <summary>One more monster has died.</summary>
    public void AddKillCount()
    {
        foreach (var evt in mAllEvts.Values)
        {
            if (evt is KillCountSpawnMonster { Invoked: false } counter)
                counter.AddKillCount();
        }
    }

    /// <summary>Sets one of an event's teams on its way.</summary>
    public void AppendSpawns(CSVSceneSpawnMonster row)
    {
        var group = ReferencePool.Acquire<SpawnMonsterGroup>();
        group.Init(row);
        mSpawns.Add(group);
    }

    public void Clear()
    {
        mfTimePast = 0;
        mAllEvts.Clear();
        mRemoveEvtLst.Clear();
        mSpawns.Clear();
    }

    /// <summary>Whoever or whatever stands in the event's area, and is the only one of its kind on the map, is still alive or whole.</summary>
    static bool HasSubject(CSVSceneSpawnMonster row)
    {
        if (NetData.Instance.FarmMapResource is not { } map
            || LocalData.Instance.MapResContainer.GetStage(map.MapCopyId) is not { lConfigs: var placed })
            return false;

        var subject = Find(MapResourceType.Monster) ?? Find(MapResourceType.Collect) ?? Find(MapResourceType.Box);
        return subject is not null && map.GetFarmResProperty<INetFarmMapUnit>(subject.iInMapSrl) is { IsDone: false };

        MapResourceConfig? Find(int kind) => placed.Find(thing => thing.iDataType == kind
            && Utility.Path.ContainsPoint(row.AreaParam, Utility.V3ToV2NoY(thing.WorldPos))
            && placed.Count(other => other.iDataType == kind && other.iDataId == thing.iDataId) == 1);
    }

    void Arm(CSVSceneSpawnMonster? row)
    {
        if (row is not null && SpawnMonsterBaseEvt.Of(row) is { } evt)
            mAllEvts[row.iID] = evt;
    }

    /// <summary>All that are due fire before any arms or disarms another.</summary>
    void UpdateEvents()
    {
        foreach (var evt in mAllEvts.Values)
        {
            if (evt.Invoked)
                continue;

            evt.Update();
            if (!evt.IsCallable(mfTimePast) || !IsHeard(evt.Data))
                continue;

            evt.Call(this);
            mRemoveEvtLst.Add(evt);
        }

        foreach (var fired in mRemoveEvtLst)
        {
            foreach (var id in fired.Data.iListNextID)
                Arm(LocalData.Instance.SceneSpawnMonsters.GetValueOrDefault(id));
            foreach (var id in fired.Data.iListRemoveID)
                mAllEvts.Remove(id);
            mAllEvts.Remove(fired.Data.iID);
        }

        mRemoveEvtLst.Clear();
    }
}
