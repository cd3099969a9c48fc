using CSV;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Builds the events that all bullets of a row share.</summary>
static class BulletTimeline
{
    /// <summary>The earliest first; those of the same time in the order in which they are made.</summary>
    public static IBulletEvent[] Of(CSVEvtBullet row) => [.. CreateEvts(row).OrderBy(evt => evt.CallTime)];

    static IEnumerable<IBulletEvent> CreateEvts(CSVEvtBullet row)
    {
        var tables = LocalData.Instance;
        if (row.iEffects > 0 && Find(tables.EvtSkillEffects, row.iEffects, "特效", "evtEffect") is { } effect)
            yield return new BulletPlayEffectEvt(effect);

        foreach (var id in row.iListCameraShakes)
        {
            if (Find(tables.EvtCameraShake, id, "震屏", "evtEffect") is { } shake)
                yield return new BulletCameraShakeEvt(shake);
        }

        if (row.iBulletSound > 0 && Find(tables.EvtSounds, row.iBulletSound, "音效", "evtSound") is { } sound)
            yield return new BulletPlaySoundEvt(sound);

        var isLifeBullet = row.iBulletType == (int)EBulletType.ToFarmRes;
        if (isLifeBullet)
            yield return new BulletLifeAttackCheckEvt();
        for (var i = 0; i < row.iCheckCount && !isLifeBullet; i++)
            yield return new BulletAttackCheckEvt(row, row.fInterval * i);

        TRow? Find<TRow>(Dictionary<int, TRow> table, int id, string kind, string tableName) where TRow : class
        {
            if (!table.TryGetValue(id, out var found))
                MyLog.LogWarning($"子弹 {row.iBulletID} 的{kind}事件 {id}在{tableName}中不存在");
            return found;
        }
    }
}
