using CSV;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Casts the skills of somebody of human shape: those of the role and those of every weapon.</summary>
public class SkillManagerPlayer : SkillManager
{
    public SkillManagerPlayer(CharacterPlayer owner) : base(owner)
    {
        var roleType = owner.playerProperty?.RoleType ?? 0;
        if (LocalData.Instance.DefaultCharacters.TryGetValue(roleType, out var role))
            FillRole(role);

        foreach (var weapon in LocalData.Instance.lWeapons)
        {
            FillSkillGroup(weapon.GetAtkSkillId(roleType));
            if (weapon.GetLifeSkillId(roleType) is > 0 and var life)
                FillLifeSkill(life);
        }

        OnWeaponChanged();
    }

    /// <summary>The groups that work on a thing: felling, mining, opening.</summary>
    protected HashSet<int> mLifeSkills { get; } = [];

    /// <summary>The group that picks things up.</summary>
    protected int mnCollectSkill { get; private set; }

    /// <summary>What a shot shows is there before it is fired: its bullets may be gone in no time.</summary>
    public override void OnWeaponChanged()
    {
        if (mOwner.CProperty is PlayerProperty { AtkSkillID: var attack })
            SkillUnitPool.Instance.Preload(attack);
    }

    void FillRole(CSVCharacter role)
    {
        FillSkillGroup(role.iBaseSkill);
        if (LocalData.Instance.SkillMains.TryGetValue(role.iBaseSkill, out var bareHands))
            MinAttackRange = MiddleRange(bareHands);

        mnCollectSkill = role.iCollectSkill;
        int[] others = [role.iCollectSkill, role.iBandageSkill, role.iRescureSkill, role.iFakeDeadSkill, role.iSlashSkill];
        foreach (var id in others)
            FillSkillGroup(id);
        FillSkillGroup(LocalData.Instance.Globals.ShoveSkill);
        foreach (var id in role.iListBoxSkill)
            FillLifeSkill(id);
    }

    void FillLifeSkill(int id)
    {
        FillSkillGroup(id);
        mLifeSkills.Add(id);
    }
}
