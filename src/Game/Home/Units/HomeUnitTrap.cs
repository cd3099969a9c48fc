using Engine;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>A trap, open or sprung. Strangers see it only when it is sprung.</summary>
public sealed class HomeUnitTrap : HomeUnit
{
    List<Tween> jaws = [];

    public override void UpdateState()
    {
        if (Building is not NetHomeBuildTrap trap || NetData.Instance.HomeData is not { } home)
            return;

        mLoadedGo?.SetActive(home.IsMyHome || trap.IsBroken);
        InitState(trap.IsBroken);
    }

    public void InitState(bool bClose)
    {
        foreach (var jaw in jaws)
            jaw.Sample(bClose ? 1 : 0);
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        base.PostInitiateModel(model);
        jaws = model.GetAllBelow<Tween>().FindAll(tween => tween is TweenRotation or TweenPosition);
    }
}
