/*
 * Keeps a unit's attributes and its model row, and answers most questions about size, bones and
 * paths from that row on each read. A subclass that replaces the row therefore changes them all at
 * once. Damage runs from OnBuffDot through OnDamage to SetLimitedHp, which keeps the hit points in
 * range; showing them is a separate step, PostUpdateHp, that the subclass calls itself.
 */
using System.Numerics;
using CSV;
using Wyx.Services;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>What all characters have in common: attributes, a model and a place to appear.</summary>
public abstract class CPropertyBase : ICProperty
{
    const string UsualCenterBone = "Bip001";
    const string UsualWeaponBone = "Bip001 Prop1";

    /// <summary>
    /// One instance serves all units without a model, so its fields must not be changed.
    /// </summary>
    protected static readonly CSVModelConfig noModel = new();

    public abstract int Country { get; }

    public abstract string Name { get; }

    public int CurHP
    {
        // The fraction is cut off: 0.9 reads as 0.
        get => (int)mFinalAttr.CurHP;
        // Stores the value without a limit; SetLimitedHp is the way to keep it within MaxHP.
        set => mFinalAttr.CurHP = value;
    }

    public int Level { get; set; }

    public CharacterAttribute Attr => mFinalAttr;

    public virtual float RotateSpeed => 0;

    public Vector3 ColliderSize => ConfigText.ToVec3(mModelCfg.fArrCollider);

    public Vector3 ColliderOffset => ConfigText.ToVec3(mModelCfg.fArrColliderOffset);

    /// <summary>The radius of a circle around the collider's base.</summary>
    public float ColliderRadius => 0.5f * new Vector2(ColliderSize.X, ColliderSize.Z).Length();

    public string BodyCenterBoneName => mModelCfg.sCenterBone == "" ? UsualCenterBone : mModelCfg.sCenterBone;

    public string WeaponBoneName => mModelCfg.sWeaponBone == "" ? UsualWeaponBone : mModelCfg.sWeaponBone;

    public float Scale => mModelCfg.fScale;

    public int ModelCfgId => mModelCfg.iConfigID;

    public int AnimCfgId => mModelCfg.iAnimConfigID;

    public float ModelYOffset => mModelCfg.fYoffset;

    /// <summary>Where drops appear, seen from the unit.</summary>
    public Vector3 DropOffset => ConfigText.ToVec3(mModelCfg.fArrDropOffset);

    public virtual string ModelPath => mModelCfg.sModelPath;

    public virtual string AnimPath => mModelCfg.sAnimPath;

    public abstract EFaction Faction { get; }

    public abstract float CombatSight { get; }

    public abstract int UnitSrl { get; }

    public Vector3 BornPosition { get; set; }

    public Vector3 BornDirection { get; set; }

    protected CharacterAttribute mFinalAttr { get; } = new();

    /// <summary>An empty row as long as there is no model.</summary>
    protected CSVModelConfig mModelCfg { get; set; } = noModel;

    public abstract void UpdateFaction();

    /// <summary>
    /// Negative damage heals, up to the maximum: 80 of 100 with a damage of -50 gives 100.
    /// </summary>
    public virtual void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId) => SetLimitedHp(CurHP - damage);

    /// <summary>
    /// Calls the virtual method, so a subclass that overrides OnDamage alone receives buff damage
    /// there too, with 0 for attacker and skill.
    /// </summary>
    public virtual void OnBuffDot(int damage, int buffId) => OnDamage(damage, 0, 0, false, 0);

    public virtual void OnPolluted(int val)
    {
    }

    public void SetBornPosAndDirection(Vector3 bornPos, Vector3 bornDir)
    {
        BornPosition = bornPos;
        BornDirection = bornDir;
    }

    /// <summary>Tells the interface how the unit is doing.</summary>
    protected void PostHp() =>
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.UpdateMonsterHp, new UICharacterData(UnitSrl, CurHP, mFinalAttr.MaxHP)));

    /// <summary>Does so unless the unit is on the player's side.</summary>
    protected void PostUpdateHp()
    {
        if (!SceneUnitContainer.IsFriendUnit(UnitSrl))
            PostHp();
    }

    /// <summary>
    /// The lower bound is applied last and wins over MaxHP. With a maximum of 100, 120 becomes 100
    /// and -5 becomes 0. MaxHP must be set first, since an unset one counts as 0.
    /// </summary>
    protected void SetLimitedHp(int hp, int least = 0) => CurHP = Math.Max(least, Math.Min(hp, (int)mFinalAttr.MaxHP));
}
