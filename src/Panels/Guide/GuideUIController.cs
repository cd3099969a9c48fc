using System.Globalization;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Shows what the guide's step asks for: a text, an animation, a hint at the stick, or a hand on the one widget that can be clicked.
/// </summary>
public sealed class GuideUIController(SceneObject mUIRoot) : INUICtrlMsg
{
    const string sJoystick = "joystick";
    const string sPocketPath = "BagPanel(Clone)/BagWidget/PocketGrid";
    const string sExtraPocketPath = "BagPanel(Clone)/BagWidget/ExtraBagGrid";
    const string sDrawingGridPath = "DrawingPanel(Clone)/Left/ScrollView/Grid";
    const string sHomeBuildList = "HomeBuildPanel(Clone)/downAnchor/listBuilds/table";

    /// <summary>The action that shows the way into whichever place the player stands before.</summary>
    const int EnterMapAction = 100301;

    /// <summary>Seconds that the player has for himself between the texts of two chains.</summary>
    const double Breath = 20;

    /// <summary>Seconds after a panel in which a player is about to do something else.</summary>
    const double Reaction = 3;

    /// <summary>Seconds after which a hand comes again that the player has put off, or has only walked away from.</summary>
    const double Later = 600, Soon = 60;

    /// <summary>Seconds for which the player has neither walked nor worked when a lesson begins.</summary>
    const double Leisure = 2;

    /// <summary>Seconds before nightfall.</summary>
    const int Dusk = 120;

    /// <summary>The panel without which there is nothing but the world and its display.</summary>
    const int Display = 1;

    readonly GuideReminder reminder = new(mUIRoot);
    NGuideLockClickCtrl? mLockGuide;
    NGuideUIPrefab? mGuideUIPrefab;
    NGuideUIDesc? mGuideUIDesc;
    NGuideUIAnim? mGuideUIAnim;

    /// <summary>The step whose text the player has read last, and when.</summary>
    NetGuideRuntime? readStep;
    double readAt = double.MinValue;
    double panelAt = double.MinValue;
    double busyAt = double.MinValue;
    double remindedAt = double.MinValue;

    /// <summary>Until when the player doesn't want to be shown what to click, and until when not at which button of the display it begins.</summary>
    double putOffUntil, laterUntil;

    /// <summary>The step to which the overlays belong.</summary>
    NetGuideRuntime? shownStep;

    /// <summary>The action whose missing target has been logged.</summary>
    CSVUIGuideAction? reported;

    /// <summary>The action that has no target, and since when. While a player leaves a map its buttons go before its steps do.</summary>
    (CSVUIGuideAction? Action, double Since) missing;

    static NetGuideInfo? Guide => NetData.Instance.GuideInfo;

    /// <summary>What is said on the first ferry belongs to what happens there, so it doesn't wait.</summary>
    static bool IsStory => Guide?.GuideType == NetGuideInfo.EGuideType.Narrate;

    /// <summary>The player is on his way off the map, where no lesson keeps him.</summary>
    static bool IsLeaving => !IsStory && !SceneChangeCountDown.Instance.IsCountDownFinish;

    bool IsAtLeisure => IsStory || Time.Now - busyAt > Leisure;

    bool HasTimeToRead => HasTimeAfter(Breath);

    /// <param name="breath">Seconds since the player has read something.</param>
    bool HasTimeAfter(double breath) => IsStory
        || (IsAtLeisure && SceneUnitContainer.MainPlayer is not CharacterCombat { PathFinding: true } && Time.Now - readAt > breath
            && Time.Now - panelAt > Reaction && !IsWarningDue && !HasJustDied && !IsBusyNight && !SmallTalk.Current.IsQuiet);

    /// <summary>The player has just woken up at home, and wants to know what it means to be weak.</summary>
    static bool HasJustDied => NetData.Instance.MainPlayerData?.CurWeakTime > LocalData.Instance.Globals.WeakMaxTime - Breath;

