/*
 * Builds the timeline of the skill under test and fires its events one at a time. ParseEvts picks
 * the skill by Index and turns its rows into events, which AppendSkillEvt keeps sorted by CallTime
 * in mlSkillEvt. ParseFsmValue copies those times into Variables, so it has to run after
 * ParseEvts. FsmSendEvent maps a name to an operation, and the event operations go through Fire,
 * which takes the first event of its type that is not yet invoked.
 */
using CSV;
using Engine;
using Zell.Character;
using Zell.Scene;

partial class SkillEditorManager
{
    [NotCopied] readonly LinkedList<ISkillEvent> mlSkillEvt = [];

    /// <summary>Null when no skill is under test.</summary>
    [field: NotCopied] public CSVSkill? Data { get; private set; }

    [field: NotCopied] public CSVSkillMain? SkillMain { get; private set; }

    /// <summary>The event that was fired last.</summary>
    [field: NotCopied] public ISkillEvent? mskillEvent { get; private set; }

    /// <summary>The events of the skill, the earliest first.</summary>
    public IReadOnlyCollection<ISkillEvent> Events => mlSkillEvt;

    /// <summary>When each kind of event comes, for display.</summary>
    [field: NotCopied] public Dictionary<string, float> Variables { get; } = [];

    /// <summary>
    /// Weapon events fall to the last arm, and FsmSendEvent has no operation for "". The other
    /// names are ones that FsmSendEvent switches on, so a name changed here must change there too.
    /// </summary>
    public static string GetName(ISkillEvent? evt) => evt switch
    {
        SkillPlayAnimationEvt => "Animation",
        SkillPlayEffectEvt => "Effect",
        SkillCreateBulletEvt => "Bullet",
        SkillPlaySoundEvt => "Sound",
        SkillCameraShakeEvt => "CameraShake",
        SkillMoveEvt => "SkillMove",
        _ => "",
    };

    public void PlayAnimation() => Fire<SkillPlayAnimationEvt>(evt => evt.Call(null));

    public void PlayAudio() => Fire<SkillPlaySoundEvt>(evt => evt.Call(null));

    public void CreateEffect() => Fire<SkillPlayEffectEvt>(evt => evt.Call(mAttackId));

    public void CameraSnake() => Fire<SkillCameraShakeEvt>(evt => evt.Call(null));

    public void SkillMove() => Fire<SkillMoveEvt>(evt => evt.Call(null));

    public void CreateBullet() => Fire<SkillCreateBulletEvt>(evt =>
    {
        // Stays null when no unit has the serial; the bullet is then called without a target and
        // the attacker does not turn.
        SkillTargetMark? target = SceneUnitContainer.GetUnit(mCurrentTargetSrl) is { } unit ? new SkillTargetMark(unit) : null;
        if (target is { } mark)
            mMainPlayer?.SkillTurnTo(mark.Pos);
        SkillUnitPool.Instance.ForgetTimelines();
        evt.Call(mAttackId, target);
    });

    /// <summary>Bullets hit and hurt by themselves.</summary>
    public void HitTarget()
    {
    }

    public void Hurt()
    {
    }

    /// <summary>The scene's state machine: each event leads to one operation.</summary>
    void FsmSendEvent(string name)
    {
        Action? operation = name switch
        {
            "CheckTarget" => CheckTarget,
            "MoveToTarget" => MoveToTarget,
            "Animation" => PlayAnimation,
            "Effect" => CreateEffect,
            "Bullet" => CreateBullet,
            "Sound" => PlayAudio,
            "CameraShake" => CameraSnake,
            "SkillMove" => SkillMove,
            "End" => End,
            "Idle" => Idle,
            _ => null,
        };
        operation?.Invoke();
    }

    void ParseFsmValue(string suffix)
    {
        Variables.Clear();
        // A later event of the same kind overwrites an earlier one: with animations at 0 and 0.5
        // and the suffix "StartTime", "AnimationStartTime" ends as 0.5.
        foreach (var evt in mlSkillEvt)
            Variables[GetName(evt) + suffix] = evt.CallTime;
    }

