using Engine;
using Zell.Utils;

namespace Zell.Character;

partial class CharacterComponent
{
    const string UsualCenterBone = "Bip001";
    const string UsualWeaponBone = "Bip001 Prop1";
    const string RootBone = "root";

    public BodyEquipModel? BodyEquip => mBodyEquip;

    /// <summary>The bone that holds the weapon; null when the model has none.</summary>
    public Transform? WeaponTR { get; set; }

    /// <summary>The middle of the body.</summary>
    public Transform? BodyCenterT => mBodyCenterT;

    protected BodyEquipModel? mBodyEquip { get; private set; }

    protected Transform? mBodyCenterT { get; private set; }

    /// <summary>The model as it was taken from the pool.</summary>
    protected SceneObject? mGo { get; private set; }

    protected virtual string BodyCenterTName => UsualCenterBone;

    protected virtual string WeaponBoneName => UsualWeaponBone;

    public virtual void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        InnerModelLoaded(template, clips, modelPath);
        Show(mbShow, false);
    }

    public virtual void RefreshQuality() => mBodyEquip?.Refresh(0);

    /// <summary>Everything of the character that can be drawn.</summary>
    public virtual List<Renderer> GetVisibleRenderers() => mBodyEquip is { } body ? [.. body.Renderers] : [];

    public Transform? GetBone(string boneName) => Tools.FindTransform(mBodyEquip?.Go, boneName)?.Transform;

    public virtual IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new BaseAnimController(this, animator, clips) : null;

    /// <summary>Hangs a model on the character in place of the old one. A missing one is replaced by a dummy.</summary>
    protected void InnerModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        mBodyEquip?.DestroySelf();
        mBodyEquip = null;
        mGo = template.OrNull() ?? BuiltIn.Load<Template>(PathDef.DummyCharacter)?.Instantiate();
        if (mGo is null)
        {
            MyLog.LogError($"模型对象初始化失败 {modelPath}");
            return;
        }

        mBodyEquip = CreateBodyEquipModel(mGo, modelPath, 0);
        Tools.LinkToParent(mGo, Object, true);
        Tools.RecursiveUnifyLayer(mGo, Object.Layer);
        FixModelOffset(mGo);
        FindBones(mGo);
        mBoundCollider = Object.Get<BoxCollider>() ?? AddCollider();
        var animator = mGo.GetBelow<Animator>();
        AnimController = AnimController is BaseAnimController known
            ? known.RefreshAnimController(this, animator, clips)
            : CreateAnimCtrller(animator, clips);
        FitCollider();
    }

    /// <summary>Gives the model back to its pool and lets go of all in it, since it is somebody else's next.</summary>
    protected void DropModel()
    {
        (AnimController as BaseAnimController)?.ReleaseAnimator();
        mBodyEquip?.DestroySelf();
        mBodyEquip = null;
        mGo = null;
        mBodyCenterT = null;
        WeaponTR = null;
    }

    protected virtual BodyEquipModel CreateBodyEquipModel(SceneObject go, string modelPath, int itemId) => new(go, modelPath, 0, itemId);

    protected virtual void FixModelOffset(SceneObject go)
    {
    }

    protected bool HasAnimations => CProperty is { AnimPath.Length: > 0 };

    void FindBones(SceneObject model)
    {
        WeaponTR = Tools.FindTransform(model, WeaponBoneName)?.Transform;
        mBodyCenterT = Tools.FindTransform(model, BodyCenterTName)?.Transform;
        if (mBodyCenterT is not null)
            return;

        MyLog.LogWarning("找不到作为角色质心的骨骼 Bip001,使用root");
        mBodyCenterT = Tools.FindTransform(model, RootBone)?.Transform;
    }

    BoxCollider AddCollider()
    {
        var collider = Object.Add<BoxCollider>();
        Object.Add<RigidBody>().IsKinematic = true;
        return collider;
    }

    void FitCollider()
    {
        if (CProperty is not { } property || mBoundCollider.Missing())
            return;

        mBoundCollider.Enabled = true;
        mBoundCollider.Size = property.ColliderSize;
        var center = mBodyCenterT is { } bone ? Transform.ToLocal(bone.Position) : default;
        mBoundCollider.Center = center + property.ColliderOffset;
        Transform.LocalScale = new(property.Scale > 0 ? property.Scale : 1);
    }
}
