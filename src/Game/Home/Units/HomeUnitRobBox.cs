using Engine;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>A box in a raided home, whose lid opens when the lock is picked.</summary>
public sealed class HomeUnitRobBox : HomeUnit
{
    List<Tween> mTweens = [];

    public override void UpdateState()
    {
        if (HomeSceneContainer.Ground is not null && Building is NetHomeRobBox { IsOpened: true })
            mTweens.ForEach(tween => tween.PlayForward());
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        mTweens = model.GetAllBelow<Tween>();
        mTweens.ForEach(tween => tween.Sample(0));
    }
}
