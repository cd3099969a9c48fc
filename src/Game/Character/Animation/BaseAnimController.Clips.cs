using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

partial class BaseAnimController
{
    const float UsualTransition = 0.15f;
    const float ShortestTransition = 0.01f;
    const float LongestTransition = 0.1f;

    /// <summary>A character who has no movements for a fight uses the plain ones.</summary>
    static readonly (string, string)[] plainStates = [("standcombat", "stand"), ("movecombat", "move"), ("deadcombat", "dead")];

    readonly Dictionary<string, string> mSkillClip2State = [];
    readonly Dictionary<int, Dictionary<string, string>> mWeaponOverState = [];
    int overlayCount;

    /// <summary>Shows a plain state differently for one style of weapons.</summary>
    public void AddState(int weaponStyle, string normalState, string trackName)
    {
        if (!mWeaponOverState.TryGetValue(weaponStyle, out var states))
            mWeaponOverState[weaponStyle] = states = [];
        if (!states.TryAdd(normalState, trackName))
            MyLog.LogError($"武器 {weaponStyle} 状态 {normalState} 重复了");
    }

    public float GetClipLength(string state) => ClipOf(state)?.Length ?? 1;

    public bool IsAnimStateLoop(string state) => ClipOf(state)?.Loops ?? false;

    /// <summary>How long the change to a state takes.</summary>
    public float GetTransiteTime(string state) =>
        ClipOf(state) is { } clip ? Math.Clamp(clip.Length * 0.1f, ShortestTransition, LongestTransition) : UsualTransition;

    public float GetTransiteTime(string state, float percent) => ClipOf(state)?.Length * percent ?? UsualTransition;

    /// <summary>How often the current movement has passed; 0 while it hasn't begun.</summary>
    public float GetCurrentMotionNormalizeTime() =>
        mCurrentPlayParam is { } current && IsShowing(current.MState) ? mAnimator!.Current.Time : 0;

    /// <summary>The movement that a state plays, or null.</summary>
    protected AnimationClip? ClipOf(string state) => mAnimatorOverrideController.OrNull()?.Find(state).OrNull();

    /// <summary>Sorts the movements out: those of skills are numbered, the others stand in the animation table.</summary>
    void ReadClips(AnimationClip[] clips)
    {
        foreach (var clip in clips)
        {
            if (clip.Name.Contains("skill", StringComparison.OrdinalIgnoreCase)
                || clip.Name.Contains("cut", StringComparison.OrdinalIgnoreCase))
                AddSkill(clip);
            else
                AddByTable(clip);
        }

        foreach (var (state, plain) in plainStates)
        {
            if (ClipOf(state) is null && ClipOf(plain) is { } clip)
                mAnimatorOverrideController?.Set(state, clip);
        }
    }

    void AddSkill(AnimationClip clip)
    {
        var state = $"skill{mSkillClip2State.Count + 1}";
        if (mSkillClip2State.TryAdd(clip.Name, state))
            mAnimatorOverrideController?.Set(state, clip);
        else
            MyLog.LogError($"技能动作有重名 : {clip.Name}");
    }

    void AddByTable(AnimationClip clip)
    {
        foreach (var row in LocalData.Instance.AnimConfigData.GetAnimConfig(mAnimCfgId, clip.Name))
        {
            var state = AnimatorMState.GetState(row.iAnimType);
            if (state == "")
            {
                MyLog.LogError($"{row.iConfigID}动画配置表中的状态 ： {row.iAnimType}没有对应的state");
                continue;
            }

            var track = state;
            if (row.iWeaponstyle != 0)
                AddState(row.iWeaponstyle, state, track = $"overlay{++overlayCount}");
            mAnimatorOverrideController?.Set(track, clip);
        }
    }
}
