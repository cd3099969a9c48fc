using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.UI;

namespace Zell;

/// <summary>A bubble over the player's own head.</summary>
public sealed class NUISceneEvt : NUINpcEvtTalk
{
    public NUISceneEvt(SceneObject uiroot, Camera? cam, string str) : base(uiroot, cam)
    {
        myRoot.Add<Speaks>().As = Voice.Remark;
        if (!string.IsNullOrWhiteSpace(str))
            SetContent(str);
    }

    public override int TargetUnitSrl => (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.Srl ?? 0;

    /// <summary>Words don't cover whoever is about to strike.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Danger.FindAssailant() is not null)
            myRoot.SetActive(false);
    }

    public void DestroySelf()
    {
        myRoot.Destroy();
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }
}
