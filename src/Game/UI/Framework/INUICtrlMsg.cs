using Zell.Messages;

namespace Zell.UI;

/// <summary>A piece of the interface that hears every message that reaches its owner.</summary>
public interface INUICtrlMsg : INUICtrl
{
    void ProcessMsg(UIMsg msg);
}
