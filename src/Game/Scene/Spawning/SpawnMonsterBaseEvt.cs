using CSV;
using Engine;
using Zell.Messages;
using Zell.UI;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Something that brings monsters when its time has come.</summary>
public interface ISpawnMonsterEvt
{
    bool Invoked { get; }

    /// <summary>What the event waits for: seconds, kills or a step of the guide.</summary>
    float Condition { get; }

    /// <param name="localTime">The seconds since the scene began.</param>
    bool IsCallable(float localTime);

    void Call(FieldSceneSpawnMonster spawnMonster);

    void Update();

    void Reset();
}

/// <summary>Fires so many seconds after the scene began, and counts down to that if its row has a text for it.</summary>
public class SpawnMonsterBaseEvt(CSVSceneSpawnMonster row) : ISpawnMonsterEvt
{
    /// <summary>The gap of a text that counts down.</summary>
    const string Count = "{0}";

    int mCurrentTipCount;
    bool mTipEnd;
    double mCurrentTipTime;
    int mCurrTotalTime = row.TipTotalTime;

    public CSVSceneSpawnMonster Data { get; } = row;

    public bool Invoked { get; private set; }

    public float Condition => Data.Condition;

    /// <summary>The event of a row's kind of trigger; null for an unknown kind.</summary>
    public static SpawnMonsterBaseEvt? Of(CSVSceneSpawnMonster row) => row.TriggerType switch
    {
        1 => new SpawnMonsterBaseEvt(row),
        2 => new KillCountSpawnMonster(row),
        3 => new AreaSpawnMonster(row),
        5 => new LastTimeSpawnMonster(row),
        6 => new GuideSpawnMonster(row),
        _ => null,
    };

    public virtual bool IsCallable(float localTime) => localTime >= Condition;

    public virtual void Call(FieldSceneSpawnMonster spawnMonster)
    {
        Invoked = true;
        if (Data.iListMonsterTeamID.Count > 0)
            spawnMonster.AppendSpawns(Data);
    }

    public virtual void Update()
    {
        if (mTipEnd || Data.sTipsBroadcast == "" || LoadingSceneComponent.isLoading || Time.Now - mCurrentTipTime < Data.TipTime)
            return;

        mCurrentTipTime = Time.Now;
        var text = TextFormat.Fill(Data.TipContent, mCurrTotalTime);
        if (Data.TipContent.Contains(Count, StringComparison.Ordinal))
            Post(UIMsg.MsgCode.ShowLeaveMappMsg, text, UIPopUpMessage.TimeToRead(text));
        else
            Post(UIMsg.MsgCode.ShowTipMsg, text);
        mCurrTotalTime -= Data.TipTime;
        mCurrentTipCount++;
        mTipEnd = mCurrentTipCount >= Data.TipCount;
    }

    public void Reset() => Invoked = false;
}
