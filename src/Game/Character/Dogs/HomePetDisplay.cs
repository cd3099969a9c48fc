using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>How a dog holds a bag: its place, and its turn in degrees.</summary>
public sealed record DogBagParam(Vector3 bagOffset, Vector3 bagRotation);

/// <summary>A dog that the interface shows, if wanted with the player's bag in its mouth.</summary>
public sealed class HomePetDisplay : CharacterCombat
{
    public const string BagSlot = "BagLocation";

    BagpackModel? bag;

    public HomePetProperty? myProperty { get; private set; }

    public bool CheckBag { get; set; }

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterModel(this);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        myProperty = (HomePetProperty)p;
    }

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new AIAnimController(this, animator, clips) : null;

    /// <summary>The dog stands far from the player, and is seen all the same.</summary>
    public override void OnInOutActiveView(bool bInView)
    {
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        if (!CheckBag || NetData.Instance.MainPlayerData is not { EquipedBagpack: { } worn, RoleType: var role })
            return;

        var hold = new DogBagParam(worn.GetBiteBagOffset(role), worn.GetBiteBagRotation(role));
        ResourceManager.Instance.LoadInstance(new DogHoldBagLoadReq(worn.GetModelPath(role), mnSceneSrl, hold));
    }

    public void OnPlayerBagLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param)
    {
        if (Tools.FindTransform(Object, BagSlot) is not { } mouth)
        {
            MyLog.LogError("狗身上找不到背包对应的挂点BagLocation");
            ResourceManager.Instance.Recycle(template);
            return;
        }

        if (template.Missing() || param is not DogBagParam hold)
            return;

        Tools.LinkToParent(template, mouth);
        template.SetLayers(Object.Layer);
        template.Transform.LocalPosition = hold.bagOffset;
        template.Transform.LocalAngles = hold.bagRotation;
        bag?.DestroySelf();
        bag = new BagpackModel(template, path, 0);
    }

    public override void DestroySelf()
    {
        bag?.DestroySelf();
        bag = null;
        base.DestroySelf();
    }
}