    void ParseEvts()
    {
        mlSkillEvt.Clear();
        // An Index outside the list gives 0 instead of an exception.
        mAttackId = mSkillList.ElementAtOrDefault(Index);
        SkillMain = Tables.SkillMains.GetValueOrDefault(mAttackId);
        // Rows still holds the skill that was taken before. It is written back ahead of the
        // lookups below, so that the new events are made from the changed rows.
        if (isCode)
            Rows?.ParseCsvData();
        Data = Tables.Skills.GetValueOrDefault(mAttackId);
        if (Data is not { } skill)
            return;

        // Before the attacker is there, the events only tell their times.
        var owner = mMainPlayer!;
        // On the first run, from OnAwake, mMainPlayer is still null. The ! only quiets the
        // compiler, so the event constructors must bear a null owner.
        var running = mMainPlayer?.SkillMgr?.RunningSkill!;
        Parse(skill.iListAnimations, Tables.EvtAnimations, "动作", "evtanimation", row => new SkillPlayAnimationEvt(row, owner));
        Parse(skill.iListEffects, Tables.EvtSkillEffects, "特效", "evtEffect", row => new SkillPlayEffectEvt(row, owner));
        Parse(skill.iListSounds, Tables.EvtSounds, "音效", "evtEffect", row => new SkillPlaySoundEvt(row, owner, mAttackId));
        Parse(skill.iListBullets, Tables.EvtBullets, "子弹生成", "EvtBullet", row => new SkillCreateBulletEvt(row, owner));
        Parse(skill.iListMoves, Tables.EvtSkillMoves, "移动", "skillmove", row => new SkillMoveEvt(row, owner));
        Parse(skill.iListWeaponChanges, Tables.EvtWeaponChange, "武器", "EvtWeaponChange",
            row => new SkillWeaponChangeEvt(row, owner, running));
        Parse(skill.iListWeaponAnim, Tables.EvtWeaponAnim, "武器动作", "EvtWeaponAnim", row => new SkillWeaponAnimEvt(row, owner));
        // Only the scene's main player shakes the camera, so the run before the attacker is
        // spawned makes no shake events.
        if (mMainPlayer is not null && SceneUnitContainer.MainPlayer == mMainPlayer)
            Parse(skill.iListCameraShakes, Tables.EvtCameraShake, "震屏", "EvtCameraShake", row => new SkillCameraShakeEvt(row, owner));
    }

    void Parse<TRow>(List<int> ids, Dictionary<int, TRow> table, string kind, string tableName, Func<TRow, ISkillEvent> make) =>
        SKillRuntime.MakeEvents(mAttackId, ids, table, kind, tableName, make).ForEach(AppendSkillEvt);

    /// <summary>Events of the same time keep the order in which they came.</summary>
    void AppendSkillEvt(ISkillEvent evt)
    {
        // The strict > puts an equal time behind those already there: with events at 0 and 0.5, a
        // new 0.3 goes between them and a new 0.5 goes last.
        if (mlSkillEvt.FirstOrDefault(other => other.CallTime > evt.CallTime) is { } later)
            mlSkillEvt.AddBefore(mlSkillEvt.Find(later)!, evt);
        else
            mlSkillEvt.AddLast(evt);
    }

    /// <summary>
    /// With isGetAll the first event of the type is returned even if it was invoked.
    /// </summary>
    T? GetEvt<T>(bool isGetAll) where T : class, ISkillEvent => mlSkillEvt.OfType<T>().FirstOrDefault(evt => isGetAll || !evt.Invoked);

    void Fire<T>(Action<T> call) where T : class, ISkillEvent
    {
        // Nothing happens, and mskillEvent keeps its value, when the skill has no such event left.
        if (GetEvt<T>(false) is not { } evt)
            return;

        mskillEvent = evt;
        call(evt);
    }
}
