using Engine;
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
            Step(ctrl);
        foreach (var ctrl in mMsgCtrls)
            Step(ctrl);
    }

    /// <summary>A fault in one child is logged, and the others hear the message all the same.</summary>
    public void Tell(UIMsg msg)
    {
        foreach (var ctrl in mMsgCtrls)
        {
            try
            {
                ctrl.ProcessMsg(msg);
            }
            catch (Exception error)
            {
                Log.Error($"{ctrl.GetType().Name} failed at {msg.Code}", error);
            }
        }
    }

    static void Step(INUICtrl ctrl)
    {
        try
        {
            ctrl.OnUpdate();
        }
        catch (Exception error)
        {
            Log.Error($"The frame step of {ctrl.GetType().Name} failed", error);
        }
    }
}
