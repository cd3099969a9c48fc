using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Opens the diary in a scene, and keeps it until it has closed.</summary>
public class DiaryHolder(SceneObject uiRoot) : INUICtrlMsg
{
    protected DiaryPanelCtrl? mDiaryPanelCtrl { get; private set; }

    public virtual void OnUpdate() => mDiaryPanelCtrl?.OnUpdate();

    public virtual void ProcessMsg(UIMsg msg)
    {
        mDiaryPanelCtrl?.ProcessMsg(msg);
        switch (msg.Code, msg.Data, mDiaryPanelCtrl)
        {
            case (UIMsg.MsgCode.ShowDiaryPanel, true, null):
                (mDiaryPanelCtrl = new DiaryPanelCtrl(uiRoot)).OpenSelf();
                OnShown(true);
                break;
            case (UIMsg.MsgCode.ShowDiaryPanel, false, { } book):
                mDiaryPanelCtrl = null;
                book.CloseSelf();
                OnShown(false);
                break;
        }
    }

    protected virtual void OnShown(bool isOpen)
    {
    }
}
