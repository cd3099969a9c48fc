using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Fires when so many monsters have died since it was armed.</summary>
public sealed class KillCountSpawnMonster(CSVSceneSpawnMonster row) : SpawnMonsterBaseEvt(row)
{
    int mKillCount;

    public void AddKillCount() => mKillCount++;

    public override bool IsCallable(float localTime) => mKillCount >= Condition;
}

/// <summary>Fires when the player is within an area.</summary>
public sealed class AreaSpawnMonster(CSVSceneSpawnMonster row) : SpawnMonsterBaseEvt(row)
{
    public override bool IsCallable(float localTime) =>
        SceneUnitContainer.MainPlayer is { } player && Utility.Path.ContainsPoint(Data.AreaParam, Utility.V3ToV2NoY(player.Position));
}

/// <summary>Fires so many seconds after it was armed. The guide may wait for it.</summary>
public sealed class LastTimeSpawnMonster(CSVSceneSpawnMonster row) : SpawnMonsterBaseEvt(row)
{
    float mlocalTime;

    public override bool IsCallable(float localTime) => mlocalTime >= Condition;

    public override void Update()
    {
        base.Update();
        mlocalTime += Time.Delta;
    }

    public override void Call(FieldSceneSpawnMonster spawnMonster)
    {
        NetData.Instance.GuideInfo?.OnSpawnMonsterTrigger(Data.iID);
        base.Call(spawnMonster);
    }
}

/// <summary>Fires when a step of the guide has given way to another.</summary>
public sealed class GuideSpawnMonster(CSVSceneSpawnMonster row) : SpawnMonsterBaseEvt(row)
{
    bool mIsOnGuide;

    public override bool IsCallable(float localTime)
    {
        if (NetData.Instance.GuideInfo?.CurGuide is not { } step)
            return false;

        var isCurrent = step.Data.iGameGuideID == Data.Condition;
        mIsOnGuide |= isCurrent;
        return mIsOnGuide && !isCurrent;
    }
}
