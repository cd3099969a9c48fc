using Zell.GameData;

namespace Zell.Scene;

/// <summary>The place of a wall that raiders can break.</summary>
public sealed class HomeNetBuildPropRobWall(NetHomeBuild buildInfo, int hp) : HomeNetBuildProp(buildInfo)
{
    int mHealth = hp;

    public override int CurHP => mHealth;

    public override void OnAttacked(int hp) => mHealth = hp;
}
