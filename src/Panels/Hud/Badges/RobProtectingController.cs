using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Shows how long nobody can raid the player's home.</summary>
public sealed class RobProtectingController : INUICtrl
{
    const string NameKey = "txt_rob_protecting_icon";

    readonly Badge _Protecting;
    readonly float _MaxProtectingTime = LocalData.Instance.MaxRobProetctTime;
    double _UpdateProtectingTime = double.MinValue;

    public RobProtectingController(SceneObject grid)
    {
        _Protecting = new Badge(grid, "RobProtecting", "RobProtectingBg");
        _Protecting.Explain(NameKey, "txt_rob_protecting_icon_desc");
        RefreshRobProtecting();
    }

    static int Left => NetData.Instance.MyHomeData?.LeftRobProtetctingTime ?? 0;

    float Share => _MaxProtectingTime > 0 ? Left / _MaxProtectingTime : 0;

    public void RefreshRobProtecting()
    {
        _Protecting.Begin(LocalData.Instance.GetString(NameKey), Share);
        _Protecting.IsShown = Left > 0;
    }

    public void OnUpdate()
    {
        if (!_Protecting.IsSeen || Time.Real - _UpdateProtectingTime <= Badge.Interval)
            return;

        _UpdateProtectingTime = Time.Real;
        _Protecting.Turn(LocalData.Instance.GetString(NameKey), Left, Share);
        if (Left < 1)
            _Protecting.IsShown = false;
    }
}
