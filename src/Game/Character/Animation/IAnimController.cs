using System.Numerics;

namespace Zell.Character;

/// <summary>Turns what a character does into movements of its body.</summary>
public interface IAnimController
{
    /// <summary>What the body is animated as now; null before the first request.</summary>
    AnimPlayParameter? CurPlayParameter { get; }

    void ResetState();

    void AddSubAnimCtrl(ISubAnimCtrl sub);

    void RemoveSubAnimCtrl(ISubAnimCtrl sub);

    void SetSkillAnimOverlay(ISkillAnimOverlay? overlay);

    void OnUpdate();

    /// <param name="curSpeed">Units a second.</param>
    /// <param name="bForceMove">The step ended a skill.</param>
    /// <param name="dir">The direction as the body sees it.</param>
    /// <param name="isBattle">A skill goes on meanwhile.</param>
    void OnMove(float curSpeed, bool bForceMove, Vector3 dir, bool isBattle);

    void OnTurn();

    void OnStop();

    void OnSkill(string animName, float speed);

    /// <summary>Lets the body stand, if it is in a state; 0 for any.</summary>
    void ResumeIdle(int cancelState);

    /// <param name="normalizedTime">How far the body has fallen already.</param>
    void Dead(float normalizedTime);

    void Pause();

    void Resume();

    /// <summary>To be called whenever the body is shown again.</summary>
    void OnEnable();

    /// <param name="duration">Seconds.</param>
    void Wound(float duration);

    void Vertigo(float duration);

    /// <summary>To be called when the character has begun or ended to crouch, to build or to lie down.</summary>
    void OnIdleStateSwitch();

    /// <summary>To be called when standing and moving may look different now.</summary>
    void OnRefreshLoopState();

    void ResumeBattleState();
}
