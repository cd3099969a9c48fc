using Zell.Messages;

namespace Zell.UI;

/// <summary>The open children of a root or panel: those that only take the frame step, and those that hear messages too.</summary>
public sealed class CtrlGroup
{
    readonly CtrlList<INUICtrl> mNormalCtrls = new();
    readonly CtrlList<INUICtrlMsg> mMsgCtrls = new();

    public int Count => mNormalCtrls.Count + mMsgCtrls.Count;

    public void Add(INUICtrl ctrl)
    {
        if (ctrl is INUICtrlMsg listener)
            mMsgCtrls.Add(listener);
        else
            mNormalCtrls.Add(ctrl);
    }

    public void Remove(INUICtrl ctrl)
    {
        if (ctrl is INUICtrlMsg listener)
            mMsgCtrls.Remove(listener);
        else
            mNormalCtrls.Remove(ctrl);
    }

    public void Update()
    {
        foreach (var ctrl in mNormalCtrls)
            ctrl.OnUpdate();
        foreach (var ctrl in mMsgCtrls)
            ctrl.OnUpdate();
    }

    public void Tell(UIMsg msg)
    {
        foreach (var ctrl in mMsgCtrls)
            ctrl.ProcessMsg(msg);
    }
}
