using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows how long the player is still weak after he got up again.</summary>
public sealed class WeakController : INUICtrlMsg
{
    const string NameKey = "txt_weak";

    readonly Badge _Weak;
    readonly float _MaxWakeTime = LocalData.Instance.Globals.WeakMaxTime;
    double _UpdateWeakTime = double.MinValue;

    public WeakController(SceneObject grid)
    {
        _Weak = new Badge(grid, "Weak", "WeakBg");
        _Weak.Explain(NameKey, "txt_weak_desc");
        RefreshsPlayerWeakTime();
    }

    static int Left => NetData.Instance.MainPlayerData?.CurWeakTime ?? 0;

    float Share => _MaxWakeTime > 0 ? Left / _MaxWakeTime : 0;

    public void RefreshsPlayerWeakTime()
    {
        _Weak.Begin(LocalData.Instance.GetString(NameKey), Share);
        _Weak.IsShown = Left >= 1;
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.UpdatePlayerWeakTime)
            RefreshsPlayerWeakTime();
    }

    public void OnUpdate()
    {
        if (!_Weak.IsSeen)
            return;

        if (Time.Real - _UpdateWeakTime > Badge.Interval)
        {
            _UpdateWeakTime = Time.Real;
            _Weak.Turn(LocalData.Instance.GetString(NameKey), Left, Share);
        }

        if (Left < 1)
            _Weak.IsShown = false;
    }
}
