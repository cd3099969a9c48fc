/*
 * Plays the event rows of the current map as steps of the guide start and end: Run lets people
 * appear, walk, speak or vanish, and mNpcs holds those who are there. OnSceneStart works out from
 * the same rows who should be standing where when a scene is entered. A walk that can't begin at
 * once is tried again by OnSceneUpdate. Ribbon and marker are apart from the rows: UpdateGuidePath
 * shows them for one step at a time, until OnGuideEnd gives them free.
 */
using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>The people of the guide who stand in the current scene, and the ribbon and the marker that show the way.</summary>
public static partial class ActorContainer
{
    /// <summary>How far the ends of the way may move before the ribbon is laid anew.</summary>
    const float StartSlack = 1;
    const float EndSlack = 0.5f;

    /// <summary>
    /// An initializer on a thread-static field would run for one thread only, so mNpcs makes the
    /// dictionary on first use in each.
    /// </summary>
    [ThreadStatic] static Dictionary<int, FriendNpcProperty>? npcs;
    [ThreadStatic] static ActorGuideMoveCurve? mGuideCurve;
    [ThreadStatic] static SceneObject? mGuidePosGo;
    /// <summary>
    /// There is room for one: a later walk that has to wait takes its place.
    /// </summary>
    [ThreadStatic] static PendingNpcMove? mPendingNpcMove;

    /// <summary>The step to which ribbon and marker belong; below 1 for none.</summary>
    [ThreadStatic] static int mnGuideCurveId;

    static Dictionary<int, FriendNpcProperty> mNpcs => npcs ??= [];

    static List<CSVActorEvent> Events =>
        (NetData.Instance.MainPlayerData is { } player ? LocalData.Instance.ActorEvts.GetList(player.CurMapId) : null) ?? [];

    /// <summary>Puts everybody where the finished steps, and the one that has begun, have left them.</summary>
    public static void OnSceneStart()
    {
        if (NetData.Instance.GuideInfo is not { IsAllDone: false } guide)
            return;

        // One row for each person, and a later row replaces an earlier one, so the order of the
        // rows decides.
        var places = new Dictionary<int, CSVActorEvent>();
        foreach (var row in Events)
        {
            // Of the current step only the start rows count; of a finished one the end rows do
            // too. If step 5 is finished and let somebody appear at its start and vanish at its
            // end, he is absent; if step 6 has begun and moves another, he stands at his goal
            // already.
            var hasBegun = row.iTriggerType == ActorEvents.TriggerTGuideStart && guide.CurGuide?.Data.iGameGuideID == row.iTriggerParameter;
            if (!hasBegun && (row.iTriggerType is not (ActorEvents.TriggerTGuideStart or ActorEvents.TriggerTGuideEnd)
                || !guide.IsCompleteGuide(row.iTriggerParameter)))
                continue;

            if (row.iAction is ActorEvents.ActionAppear or ActorEvents.ActionMoveTo)
                places[row.iNPCID] = row;
            else if (row.iAction == ActorEvents.ActionDisappear)
                places.Remove(row.iNPCID);
        }

        // On a slow machine the guide can be there before the scene.
        Dismiss();
        foreach (var row in places.Values)
            Appear(row);
    }

    public static void OnSceneUpdate()
    {
        // The walk is dropped when its walker is gone, and otherwise tried each frame until it
        // starts.
        if (mPendingNpcMove is { } move && (move.NpcU.Missing() || move.TryStart()))
            mPendingNpcMove = null;
    }

    public static void OnSceneDestory()
    {
        Forget();
        mnGuideCurveId = 0;
        mGuidePosGo?.Destroy();
        mGuidePosGo = null;
    }

    public static void OnGuideStart(int guideId) => Run(ActorEvents.TriggerTGuideStart, guideId);

    public static void OnGuideEnd(int guideId)
    {
        if (mnGuideCurveId == guideId)
        {
            // Both are only hidden, so the next step can use them again.
            mGuidePosGo.OrNull()?.SetActive(false);
            mGuideCurve?.SetActive(false);
            // Below 1, so the next step that asks can claim them.
            mnGuideCurveId = -1;
        }

        Run(ActorEvents.TriggerTGuideEnd, guideId);
    }

    public static void OnSkipGuide()
    {
        Forget();
        mGuidePosGo.OrNull()?.SetActive(false);
    }

