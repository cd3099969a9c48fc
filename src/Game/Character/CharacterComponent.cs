using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// The root of every character: it owns the model, the box around it and the controller that animates it, and is filed in the scene by its
/// serial. The engine's steps come as <see cref="OnAwake"/>, <see cref="OnStart"/>, <see cref="OnUpdate"/> and <see cref="OnObjDestroy"/>.
/// </summary>
public abstract partial class CharacterComponent : Component, ICharacterUnit, IViewedUnit
{
    public int Srl => mnSceneSrl;

    public int SceneQuadCellId { get; set; }

    public ICProperty? CProperty { get; set; }

    public IAnimController? AnimController { get; set; }

    public virtual bool IsAlive => true;

    public virtual bool IsRiding => false;

    /// <summary>Meant to be shown, and near enough to the player.</summary>
    public bool IsVisible => mbShow && mbActiveView;

    /// <summary>The same, and within the camera's picture.</summary>
    public bool IsUIVisible => IsVisible && mBodyEquip is { visbleInCamera: true };

    /// <summary>The character is seen through what stands before it.</summary>
    protected virtual bool DrawObstacle => false;

    /// <summary>0 until the character is registered.</summary>
    protected int mnSceneSrl { get; set; }

    protected bool mbShow { get; private set; } = true;

    /// <summary>The character is near enough to the player to be shown.</summary>
    protected bool mbActiveView { get; set; } = true;

    public virtual void RegisterToSceneMgr()
    {
    }

    /// <summary>Serials begin anew with each scene, so the one that is filed must be this character.</summary>
    public bool UnregisterToSceneMgr() => IsRegistered && SceneUnitContainer.UnRegisterUnit(mnSceneSrl);

    public virtual void InitProperty(ICProperty p, bool enableAI) => CProperty = p;

    public virtual void Hitted(int unitsrl)
    {
    }

    public virtual void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
    }

    public virtual void OnDeadDone()
    {
    }

    public virtual void OnAnimSwitch(
        string stopAnim, string playAnimName, bool isLoopAnim, IReadOnlyList<int> playEffectIds, string soundPath)
    {
    }

    public virtual void OnEffectLoaded(SceneObject? template, object? param)
    {
    }

    public virtual void PlaySound(SoundClip clip, object? param) => SoundSource.PlayAt(clip, Position);

    /// <summary>Switches the whole character on or off.</summary>
    public virtual void SetActive(bool bActive)
    {
        if (Object.ActiveInHierarchy == bActive)
            return;

        Object.SetActive(bActive);
        if (bActive)
            AnimController?.OnEnable();
    }

    /// <summary>Shows or hides the body.</summary>
    /// <param name="bShow">Whether the body is shown.</param>
    /// <param name="bCollider">Lets a hidden character be hit.</param>
    public virtual void Show(bool bShow, bool bCollider)
    {
        mbShow = bShow;
        mBodyEquip?.Show(bShow);
        if (mbShow)
            AnimController?.OnEnable();
        if (mBoundCollider.Exists())
            mBoundCollider.Enabled = (bShow || bCollider) && IsAlive;
    }

    public virtual void OnInOutActiveView(bool bInView)
    {
        if (bInView == mbActiveView)
            return;

        mbActiveView = bInView;
        SetActive(bInView);
    }

    public virtual void AttachWeapon(int iAttachType, bool bAttach)
    {
    }

    public virtual void DestroySelf()
    {
        if (Object.Exists())
        {
            ResourceManager.Instance.Recycle(mGo);
            Object.Destroy();
        }

        UnregisterToSceneMgr();
    }

    protected virtual void OnAwake()
    {
    }

    protected virtual void OnStart()
    {
    }

    /// <summary>The character stands as it is, and no time passes for it.</summary>
    protected virtual bool IsHalted => false;

    /// <summary>How far the body is shown beside its place, as the character sees it.</summary>
    protected virtual Vector3 BodyShift => default;

    protected virtual void OnUpdate()
    {
        AnimController?.OnUpdate();
        if (mBoundCollider.Exists() && mBodyCenterT.Exists() && CProperty is { } property)
            mBoundCollider.Center = Transform.ToLocal(mBodyCenterT.Position) - BodyShift + property.ColliderOffset;
    }

    protected virtual void OnObjDestroy()
    {
        if (IsRegistered)
            DestroySelf();
        AnimController = null;
    }

    protected sealed override void OnCreated() => OnAwake();

    protected sealed override void OnStarted()
    {
        OnStart();
        if (mnSceneSrl < 1)
            MyLog.LogError("初始化了一个没有注册到场景的CharacterComponent");
    }

    protected sealed override void OnFrame()
    {
        if (!IsHalted)
            OnUpdate();
    }

    protected sealed override void OnDestroyed() => OnObjDestroy();

    bool IsRegistered => SceneUnitContainer.GetUnit(mnSceneSrl) == this;
}
