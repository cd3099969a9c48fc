using Engine;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>A mine, which strangers don't see until it goes off.</summary>
public sealed class HomeUnitMine : HomeUnit
{
    const float BlastTime = 3;

    SceneObject? mProductingEffect;
    double mfMyDestroyTime = double.MaxValue;
    bool mbPendingBolast;

    /// <summary>Lets it go off when it is removed.</summary>
    public void SetBlast()
    {
        mbPendingBolast = true;
        PlaceSound.Play(PlaceSound.Blast, Position);
    }

    public override void UpdateState()
    {
        if (NetData.Instance.HomeData is { IsMyHome: false })
            mLoadedGo?.SetActive(false);
    }

    public override void DestroySelf()
    {
        if (!mbPendingBolast || mProductingEffect is not { ActiveSelf: false })
        {
            base.DestroySelf();
            return;
        }

        mLoadedGo?.SetActive(true);
        mProductingEffect.SetActive(true);
        mfMyDestroyTime = Time.Now + BlastTime;
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        base.PostInitiateModel(model);
        mProductingEffect = model.Children.FirstOrDefault(part => NameHas(part, ProductingEffectPrefix));
    }

    protected override void OnUpdate()
    {
        if (mfMyDestroyTime >= Time.Now)
            return;

        mfMyDestroyTime = double.MaxValue;
        base.DestroySelf();
    }
}
