using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Keeps bullets ready, so that a shot makes no new object.</summary>
public sealed class SkillUnitPool : Singleton<SkillUnitPool>
{
    const int Ready = 6;

    readonly Dictionary<Type, Queue<SceneObject>> _ObjectPool = [];
    readonly HashSet<int> preloadedGroups = [];
    readonly Dictionary<CSVEvtBullet, IBulletEvent[]> timelines = [];
    SceneObject? mSkillPoolObj;

    public void InitObjectPool()
    {
        ClearObjectPool();
        mSkillPoolObj = mSkillPoolObj.OrNull() ?? new SceneObject(nameof(SkillUnitPool));
        _FillPool<BulletStatic>(Ready);
        _FillPool<BulletMovable>(Ready);
    }

    /// <summary>Loads what a group of skills shows and sounds like, once in a scene, so that even its first blow is whole.</summary>
    public void Preload(int groupId)
    {
        if (preloadedGroups.Add(groupId))
            AssetPreloader.LoadSkillRes(groupId);
    }

    /// <summary>The events of a row's bullets, built once in a scene.</summary>
    public IBulletEvent[] TimelineOf(CSVEvtBullet row) =>
        timelines.TryGetValue(row, out var known) ? known : timelines[row] = BulletTimeline.Of(row);

    /// <summary>Rows may have been edited.</summary>
    public void ForgetTimelines() => timelines.Clear();

    /// <summary>The one that has waited longest, or a new one.</summary>
    public T PopComponent<T>() where T : Component, new()
    {
        var waiting = _ObjectPool.GetValueOrDefault(typeof(T));
        while (waiting is not null && waiting.TryDequeue(out var go))
        {
            if (go.Missing())
                continue;

            go.SetActive(true);
            return go.GetOrAdd<T>();
        }

        return new SceneObject(typeof(T).Name, mSkillPoolObj.OrNull()).Add<T>();
    }

    /// <summary>Takes an object back, bare. It leaves the unit on which it rode, so that it doesn't go with it.</summary>
    public void PushObject(Type type, SceneObject go)
    {
        if (!_ObjectPool.TryGetValue(type, out var waiting))
        {
            MyLog.LogError("不存在对应的类型对象池");
            return;
        }

        while (go.ChildCount > 0)
            go[0].DestroyNow();
        while (go.Get<SoundSource>() is { } sound)
            sound.DestroyNow();
        go.SetActive(false);
        if (go.Parent != mSkillPoolObj)
            go.SetParent(mSkillPoolObj.OrNull());
        waiting.Enqueue(go);
    }

    public void ClearObjectPool()
    {
        foreach (var go in _ObjectPool.Values.SelectMany(waiting => waiting))
            go.OrNull()?.Destroy();
        _ObjectPool.Clear();
        preloadedGroups.Clear();
        ForgetTimelines();
    }

    void _FillPool<T>(int count) where T : Component, new()
    {
        _ObjectPool.Add(typeof(T), new Queue<SceneObject>());
        for (var i = 0; i < count; i++)
            PushObject(typeof(T), new SceneObject(typeof(T).Name, mSkillPoolObj).Add<T>().Object);
    }
}
