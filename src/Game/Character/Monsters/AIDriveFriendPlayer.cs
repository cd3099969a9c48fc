using Engine;
using Zell.AI;
using Zell.GameData;

namespace Zell.Character;

/// <summary>A survivor on the player's side, such as one who rests at home. He thinks only when his owner sets that up.</summary>
public sealed class AIDriveFriendPlayer : AIDriveHuman
{
    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        mUsableSkill.Add(playerProperty!.AtkSkillID);
        mTargetPool = new TargetResult(EFaction.Player, this);
    }

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new RestPlayerAnimController(this, animator, clips) : null;

    /// <summary>A friend who rests can't be hurt, and would hold the attackers of his home for ever.</summary>
    public override bool CheckUnableAttack() => playerProperty is RestRoleDisplayInfo;

    protected override void ChooseTarget(Mind mind, TargetResult pool) => mind.Board.SetTarget(pool.Count > 0 ? pool.Targets[0] : null);
}