    /// <summary>The player is about to read that somebody comes by night.</summary>
    static bool IsWarningDue => NetData.Instance is { ZWaveState: not null, MainPlayerData.IsHome: true, GuideInfo.ZombieWaveNoticed: 0 };

    /// <summary>A player who makes ready for the night, or has visitors, has no head for what is new in the village.</summary>
    static bool IsBusyNight => Guide?.CurGuide?.Data is { iNeedLv: > 1, iActionMapID: > 0 } && NetData.Instance switch
    {
        _ when SleepersSun.Current.IsRunning => true,
        { ZWaveState: { IsAwaitingNight: true } wave } => wave.Night == 0 && SunLightSwitcher.UntilDusk < Dusk,
        { ZWaveState.IsMarching: true } => true,
        { ZWaveContext.IsOver: true } => false,
        { ZWaveState.WaitLeft: > 0 } => true,
        _ => false,
    };

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.OnGuideEnd)
            Clear();
    }

    public void OnUpdate()
    {
        // A step can also go without an end: with the state that a lost link replaces.
        if (shownStep != Guide?.CurGuide)
            Clear();
        shownStep = Guide?.CurGuide;
        if (Danger.Current.IsStruck)
            LetGo();
        if (SceneUnitContainer.MainPlayer is CharacterCombat { IsMoving: true } or CharacterCombat { SkillMgr.RunningSkill: not null }
            or MainPlayerComponent { HoldsWorkKey: true } || IsLeaving)
            busyAt = Time.Now;
        if (mGuideUIDesc is { IsCompelte: false } text)
            UpdateText(text);
        if (mLockGuide is { } hand)
        {
            UpdateLock(hand);
            return;
        }

        UpdateGuideUIAnim();

        // Where its words stand a driver has his gauges, and the key that he would answer with is the brake.
        if (Voices.Current.IsHeard(Voice.Fight) || ChariotComponent.AtWheel is not null || IsLeaving)
        {
            reminder.Hide();
            return;
        }

        UpdateGuideUIAction();
        UpdateGuideUIDesc();
    }

    static bool IsSkipped(CSVUIGuideAction action) => action.iSkipCondition == NetGuideConst.SkipCondDrawingStudied
        && NetData.Instance.MainPlayerData?.Drawing?.GetDrawingInfo(action.iSkipCondParam) is { IsStudy: true };

    void Clear()
    {
        reminder.Hide();
        mGuideUIPrefab?.Destroy();
        mLockGuide?.Withdraw();
        mGuideUIDesc?.Destroy();
        mGuideUIAnim?.Destroy();
        mGuideUIPrefab = null;
        mLockGuide = null;
        mGuideUIDesc = null;
        mGuideUIAnim = null;
    }

    /// <summary>Whoever is attacked needs his hands. What was shown comes again when nobody is after him.</summary>
    void LetGo()
    {
        if (mLockGuide is not null)
            Guide?.CurGuide?.RestartActions();
        mLockGuide?.Withdraw();
        mLockGuide = null;

        // What the story tells beforehand is no news afterwards.
        if (IsStory && mGuideUIDesc is { IsCompelte: false })
            Guide?.OnUIDescDone();
        mGuideUIDesc?.Destroy();
    }

    /// <summary>
    /// A text never lies on a panel that the player has just opened, and no lesson on somebody who is after him. It comes again when he has time.
    /// </summary>
    void UpdateText(NGuideUIDesc text)
    {
        Respite.Current.OnReading();
        text.Shade(SceneUnitContainer.MainPlayer is not CharacterMovable { CurSpeed: > 0 });
        text.HeedHeld();
        if (!Voices.Current.IsHeard(Voice.Panel) && !IsLeaving && (IsStory || !Voices.Current.IsHeard(Voice.Fight)))
            return;

        text.Destroy();
        readStep = null;
    }

    void PutOff(double time)
    {
        LetGo();
        putOffUntil = Time.Now + time;
    }

    /// <summary>Whoever would rather do it later sees the hand sooner only if he begins by himself.</summary>
    void PutOffForLong()
    {
        LetGo();
        laterUntil = Time.Now + Later;
    }

    void PutOffForNow() => PutOff(Soon);

    /// <summary>Whoever walks off has something else in mind.</summary>
    void UpdateLock(NGuideLockClickCtrl hand)
    {
        if (hand.PanelType == Display && Time.Now == busyAt)
        {
            PutOff(Soon);
            return;
        }

        hand.OnUpdate();
        switch (hand.guideState)
        {
            case NGuideLockClickCtrl.State.Done:
                mLockGuide = null;
                UpdateGuideUIAction();
                break;
            case NGuideLockClickCtrl.State.Used:
                hand.Destroy();
                break;
            case NGuideLockClickCtrl.State.Created:
                hand.Activate();
                break;
        }
    }

    void UpdateGuideUIAction()
    {
        if (mGuideUIPrefab is not null || Guide?.CurGuide is not { } step || !step.qUIActions.TryPeek(out var action))
            return;

        if (IsSkipped(action) || IsAnswered(step, action) || IsChosen(action))
            Guide.OnUIActionDone();
        else if (!FieldUIController.ShowingPanels.Contains(action.iPanelType))
            reminder.Hide();
        else if (action is { sBtnPath: "", iSelectType: 0 })
            Guide.OnUIActionDone();
        else if (action.sBtnPath != sJoystick)
            PointAt(action);
        else if (mUIRoot.Find("JoystickPad(Clone)")?.Get<Sprite>() is { } pad)
            mGuideUIPrefab =
                new NGuideUIPrefabJoyStick(mUIRoot, action.sFocusEffectPath, action.sGuideDesc, pad.Transform.LocalPosition, pad.Width / 2);
    }

    /// <summary>The blueprint is open already, so that the hand can show at once what to do with it.</summary>
    bool IsChosen(CSVUIGuideAction action) => action.iSelectType == NetGuideConst.UISelectTDrawing
        && TryFind(action, out var cell) && cell?.Find("SelectBg") is { ActiveInHierarchy: true };

    /// <summary>The player has read the line, and has opened what it speaks of.</summary>
    bool IsAnswered(NetGuideRuntime step, CSVUIGuideAction action)
    {
        var next = step.qUIActions.ElementAtOrDefault(1)?.iPanelType ?? Display;
        if (action.iPanelType != Display || Time.Now - remindedAt > Reaction || next == Display || !FieldUIController.ShowingPanels.Contains(next))
            return false;

        putOffUntil = remindedAt = double.MinValue;
        return true;
    }

    void PointAt(CSVUIGuideAction action)
    {
        if (!TryFind(action, out var target))
            return;

        if (target is not { ActiveInHierarchy: true })
        {
            if (missing.Action != action)
                missing = (action, Time.Now);
            if (reported == action || Time.Now - missing.Since < Reaction)
                return;

            MyLog.LogError($"引导的按钮路径无效 ： {action.sBtnPath}");
            reported = action;
            return;
        }

        missing = default;
        var isInWorld = action.iPanelType == Display;
        if (Time.Now < putOffUntil || (isInWorld && (Time.Now < laterUntil || !IsAtLeisure || IsBusyNight || Danger.IsFoeBeside())))
        {
            if (Voices.Current.IsHeard(Voice.Tape))
                reminder.Hide();
            else if (isInWorld)
            {
                reminder.Show(action.sGuideDesc, target);
                remindedAt = Time.Now;
            }

            return;
        }

        reminder.Hide();
        mLockGuide = new NGuideLockClickCtrl(target, mUIRoot, action, PutOffForLong, PutOffForNow, isInWorld);
        if (SceneUnitContainer.MainPlayer is CharacterCombat { PathFinding: false })
            Post(CharacterMsg.MsgCode.JoystickMoveEnd);
    }

    /// <summary>Answers false while the list that holds the target isn't there.</summary>
    bool TryFind(CSVUIGuideAction action, out SceneObject? target)
    {
        if (action.sBtnPath != "")
        {
            target = mUIRoot.Find(action.sBtnPath) ?? (action.iActionID == EnterMapAction ? OnFindMapPanelEnterBtn() : null);
            return true;
        }

        var name = NetGuideRuntime.SelectedId(action).ToString(CultureInfo.InvariantCulture);
        var list = action.iSelectType switch
        {
            NetGuideConst.UISelectTHomeBuild => mUIRoot.Find(sHomeBuildList),
            NetGuideConst.UISelectTDrawing => mUIRoot.Find(sDrawingGridPath),
            NetGuideConst.UISelectTBagItem => mUIRoot.Find(sPocketPath),
            _ => null,
        };
        target = Tools.FindTransform(list, name);
        if (target is null && list is not null && action.iSelectType == NetGuideConst.UISelectTBagItem)
        {
            list = mUIRoot.Find(sExtraPocketPath);
            target = Tools.FindTransform(list, name);
        }

        return list is not null;
    }

    SceneObject? OnFindMapPanelEnterBtn() =>
        mUIRoot.Find("MapPanel2(Clone)/MapList")?.Children
            .Select(cell => cell.Find("EnterBtn")).FirstOrDefault(button => button?.ActiveSelf == true);

    /// <summary>A text that was left unread on one map isn't shown while the player arrives on the next.</summary>
    void UpdateGuideUIDesc()
    {
        if (mGuideUIDesc is { IsCompelte: false })
        {
            readAt = Time.Now;
            return;
        }

        if (mGuideUIDesc is { IsUnread: true })
            readStep = null;
        mGuideUIDesc = null;

        // A player who looks for one of the village's signs means that with his next click.
        if (!Voices.Current.IsFree(Voice.Guide) || Voices.Current.IsHeard(Voice.Signs))
            panelAt = Time.Now;
        else if (Guide?.CurGuide is { IsOn: true } step && step.qUIDesc.TryPeek(out var text) && (step == readStep || CanBegin(step)))
            Explain(step, text);
    }

    /// <summary>
    /// Nobody learns anything with the late beside him, though they may leave him alone for a moment. The story's last words follow upon its last fight,
    /// before its spoils.
    /// </summary>
    bool CanBegin(NetGuideRuntime step) =>
        (GoesOnWith(step) || HasTimeToRead || step.Data.iGameGuideID == KnownIds.GameGuide.LastWords) && !Danger.IsFoeBeside();

    /// <summary>A chain is read in one go, but for what another level has brought.</summary>
    bool GoesOnWith(NetGuideRuntime step) => step.Data.iGroupID == readStep?.Data.iGroupID && step.Data.iNeedLv == readStep.Data.iNeedLv;

    void Explain(NetGuideRuntime step, CSVUIGuideDesc text)
    {
        mGuideUIDesc = new NGuideUIDesc(mUIRoot, PathDef.CommonGroup.GuideDesc, text);
        readStep = step;
    }

    /// <summary>
    /// The animation's end ends the step, and with it the overlay. The story's last picture follows soon upon its last words.
    /// </summary>
    void UpdateGuideUIAnim()
    {
        if (Guide is not { IsAllDone: false, CurGuide.Data: { iCompleteCondtion1: NetGuideConst.CompleteAnim } row })
            return;

        // Whoever has opened something just then sees it from the beginning, later.
        if (mGuideUIAnim is not null && !IsStory && Voices.Current.IsHeard(Voice.Panel))
        {
            mGuideUIAnim.Destroy();
            mGuideUIAnim = null;
        }

        if (mGuideUIAnim is not null)
            mGuideUIAnim.OnUpdate();
        else if (HasTimeAfter(Reaction) && !Danger.IsFoeBeside())
            mGuideUIAnim = new NGuideUIAnim(mUIRoot, row.sPrefabAnimPath, IsStory ? 0 : Leisure);
    }
}
