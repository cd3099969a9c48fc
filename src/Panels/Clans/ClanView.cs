using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>What a tab of the clan panel shows.</summary>
public abstract class ClanView(string template, SceneObject subWidget) : ClansCtrl, INUICtrlMsg
{
    protected SceneObject _SelfTran { get; } = UIUtiliy.Make(template, subWidget);

    public abstract void OpenSelf();

    public virtual void CloseSelf() => _SelfTran.Destroy();

    public virtual void ProcessMsg(UIMsg msg)
    {
    }

    public virtual void OnUpdate()
    {
    }
}
