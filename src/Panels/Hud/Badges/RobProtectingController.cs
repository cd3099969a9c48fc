/*
 * Feeds the home's remaining protection time to TimedBadge, which counts it down;
 * RefreshRobProtecting is needed to bring the badge back once it has gone.
 */
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Shows how long nobody can raid the player's home.</summary>
public sealed class RobProtectingController(SceneObject grid) : TimedBadge(
    new Badge(grid, "RobProtecting", "RobProtectingBg"), "txt_rob_protecting_icon", "txt_rob_protecting_icon_desc",
    LocalData.Instance.MaxRobProetctTime)
{
    protected override int Left => NetData.Instance.MyHomeData?.LeftRobProtetctingTime ?? 0;

    public void RefreshRobProtecting() => Begin();
}
