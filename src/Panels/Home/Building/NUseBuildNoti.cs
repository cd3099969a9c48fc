/*
 * Hands the text and building id from its data to the base notice and wires the buttons.
 * Confirming runs the caller's callback, then takes the same way out as cancelling or clicking the
 * mask.
 */
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks whether a building that the player carries is to be put up.</summary>
public sealed class NUseBuildNoti : BuildNotice, INUICtrl
{
    readonly UseBuildNotiData mData;

    public NUseBuildNoti(SceneObject uiRoot, UseBuildNotiData data)
        : base(PathDef.HomePanelGroup.UseBuildNoti, uiRoot, data.Text, data.BuildId)
    {
        mData = data;
        _SelfTran.Find<Button>("OkBtn").Clicked = OnOkBtnclick;
        _SelfTran.Find<Button>("CancelBtn").Clicked = _SelfTran.Find<Button>("Mask").Clicked = OnCancelBtnclick;
    }

    public void OnUpdate()
    {
    }

    void OnOkBtnclick()
    {
        mData.OkCallback?.Invoke();
        OnCancelBtnclick();
    }

    void OnCancelBtnclick()
    {
        // Posted before Destory, so the request to unregister goes out ahead of the teardown.
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        Destory();
    }
}
