using System.Numerics;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>The player's vehicle in the field: it waits to be boarded, carries him, and hosts its parts.</summary>
public sealed partial class ChariotComponent : FittedChariot
{
    const int GetsIn = 1;

    readonly Dictionary<int, ChariotPart> Parts = [];
    ChariotPart? mWheelPart;

    /// <summary>The player has been told that he can get in.</summary>
    bool mbShowDrive;

    /// <summary>The game time at which the player got in; null while he is out.</summary>
    double? mGetOnTime;

    /// <summary>When the server last heard that the vehicle rolls.</summary>
    double toldRolling;

    /// <summary>Since when the wheels turn in vain, and when the driver has last been told so.</summary>
    double stuckSince, toldStuck = double.NegativeInfinity;

    public bool IsDriven => mGetOnTime is not null;

    /// <summary>The vehicle at whose wheel the player sits; null for none.</summary>
    public static ChariotComponent? AtWheel => SceneUnitContainer.Car is ChariotComponent { IsDriven: true } car ? car : null;

    /// <summary>The player stands near enough to get in, or at its luggage.</summary>
    public bool IsAtHand => mbShowDrive;

    /// <summary>The key of the text that says why nobody can get in; null when the player can.</summary>
    public string? WhyItStands => Property.IsWrecked ? "txt_drive_wrecked" : mWheelPart is null ? "txt_drive_no_wheels" : null;

    static MainPlayerComponent? mMainPlayer => SceneUnitContainer.MainPlayer as MainPlayerComponent;

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterCar(this);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        mTargetPool = new TargetResult(EFaction.Car, this);
        NetUnitMapping.AddUnit(Property.GarageSrl, mnSceneSrl);
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        Property.PartsLst.ForEach(LoadPart);
        AddLooks();
    }

    public override void UnLoadPart(int slot)
    {
        base.UnLoadPart(slot);
        if (!Parts.Remove(slot, out var part))
            return;

        mWheelPart = part == mWheelPart ? null : mWheelPart;
        part.DestroySelf();
    }

    /// <summary>Blows don't shove a vehicle about.</summary>
    protected override BuffManager CreateBuffManager() => new ChariotBuffs(this);

    protected override void BindBone(PartsLoadParam param, SceneObject model)
    {
        if (SlotRoot?.Find($"{param.ReqSlot}") is null)
        {
            MyLog.Log($"未找到当前挂点 {param.ReqSlot}");
            ResourceManager.Instance.Recycle(model);
            return;
        }

        var part = Parts[param.ReqSlot] = new SceneObject(nameof(ChariotPart), Object) { Layer = Object.Layer }.Add<ChariotPart>();
        part.RegisterToSceneMgr();
        part.Init(param, model, this);
        if ((EPartType?)part.PartData?.iAccType == EPartType.Wheel)
            mWheelPart = part;
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        Messenger.AddListener<int>((int)UIMsg.MsgCode.OnDeriveStateSwitch, OnDriveStateHandler);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        SetCollider(IsAlive);
        foreach (var part in Parts.Values)
            part.CheckTarget();
        if (mMainPlayer is { } player && IsDriven)
            Carry(player);
        else if (mMainPlayer is { } walker)
            Wait(walker);
        if (IsDriven)
            mTargetPool!.Update(false, BuffMgr?.TauntUnitSrl ?? 0);
        BarWay();
        ShoveAside();
        TellHarm();
        ShowState();
    }

    protected override void OnObjDestroy()
    {
        if (NetUnitMapping.GetUnitSrl(Property.GarageSrl) == mnSceneSrl)
            NetUnitMapping.RemoveUnit(Property.GarageSrl);
        Grids.Current.Roadblock = null;
        SetView(1);
        Post(UIMsg.MsgCode.FarFromRescure, mnSceneSrl);
        base.OnObjDestroy();
        Messenger.RemoveListener<int>((int)UIMsg.MsgCode.OnDeriveStateSwitch, OnDriveStateHandler);
    }

    void OnDriveStateHandler(int state)
    {
        if (IsDriven == (state == GetsIn))
            return;

        mGetOnTime = state == GetsIn ? Time.Now : null;
        leads = 0;
        Halt();
        SwitchOn(IsDriven);
        if (IsDriven)
        {
            mbShowDrive = false;
            isDry = false;
            PlayerAudio(EAudioState.Start);
            NetGarageData.Own?.SendOnCar();
            return;
        }

        mMainPlayer?.UpdatePosition(FindDoor());
        BarWay();
        foreach (var unit in SceneUnitContainer.Mobs.Concat(SceneUnitContainer.Heros))
            (unit as CharacterMovable)?.GoRound();
        NetGarageData.Own?.SendOffCar();
    }

    /// <summary>A driver who falls, or whose vehicle does, gets out.</summary>
    void Carry(MainPlayerComponent player)
    {
        Transform.Position = GetExtendHeigth(Position);
        SceneUnitContainer.PostUnitMoved(this, false);
        player.UpdatePosition(Position);
        Ram();
        TellRolling();
        TellStuck();
        if (Property.IsWrecked)
            ShowTip("txt_drive_wrecked");
        if (Property.IsWrecked || player is { IsAlive: false } or { myPlayerInfo.IsNearDeathState: true })
            Post(UIMsg.MsgCode.OnDeriveStateSwitch, 0);
    }

    /// <summary>A vehicle that stands burns no petrol.</summary>
    void TellRolling()
    {
        const double Pause = 1;
        const float Crawl = 0.3f;
        if (MathF.Abs(RoadSpeed) < Crawl || Time.Now - toldRolling < Pause)
            return;

        toldRolling = Time.Now;
        NetGarageData.Own?.SendOnCar();
    }

    /// <summary>Small things fall sooner than that. Whoever leans on what doesn't had better go the other way.</summary>
    void TellStuck()
    {
        const double Patience = 2, Pause = 20;
        const float Crawl = 0.1f;
        if (mMoveEnd || mBrake || !HasPetrol || mCurrSpeed == 0 || MathF.Abs(RoadSpeed) > Crawl)
            stuckSince = Time.Now;
        if (Time.Now - stuckSince < Patience || Time.Now - toldStuck < Pause)
            return;

        toldStuck = Time.Now;
        ShowTip("txt_drive_stuck");
    }

    /// <summary>Tells the player once when he comes near, and once when he goes.</summary>
    void Wait(MainPlayerComponent player)
    {
        var isNear = player.Position.HorizonDistance(Position) <= Property.Data.fRadius;
        KeepOut(player);
        if (isNear == mbShowDrive)
            return;

        mbShowDrive = isNear;
        if (isNear)
            Post(UIMsg.MsgCode.CloseToCollectPoint, new NetChariotInfo(mnSceneSrl));
        else
            Post(UIMsg.MsgCode.FarFromRescure, mnSceneSrl);
    }

    sealed class ChariotBuffs(CharacterCombat owner) : BuffManager(owner)
    {
        public override bool AddBuff(CSVBuffConfig cfg, bool isEndure, int addUnitSrl, Vector3 bulletCenter) =>
            !IsActionBuff((EBuffType)cfg.iBuffType) && base.AddBuff(cfg, isEndure, addUnitSrl, bulletCenter);
    }
}
