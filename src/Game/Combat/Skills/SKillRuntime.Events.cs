using CSV;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class SKillRuntime
{
    /// <summary>
    /// Values of <see cref="CSVSkill.iParamType"/>: the server brings monsters; it does so only against somebody who has come with several friends.
    /// </summary>
    internal const int CallsOthers = 5, CallsForCrowd = 6;

    /// <summary>For so many seconds a monster turns after whom it means to hit.</summary>
    const int FollowsTarget = 7;

    /// <summary>The other values.</summary>
    protected const int CollectsItems = 2, HidesBody = 3, FakesDeath = 4;

    /// <summary>Whether somebody who uses a skill turns after his target meanwhile.</summary>
    internal static bool Follows(int id) => LocalData.Instance.Skills.GetValueOrDefault(id) is { iParamType: FollowsTarget };

    /// <summary>The events of some ids of a skill. An id that its table lacks is logged.</summary>
    internal static List<ISkillEvent> MakeEvents<TRow>(
        int skillId, List<int> ids, Dictionary<int, TRow> table, string kind, string tableName, Func<TRow, ISkillEvent> make)
    {
        var events = new List<ISkillEvent>();
        foreach (var id in ids)
        {
            if (table.TryGetValue(id, out var row))
                events.Add(make(row));
            else
                MyLog.LogWarning($"技能 {skillId} 的{kind}事件 {id}在{tableName}中不存在");
        }

        return events;
    }

    void ParseEvts()
    {
        var tables = LocalData.Instance;
        var skill = mDataSkill;
        var owner = mOwner;
        if (Numbers.TryFloat(skill.sParameters, out var time) && ParameterEvt(time) is { } special)
            AppendSkillEvt(special);
        followTime = skill.iParamType == FollowsTarget ? time : 0;

        Parse(skill.iListAnimations, tables.EvtAnimations, "动作", "evtanimation", row => new SkillPlayAnimationEvt(row, owner));
        Parse(skill.iListMoves, tables.EvtSkillMoves, "移动", "skillmove", row => new SkillMoveEvt(row, owner));
        Parse(skill.iListEffects, tables.EvtSkillEffects, "特效", "evtEffect", row => new SkillPlayEffectEvt(row, owner));
        Parse(skill.iListBullets, tables.EvtBullets, "子弹生成", "EvtBullet", row => new SkillCreateBulletEvt(row, owner));
        Parse(skill.iListSounds, tables.EvtSounds, "音效", "EvtSound", row => new SkillPlaySoundEvt(row, owner, skill.iSkillID));
        Parse(skill.iListWeaponChanges, tables.EvtWeaponChange, "武器", "EvtWeaponChange", WeaponChange);
        Parse(skill.iListWeaponAnim, tables.EvtWeaponAnim, "武器动作", "EvtWeaponAnim", row => new SkillWeaponAnimEvt(row, owner));
        if (owner == SceneUnitContainer.MainPlayer || owner is MonsterComponent)
            Parse(skill.iListCameraShakes, tables.EvtCameraShake, "震屏", "EvtCameraShake", row => new SkillCameraShakeEvt(row, owner));

        ISkillEvent WeaponChange(CSVEvtWeaponChange row) => new SkillWeaponChangeEvt(row, owner, this);
    }

    ISkillEvent? ParameterEvt(float time) => (mDataSkill.iParamType, mOwner) switch
    {
        (CollectsItems, MainPlayerComponent) => new SkillFarmCollectEvt(time),
        (HidesBody, _) => new SkillHideBodyEvt(time, mOwner),
        (FakesDeath, MainPlayerComponent player) => new SkillEnterFakeDeathEvt(time, player),
        _ => null,
    };

    void Parse<TRow>(List<int> ids, Dictionary<int, TRow> table, string kind, string tableName, Func<TRow, ISkillEvent> make) =>
        MakeEvents(mDataSkill.iSkillID, ids, table, kind, tableName, make).ForEach(AppendSkillEvt);
}
