using Engine;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.Character;

/// <summary>A player or a hero whom the interface shows: it wears what the real one wears, but neither walks nor fights.</summary>
public sealed class CharacterDisplay : CharacterPlayer, IWyxHandleMessage<UIMsg>
{
    /// <summary>Null unless the figure is a hero.</summary>
    public HeroProperty? HeroProperty { get; set; }

    public override bool IsAlive => true;

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterModel(this);

    public override void InitProperty(ICProperty p, bool enableAI) => Take((PlayerProperty)p);

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new DisplayAnimController(this, animator, clips) : null;

    /// <summary>Shows a skill.</summary>
    public void OnUseSkill(int skillId) => SkillMgr?.UseSkill(skillId);

    public void Handle(UIMsg message)
    {
        if (message.Code is not (Code.OnWearEquip or Code.OnUnWearEquip or Code.OnReplaceEquip or Code.RefreshDisplayCharacter))
            return;

        SnycAppearance();
        NetData.Instance.NetTeamDataInfo?.MarkAppearanceDirty();
    }

    protected override BodyEquipModel CreateBodyEquipModel(SceneObject go, string modelPath, int itemId) =>
        MakeBody(go, modelPath, itemId, false);

    protected override void OnAwake()
    {
        base.OnAwake();
        WyxGameService.messageBus.Subscribe(this);
    }

    protected override void OnUpdate()
    {
        AnimController?.OnUpdate();
        SkillMgr?.OnUpdate();
        LinkTo();
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        WyxGameService.messageBus.Unsubscribe(this);
    }

    protected override void ValidateComponents()
    {
    }

    protected override void UpdateControlMove()
    {
    }
}
