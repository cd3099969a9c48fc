using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Character;

/// <summary>
/// The dog that runs to the dead player. The panel that tells of the death opens when he is there, or has taken too long.
/// </summary>
public sealed class PickBackDogActor : DogActor
{
    double mCreateTime;
    UIMsg? news;

    public Vector3 MoveTarget { get; set; }

    public ProtoDeathResponse? NetReq { get; set; }

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        mCreateTime = Time.Now;
    }

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new AIAnimController(this, animator, clips) : null;

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        MoveTo(MoveTarget, EAIMoveType.TaskGuide);
    }

    protected override void OnPathStop(bool bReachEnd)
    {
        base.OnPathStop(bReachEnd);

        // A player who has got up again is not told any more that he is dead.
        if (NetReq is not { } death || NetData.Instance.MainPlayerData is not { CurHP: < 1 })
            return;

        news ??= new UIMsg(UIMsg.MsgCode.PlayerDead, new PlayerDeadData(death.drops, death.reliveTime, death.backSkill));
        WyxGameService.messageBus.Post(news);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Now - mCreateTime > LocalData.Instance.Globals.DeathPopShowTime)
            OnPathStop(true);
    }
}
