using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell;

/// <summary>Something that is said or heard at a place of a map, and that may set off further events as it goes.</summary>
public abstract class SceneEvent
{
    /// <summary>Metres within which the player is still at a place.</summary>
    const float Earshot = 25;

    readonly List<(float Time, int EventId)> mEvtList = [];
    readonly Vector3 place = SceneUnitContainer.MainPlayer?.Position ?? default;
    EEventType mType;

    /// <param name="timedText">Seconds, a semicolon, and what is said or played.</param>
    protected SceneEvent(CSVSceneEvent evt, string timedText)
    {
        if (timedText.Split(';', 2) is [var seconds, var text])
        {
            endTime = Numbers.ToFloat(seconds);
            str = text;
        }
        foreach (var entry in evt.striggeredEventId.Split('#', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var pair = entry.Split(';');
            mEvtList.Add((Numbers.ToFloat(pair[0]), pair.Length > 1 ? Numbers.ToInt(pair[1]) : 0));
        }
    }

    public enum EEventType
    {
        EventInit = 0,
        EventPlay = 1,
        EventFinish = 2,
    }

    public bool IsComplete => mType == EEventType.EventFinish;

    /// <summary>The number by which the server remembers the place where it was set off; null for what another event has set off.</summary>
    public int? Trigger { get; init; }

    /// <summary>The player has run off before it could play: it would be about a place where he isn't any more.</summary>
    public bool IsLeftBehind => Trigger is not null && SceneUnitContainer.MainPlayer?.Position.HorizonDistance(place) > Earshot;

    protected string str { get; } = "";

    /// <summary>The seconds for which it has played.</summary>
    float mTime { get; set; }

    float endTime { get; }

    public virtual void EventPlay() => mType = EEventType.EventPlay;

    /// <summary>Every event ends when its time is up, whatever became of its line or its sound.</summary>
    public virtual void OnUpdate()
    {
        if (mType != EEventType.EventPlay)
            return;

        mTime += Time.Delta;
        for (var i = mEvtList.Count - 1; i >= 0; i--)
        {
            if (mEvtList[i].Time > mTime)
                continue;

            Post(UIMsg.MsgCode.OnSceneTriggerEvent, mEvtList[i].EventId);
            mEvtList.RemoveAt(i);
        }

        if (mTime >= endTime)
            DestroySelf();
    }

    public virtual void DestroySelf() => mType = EEventType.EventFinish;
}
