using System.Numerics;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Makes one building seen, heard and solid.</summary>
public partial class HomeUnit : Component, ICharacterUnit
{
    /// <summary>In the name of a model's part that shows that the building works.</summary>
    public const string ProductingEffectPrefix = "E_JY_";

    protected const float SignHeight = 2.2f;
    const float NearSound = 1;
    const float FarSound = 2;

    bool mbFixed = true;
    bool mbDestroied;
    double mfDestroyStartTime;
    bool mPlay;

    public int Srl { get; protected set; }

    public int SceneQuadCellId { get; set; }

    /// <summary>Set right after the unit has registered.</summary>
    public HomeBuildPropBase BuildingProp { get; private set; } = null!;

    /// <summary>Null until the sound of its work has come.</summary>
    public SoundSource? BuildingSound { get; private set; }

    public bool IsAlive => true;

    public bool IsRiding => false;

    public ICProperty? CProperty => null;

    public Vector3 Position => Transform.Position;

    public Vector3 Direction => Transform.Forward;

    public Vector3 RightDir => Transform.Right;

    public Bounds mBound => mBoxBound?.Bounds ?? default;

    /// <summary>The largest box of the model.</summary>
    public BoxCollider? mBoxBound { get; private set; }

    protected SceneObject? mLoadedGo { get; private set; }

    protected CSVHomeBuildModel Model => BuildingProp.ModelData;

    /// <summary>It keeps the late from what stands behind it until they have beaten it down.</summary>
    public virtual bool IsBarrier => false;

    /// <summary>Null for a preview.</summary>
    protected NetHomeBuild? Building => (BuildingProp as HomeNetBuildProp)?.BuildInfo;

    /// <summary>Floors and walls stand on the bare ground, everything else on what lies there.</summary>
    public static Vector3 PlaceOf(HomeBuildPropBase info) => info.ModelData.iType == NetHomeBuild.type_base
        ? info.Center with { Y = GeometryExtensions.SampleHeightExtension(info.Center) }
        : OnFloors(info.Center);

    public virtual void InitData(HomeBuildPropBase info, bool bFix)
    {
        BuildingProp = info;
        mbFixed = bFix;
        CurMode = Normal;
    }

    /// <summary>Where a sign hangs that is about the building.</summary>
    public virtual Vector3 SignPlace => Position + Vector3.UnitY * SignHeight;

    /// <summary>The place along the foot of the building that is nearest to somebody, for whoever beats at it.</summary>
    public virtual Vector3 NearestPart(Vector3 place) => Position;

    public virtual void RegisterToSceneMgr() => Srl = SceneUnitContainer.RegisterModel(this);

    public virtual bool UnregisterToSceneMgr() => SceneUnitContainer.UnRegisterUnit(Srl);

    public void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        if (mbDestroied)
        {
            template.OrNull()?.Destroy();
            return;
        }

        mLoadedGo = template.OrNull();
        if (mLoadedGo is null)
        {
            MyLog.LogError($"模型对象初始化失败 {modelPath}");
            return;
        }