    /// <summary>Shows the ribbon, or moves it.</summary>
    public static void UpdateGuidePath(int guideId, Vector3 start, Vector3 end)
    {
        if (!Claim(guideId))
            return;

        mGuideCurve?.SetActive(true);
        // Laying the ribbon needs a new route, so small moves are let pass: 0.8 at the start and
        // 0.3 at the end change nothing, but 0.6 at the end does.
        if (mGuideCurve is { } laid && laid.StartPos.HorizonDistance(start) <= StartSlack
            && laid.TargetPos.HorizonDistance(end) <= EndSlack)
            return;

        (mGuideCurve ??= new ActorGuideMoveCurve()).RequestRouteResult(start, end);
    }

    /// <summary>Shows the marker.</summary>
    public static void UpdateGuidePath(int guideId, Vector3 end)
    {
        if (!Claim(guideId))
            return;

        // A marker that was destroyed counts as null here and is made anew.
        mGuidePosGo = mGuidePosGo.OrNull() ?? UIUtiliy.Make(PathDef.TargetMovePosJianTou, null);
        mGuidePosGo.SetActive(true);
        mGuidePosGo.Transform.Position = end;
    }

    static bool Claim(int guideId)
    {
        // The first step to ask becomes the holder. While step 3 holds them, calls for step 4 do
        // nothing.
        if (mnGuideCurveId < 1)
            mnGuideCurveId = guideId;
        return mnGuideCurveId == guideId;
    }

    static void Forget()
    {
        Dismiss();
        mPendingNpcMove = null;
        mGuideCurve?.DestorySelf();
        mGuideCurve = null;
    }

    static void Dismiss()
    {
        // Somebody whose unit is gone already is passed over, but is still cleared from the list.
        foreach (var npc in mNpcs.Values)
            UnitOf(npc)?.DestroySelf();
        mNpcs.Clear();
    }

    static AIDriveFriendNpc? UnitOf(FriendNpcProperty npc) => SceneUnitContainer.GetUnit<AIDriveFriendNpc>(npc.UnitSrl).OrNull();

    static void Run(int trigger, int guideId)
    {
        foreach (var row in Events.Where(row => row.iTriggerType == trigger && row.iTriggerParameter == guideId))
        {
            // The second value is null for somebody who isn't here. So nobody appears twice, and
            // whoever is absent neither moves, speaks nor vanishes.
            switch (row.iAction, mNpcs.GetValueOrDefault(row.iNPCID))
            {
                case (ActorEvents.ActionAppear, null):
                    Appear(row);
                    break;
                case (ActorEvents.ActionMoveTo, { } npc):
                    Move(npc, row);
                    Speak(npc, row);
                    break;
                case (ActorEvents.ActionSpeak, { } npc):
                    Speak(npc, row);
                    break;
                case (ActorEvents.ActionDisappear, { } npc):
                    // Kept for the message below, which is sent when he has gone.
                    var serial = npc.UnitSrl;
                    UnitOf(npc)?.DestroySelf();
                    mNpcs.Remove(row.iNPCID);
                    Post(UIMsg.MsgCode.DestroyActorNpcTalk, serial);
                    break;
            }
        }
    }

    static void Appear(CSVActorEvent row)
    {
        // Without a place in the data he doesn't appear and isn't entered.
        if (LocalData.Instance.ActorEvts.GetInitParameter(row.iID) is not { } place)
            return;

        var npc = mNpcs[row.iNPCID] = new FriendNpcProperty(row.iNPCID, null);
        // The link must come before the icon and the speech, since both name him by the serial of
        // his unit.
        npc.LinkUnit(CharacterSpawner.SpawnFriendNpc(npc, place.Pos, place.Rot, true, false).Srl);
        Post(UIMsg.MsgCode.AddCharacterIcon, npc.UnitSrl);
        Speak(npc, row);
    }

    static void Move(FriendNpcProperty npc, CSVActorEvent row)
    {
        // The walk is tried at once, and only one that fails to start is left to wait.
        if (LocalData.Instance.ActorEvts.GetInitParameter(row.iID) is { } place && UnitOf(npc) is { } unit
            && new PendingNpcMove(unit, place.Pos, place.Rot) is var move && !move.TryStart())
            mPendingNpcMove = move;
    }

    static void Speak(FriendNpcProperty npc, CSVActorEvent row)
    {
        // Rows for appearing and moving come here too, and an empty line means that he does so
        // silently.
        if (row.sSpeakLine != "")
            Post(UIMsg.MsgCode.ShowActorNpcTalk, new ActorNpcTalkData(npc.UnitSrl, row.sSpeakLine));
    }

    sealed record PendingNpcMove(AIDriveFriendNpc NpcU, Vector3 TargetPos, Quaternion Rot)
    {
        public bool TryStart() => NpcU.MoveTo(TargetPos, Rot, EAIMoveType.TaskGuide);
    }
}
