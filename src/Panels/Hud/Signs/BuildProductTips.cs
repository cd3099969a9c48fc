using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Says over a bench that its fire is out.</summary>
public sealed class BuildProductTips(SceneObject selfTran, SceneObject uiRoot) : BuildingSign(selfTran.FindDeep("BuildProductTip")!, uiRoot)
{
    protected override void OnCloseTo(object? focus)
    {
        if (focus is long srl && NetData.Instance.HomeData?.GetBuilding<NetHomeBuildProduction>(srl) is { CurBurningCD: 0 }
            && ShowOver(srl))
            Sign.Find<TweenAlpha>("").PlayForward();
    }
}