        Tools.LinkToParent(mLoadedGo, Object, true);
        PostInitiateModel(mLoadedGo);
        NoteOwnLook(mLoadedGo);
        RefreshMatMode();
        if (Building is { Intact: < 1 })
            ShowDamage();
        if (mbFixed)
            EnableObstacles();
        else if (CurMode is ValidHot or InvalidHot)
            RefreshMoveState(BuildingProp.Orientation);
        UpdateState();
    }

    /// <summary>The ride that brought the player: no part of the home on whose ground it stands.</summary>
    public bool IsVisiting { get; set; }

    /// <summary>Shows what the building does now.</summary>
    public virtual void UpdateState()
    {
    }

    /// <summary>The building vanishes in the effect of its end.</summary>
    public virtual void OnEffectLoaded(SceneObject? template, object? param)
    {
        if (param as string != Model.sDeadEffectPath)
            return;

        foreach (var renderer in Object.GetAllBelow<MeshRenderer>())
            renderer.Enabled = false;
        foreach (var lamp in Object.GetAllBelow<Light>())
            lamp.Enabled = false;
        if (template.Missing())
            return;

        Tools.LinkToParent(template, Object, true);
        if (NetHomeBuild.IsWall(Model) && mBoxBound is not null)
            template.Transform.Position = mBound.Center with { Y = template.Transform.Position.Y };
    }

    public virtual void DestroySelf()
    {
        if (mbDestroied)
            return;

        Post(UIMsg.MsgCode.RemoveMiniMapIcon, Srl);
        DisableObstacles();
        BuildingSound.OrNull()?.Stop();

        // A preview, a visitor's ride, and a home that is left, go without a fuss.
        if ((mLoadedGo is not null && (mMatMode != Normal || !mbFixed)) || Model.fDeathEffectDuration <= 0
            || IsVisiting || HomeSceneContainer.Ground is null)
        {
            Vanish();
            return;
        }

        // One whose model is still on its way only stays to take it.
        mbDestroied = true;
        mfDestroyStartTime = Time.Now;
        if (mLoadedGo is null)
            return;

        foreach (var box in Object.GetAllBelow<Collider>())
            box.Object.Layer = Layers.Default;
        ResourceManager.Instance.LoadInstance(new EffectLoadReq(Model.sDeadEffectPath, Srl, Model.sDeadEffectPath));
    }

    /// <summary>Starts or stops the sound of the building's work.</summary>
    public void PlayStopSound(bool play)
    {
        mPlay = play;
        if (BuildingSound is null && play && Model.sWorkSoundPath != "")
            ResourceManager.Instance.LoadInstance(new SoundClipLoadReq(Model.sWorkSoundPath, Srl, new("", Model.iloop == 1)));
        else if (!play)
            BuildingSound?.Stop();
        else if (BuildingSound is { IsPlaying: false })
            BuildingSound.Play();
    }

    public void PlaySound(SoundClip clip, object? param)
    {
        if (param is not SoundClipLoadReq.Param { soundType: SoundClipLoadReq.AnimSound or SoundClipLoadReq.SkillSound } sound)
            return;

        var source = BuildingSound ??= Object.Add<SoundSource>();
        source.Clip = clip;
        source.Loop = sound.soundType == SoundClipLoadReq.AnimSound
            ? sound.loopAnim
            : LocalData.Instance.EvtSounds.GetValueOrDefault(sound.evtId) is { iIsLoop: > 0 };
        source.MinDistance = NearSound;
        source.MaxDistance = FarSound;
        source.SpatialBlend = 1;
        if (mPlay)
            source.Play();
    }

    /// <summary>Sets the building down on what lies under it now.</summary>
    public void InvalidateHeight() => Transform.Position = OnFloors(Position);

    public Vector3 BoundTouchPoint(Vector3 dir) => Position;

    public virtual void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
    }

    public void RefreshQuality()
    {
    }

    public void Hitted(int unitsrl)
    {
    }

    public void OnDeadDone()
    {
    }

    public void OnAnimSwitch(string stopAnim, string playAnimName, bool isLoopAnim, IReadOnlyList<int> playEffectIds, string soundPath)
    {
    }

    /// <summary>The number in the brackets of a name such as "plant(3)"; -1 without one.</summary>
    protected static int SlotNumber(string name) =>
        name.Split('(', ')') is [_, var text, _, ..] && Numbers.TryInt(text, out var number) ? number : -1;

    protected static bool NameHas(SceneObject part, string text) => part.Name.Contains(text, StringComparison.Ordinal);

    protected sealed override void OnFrame()
    {
        OnUpdate();
        UpdateShake();
        UpdateDestroy();
    }

    protected override void OnDestroyed() => DisableObstacles();

    protected virtual void OnUpdate()
    {
    }

    /// <summary>The model has come and hangs on the unit.</summary>
    protected virtual void PostInitiateModel(SceneObject model) => Tools.RecursiveUnifyLayer(model, Object.Layer);

    /// <summary>Four floors may meet under the middle of a large thing, and a look down between them would miss them all.</summary>
    static Vector3 OnFloors(Vector3 place)
    {
        const float Beside = 0.05f;
        var height = float.NegativeInfinity;
        for (var side = 0; side < 4; side++)
        {
            var way = new Vector3(side < 2 ? Beside : -Beside, 0, side % 2 == 0 ? Beside : -Beside);
            height = MathF.Max(height, GeometryExtensions.GetGroundHeight(place + way));
        }

        return place with { Y = height };
    }

    void UpdateDestroy()
    {
        if (mbDestroied && Time.Now - mfDestroyStartTime >= Model.fDeathEffectDuration)
            Vanish();
    }

    void Vanish()
    {
        Object.Destroy();
        UnregisterToSceneMgr();
    }
}
