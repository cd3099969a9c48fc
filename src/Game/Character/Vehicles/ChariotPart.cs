using System.Numerics;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A part of the vehicle in the field. Wheels drive and steer; a weapon aims and fires by itself.</summary>
public sealed class ChariotPart : CharacterCombat
{
    const string CopyMark = "(Clone)";
    const int SteeredWheels = 2;

    /// <summary>Below these turns a minute the wheels get a multiple of the torque.</summary>
    const float LowGearRpm = 100, LowGear = 5;

    readonly ChariotPartDisplay look = new();
    readonly List<Wheel> mAllWheel = [];
    ChariotComponent mChariot = null!;
    CSVSkillMain? mSKillData;
    Transform? mWeapon;
    int mTargetSrl;
    double mAtkTime = double.MinValue;

    public CSVCarPart? PartData => look.PartData;

    public CharacterAttribute Attr { get; } = new();

    public int Slot { get; private set; }

    public override Vector3 Position => (mWeapon ?? Transform).Position;

    public override Vector3 Direction => (mWeapon ?? Transform).Forward;

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterChariotPart(this);

    /// <summary>The part moves onto its slot.</summary>
    public void Init(PartsLoadParam param, SceneObject model, ChariotComponent chariot)
    {
        mChariot = chariot;
        Slot = param.ReqSlot;
        if (look.Init(param, model, chariot.SlotRoot) is not { } slot)
            return;

        Transform.Position = slot.Transform.Position;
        InitWheel();
        if (CheckWeapon())
            InitWeapon(model, PartData!);
    }

    public override void DestroySelf()
    {
        Release();
        mAllWheel.Clear();
        look.DestroySelf();
        base.DestroySelf();
    }

    public override AttackProperty CreateAttackProp() =>
        new() { ownerSrl = mnSceneSrl, faction = mChariot.Property.Faction, atkerLv = mChariot.Property.Level, attr = Attr };

    /// <summary>Drives the wheels, forwards or back.</summary>
    public void Run(float speed)
    {
        foreach (var wheel in mAllWheel)
            wheel.MotorTorque = MathF.Abs(mAllWheel[0].Rpm) < LowGearRpm ? speed * LowGear : speed;
    }

    /// <summary>Takes the drive off the wheels and brakes them; 0 lets them roll.</summary>
    public void Stop(float brakeTorque)
    {
        foreach (var wheel in mAllWheel)
        {
            wheel.MotorTorque = 0;
            wheel.BrakeTorque = brakeTorque;
        }
    }

    public void Turn(float angle)
    {
        for (var i = 0; i < mAllWheel.Count && i < SteeredWheels; i++)
            mAllWheel[i].SteerAngle = angle;
    }

    /// <summary>Whether the brakes are off.</summary>
    public bool GetBrake() => mAllWheel is not [{ BrakeTorque: not 0 }, ..];

    public bool CheckWeapon() => (EPartType?)PartData?.iAccType is >= EPartType.SmallWeapon and <= EPartType.BigWeapon;

    /// <summary>Aims at what the vehicle has in sight, and fires when the skill and the rounds allow it.</summary>
    public void CheckTarget()
    {
        if (mWeapon is null || !mChariot.IsDriven)
            return;

        var srl = mChariot.GetCombatTargetSrl(null);
        if (srl != mTargetSrl)
            Post(UIMsg.MsgCode.DiscoverMonster, mTargetSrl = srl);
        if (SceneUnitContainer.GetUnit(srl) is not { } target)
            return;

        TurnWeapon(target.Position - Position);
        if (Time.Now - mAtkTime > mSKillData?.fCoolTime && !(mChariot.Property.ProtoData?.ammo < PartData!.fAmmoCons))
            AutoAttack();
    }

    public void TurnWeapon(Vector3 direction)
    {
        if (direction.HorizonSize() >= 1e-4f)
            mWeapon?.Rotation = Transform.Rotation = Rotation.Look(direction.HorizonDirection().Normalized());
    }

    public void AutoAttack()
    {
        mAtkTime = Time.Now;
        SkillMgr?.UseSkill(PartData!.iAtkSkill);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        for (var i = 0; i < mAllWheel.Count; i++)
        {
            mAllWheel[i].GetPose(out _, out var rotation);
            look.Wheels[i].Transform.Rotation = rotation;
        }
    }

    /// <summary>Blows meet the vehicle, not its parts.</summary>
    protected override void ValidateComponents()
    {
    }

    void InitWheel()
    {
        foreach (var model in look.Wheels)
        {
            if (model.GetAbove<Wheel>() is not { } wheel)
            {
                MyLog.LogError($"{model.Parent!.Name} hangs on no wheel");
                mAllWheel.Clear();
                return;
            }

            // A wheel looks for its body when it begins to run, which was before the model was hung on the vehicle.
            wheel.Enabled = false;
            wheel.Enabled = true;
            mAllWheel.Add(wheel);
        }
    }

    void InitWeapon(SceneObject model, CSVCarPart row)
    {
        SkillMgr = new SkillManagerChariot(this, row.iAtkSkill);
        mSKillData = LocalData.Instance.SkillMains.GetValueOrDefault(row.iAtkSkill);
        Attr[EAttrType.Atk] = row.iDefaultAtkPower;
        AssetPreloader.LoadSkillRes(row.iAtkSkill);
        mWeapon = model.Find($"{model.Name.Replace(CopyMark, "", StringComparison.Ordinal)}_2")?.Transform;
        if (mWeapon is null)
            MyLog.LogError("未找到武器");
    }

    /// <summary>Leaves the models as the next one to use them expects them.</summary>
    void Release()
    {
        Stop(0);
        Turn(0);
        mWeapon.OrNull()?.LocalRotation = Quaternion.Identity;
        mWeapon = null;
    }
}
