using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.UI;
using Zell.Utils;

namespace Zell;

/// <summary>
/// Plays the events of the places that the player comes to, each once in his life: one line and one sound at a time. In a fight he keeps his
/// thoughts to himself, since they would cover whom he fights, and says them afterwards. Whoever has had to run off does so on his next visit.
/// </summary>
public sealed class SceneTriggerEventMgr(SceneObject uiroot, Camera? cam) : INUICtrlMsg
{
    const int Talk = 1;
    const int Sound = 2;
    const int Triggered = 1;

    readonly Queue<SceneEvent> mSceneEventTalk = [];
    readonly Queue<SceneEvent> mSceneEventSound = [];
    SceneEvent? mTalk;
    SceneEvent? mSound;

    public SceneEvent? GetTalkHeader => mSceneEventTalk.TryPeek(out var first) ? first : null;

    public SceneEvent? GetSoundHeader => mSceneEventSound.TryPeek(out var first) ? first : null;

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code != UIMsg.MsgCode.OnSceneTriggerEvent)
            return;

        var trigger = msg.Data1 as int?;
        if (IsKnown(trigger) || msg.Data is not int id)
            return;

        if (!LocalData.Instance.SceneTriggerEvent.TryGetValue(id, out var row))
            MyLog.LogWarning($"不存在场景事件{id}");

        if (row?.ieventType == Talk)
            mSceneEventTalk.Enqueue(new SceneEventTalk(uiroot, cam, row) { Trigger = trigger });
        else if (row?.ieventType == Sound)
            mSceneEventSound.Enqueue(new SceneEventSound(row) { Trigger = trigger });
        else if (trigger is { } useless)
            AddTriggerID(useless);
    }

    public void OnUpdate()
    {
        if (mTalk is not null || Voices.Current.IsFree(Voice.Remark))
            Play(mSceneEventTalk, ref mTalk);
        Play(mSceneEventSound, ref mSound);
    }

    public void AddTriggerID(int triggerID)
    {
        NetData.Instance.MainPlayerData?.EventId.Add(triggerID);
        NetworkManager.Instance.MapProxy?.C2SMapEventManageRequest(new() { type = Triggered, id = triggerID });
    }

    static bool IsKnown(int? trigger) => trigger is { } id && NetData.Instance.MainPlayerData?.EventId.Contains(id) == true;

    void Play(Queue<SceneEvent> waiting, ref SceneEvent? playing)
    {
        while (playing is null && waiting.TryPeek(out var next))
        {
            if (next.IsLeftBehind || IsKnown(next.Trigger))
            {
                waiting.Dequeue();
                continue;
            }

            if (next.Trigger is { } trigger)
                AddTriggerID(trigger);
            playing = next;
            playing.EventPlay();
        }

        playing?.OnUpdate();
        if (playing is not { IsComplete: true })
            return;

        waiting.Dequeue();
        playing = null;
    }
}
