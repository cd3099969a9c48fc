using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class CharacterCombat
{
    const float HitStop = 0.08f;

    /// <summary>Metres of ground that a body takes up beside its feet when it lies.</summary>
    const float BodyLength = 1.8f;

    [ThreadStatic] static List<Renderer>? bodyAndClothes;

    readonly List<ICharacterPhase> mlPhases = [];
    CharacterAttackedShaderPhase? flash;
    CharacterLeanPhase? lean;
    SceneObject? mEnemyMark;
    SceneObject? reachMark;
    double exposedUntil;

    /// <summary>Nobody can strike the character where it stands.</summary>
    public bool IsSheltered => Time.Now >= exposedUntil && SafeZone.IsInSafeZone(Position);

    public virtual void OnSkillCasted(int skillId) => CheckBattleMove(skillId);

    public virtual void OnSkillEnd(int skillId, bool bForceCancel)
    {
        EndSkillEffects(skillId, bForceCancel);
        if (IsBattleMove && LocalData.Instance.Skills.GetValueOrDefault(skillId) is { iCanMove: not 0 })
            BattleTime = (float)Time.Now;
    }

    public void LoseShelter() => exposedUntil = Time.Now + SafeGroundRule.Exposure;

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        if (!IsAlive || BuffMgr is null)
            return;

        BuffMgr.OnAttacked(ref attackerProp, SkillMgr is { IsEndure: true }, bulletCenter);
        if (!BuffMgr.IsAllowSkill)
            SkillMgr?.ForceStopSkill();
    }

    /// <summary>Turns towards a place as fast as the character can, whatever holds it.</summary>
    public void SkillTurnTo(Vector3 place) => SkillTurnDir((place - Position).HorizonDirection(), RotateSpeed);

    /// <summary>Lets the body flash, for a bullet whose row says so, and tip away from the attacker unless it reels already.</summary>
    public void Flinch(int atker, CSVEvtBullet bullet, bool bCritical)
    {
        if (mGo.Missing() || !LocalData.Instance.EvtLightEffect.TryGetValue(bullet.iLightEffectID, out var row))
            return;

        if (flash is not { Life: > 0 })
            Flash(mGo, row, bCritical);
        if (SceneUnitContainer.GetUnit(atker) is CharacterCombat { mGo: { } striker } other && Vector3.Distance(other.Position, Position) < 3)
        {
            // A blow that lands stops both for a moment: that is its weight.
            striker.GetBelow<Animator>().OrNull()?.Hold(HitStop);
            mGo!.GetBelow<Animator>().OrNull()?.Hold(HitStop);
        }

        if (AnimController?.CurPlayParameter is null or { AnimState: AnimatorMState.Wound }
            || SceneUnitContainer.GetUnit(atker) is not { } attacker)
            return;

        var away = Vector3.Transform((Position - attacker.Position).HorizonDirection(), Quaternion.Conjugate(Transform.Rotation));
        (lean ??= new()).Start(mGo, away, CProperty?.ColliderSize.X ?? 0);
        AppendPhase(lean, true);
    }

    /// <summary>Adds a state for a while. A unique one takes the place of those of its class.</summary>
    public void AppendPhase(ICharacterPhase p, bool bUnique)
    {
        if (p.Life <= 0)
        {
            p.PhaseEnd();
            return;
        }

        mlPhases.Remove(p);
        for (var i = mlPhases.Count - 1; bUnique && i >= 0; i--)
        {
            var old = mlPhases[i];
            if (old.GetType() != p.GetType())
                continue;

            mlPhases.RemoveAt(i);
            old.DestroyPhase();
        }

        mlPhases.Add(p);
    }

    /// <summary>Marks the ground under an enemy.</summary>
    public void MarkEnemy(bool enemy)
    {
        if (enemy && mEnemyMark.Missing())
        {
            mEnemyMark = BuiltIn.Load<Template>(PathDef.GroundEnemy)?.Instantiate(Object);
            mEnemyMark?.SetLayers(Object.Layer);
            reachMark = mEnemyMark?.Find("Reach");
        }

        if (mEnemyMark.Exists())
            mEnemyMark.SetActive(enemy);
    }

    /// <summary>The mark stays under the body.</summary>
    protected void ShiftMark(Vector3 shift) => mEnemyMark.OrNull()?.Transform.LocalPosition = shift;

    /// <summary>Lets the mark tell whether a blow would get so far.</summary>
    public void MarkReach(bool isInReach) => reachMark.OrNull()?.SetActive(isInReach);

    public virtual void PlayWeaponAnim(CSVEvtWeaponAnim data)
    {
    }

    public virtual void ReuseModel()
    {
    }

    public virtual void RecycleModel()
    {
    }

    public virtual void ShowBody(bool bShow)
    {
        mBodyEquip?.Show(bShow);
        if (mbShow)
            AnimController?.OnEnable();
    }

    public override void Show(bool bShow, bool bCollider)
    {
        base.Show(bShow, bCollider);
        ShowEffects(bShow);
    }

    public override void SetActive(bool bActive)
    {
        base.SetActive(bActive);
        if (Object.ActiveInHierarchy)
            ReuseModel();
        else
            RecycleModel();
    }

    /// <summary>The character goes out of sight. Its blow ends with that, and the red ground that has told of it.</summary>
    public void LeaveScreen()
    {
        SkillMgr?.ForceStopSkill();
        UpdateAttachedEffects();
        SetActive(false);
    }

    /// <summary>Sets whether the character can walk during a skill.</summary>
    protected virtual void CheckBattleMove(int skillId)
    {
        IsBattleMove = LocalData.Instance.Skills.TryGetValue(skillId, out var skill) && skill.iCanMove != 0;
        BattleTime = skill is null ? BattleTime : 0;
    }

    /// <summary>Runs once, when the character has lost its last hit point.</summary>
    protected virtual void OnCharacterDead()
    {
        mbDeadEvtCalled = true;
        SkillMgr?.ForceStopSkill();
        BuffMgr?.OnDead();
        ForceStop();
        TellPhasesOfDeath();
        AnimController?.Dead(0);
        EndEffectsOfLiving();
        SetCollider(false);
    }

    /// <summary>With a wall, a rock or a parked vehicle close by he would come to lie within it, so he turns to fall where there is most room.</summary>
    /// <param name="way">The side to which he falls, as he sees it.</param>
    protected void TurnToFall(Vector3 way)
    {
        if (Grids.Current.GetGrid(Position) is not { } grid)
            return;

        var right = Vector3.Cross(Vector3.UnitY, Direction);
        Vector3[] headings = [Direction, right, -right, -Direction];
        TurnDir(headings.MaxBy(RoomTowards), 0);

        float RoomTowards(Vector3 heading)
        {
            var fall = Vector3.Transform(way, Rotation.Look(heading));
            var room = grid.Reach(Position, fall, BodyLength, mPathUnitProp);
            return SceneUnitContainer.Car is ChariotComponent car ? MathF.Min(room, car.RoomFrom(Position, fall, BodyLength)) : room;
        }
    }

    protected void TellPhasesOfDeath()
    {
        foreach (var phase in mlPhases)
            phase.OnDead();
    }

    void Flash(SceneObject model, CSVEvtLightEffect row, bool bCritical)
    {
        model.GetAllBelow(bodyAndClothes ??= [], alsoInactive: false);
        bodyAndClothes.RemoveAll(renderer => renderer is ParticleEffect);
        if (flash is null)
            flash = new CharacterAttackedShaderPhase(row, bCritical, bodyAndClothes);
        else
            flash.Start(row, bCritical, bodyAndClothes);
        bodyAndClothes.Clear();
        AppendPhase(flash, true);
    }

    /// <summary>Gives the model its looks back, before somebody else gets it.</summary>
    void EndFlash()
    {
        foreach (var phase in mlPhases)
            (phase as CharacterAttackedShaderPhase)?.DestroyPhase();
    }

    void UpdateBattleTime()
    {
        if (BattleTime == 0 || Time.Now - BattleTime <= LocalData.Instance.Globals.FightStateKeepTime)
            return;

        BattleTime = 0;
        IsBattleMove = false;
    }

    void UpdatePhase()
    {
        for (var i = 0; i < mlPhases.Count; i++)
        {
            var phase = mlPhases[i];
            if (phase.Life > 0)
            {
                phase.Update();
                continue;
            }

            mlPhases.RemoveAt(i--);
            phase.PhaseEnd();
        }
    }
}
