using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows how long the player is still weak after he got up again.</summary>
public sealed class WeakController(SceneObject grid)
    : TimedBadge(new Badge(grid, "Weak", "WeakBg"), "txt_weak", "txt_weak_desc", LocalData.Instance.Globals.WeakMaxTime), INUICtrlMsg
{
    protected override int Left => NetData.Instance.MainPlayerData?.CurWeakTime ?? 0;

    public void RefreshsPlayerWeakTime() => Begin();

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.UpdatePlayerWeakTime)
            RefreshsPlayerWeakTime();
    }
}
