using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Scene;
using Zell.UI;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// What a player turned into: a monster in his clothes, with his bag and his weapon. A marker points at it while it is off screen and has anything
/// left.
/// </summary>
public sealed class PlayerMonsterComponent : MonsterComponent, IEquippedUnit
{
    /// <summary>The parts that came before the stain did.</summary>
    readonly List<SceneObject> unstained = [];

    PosMarker? mPosMarker;
    BagpackModel? mBagpack;
    WeaponModel? weapon;
    Material? mBloodstainMat;
    bool awaitsStain;

    /// <summary>There was something left to take, and somebody has taken it.</summary>
    bool hadThings, isLeft;

    RoleZombieFormInfo? Form => (myProperty as FarmNetMonsterProperty)?.RoleZombieForm;

    bool IsEmptied => !IsAlive && NetData.Instance.FarmMapResource?.GetFarmInMapBox(MapUnit?.ResSrl ?? 0) is not { IsReady: true };

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        DropThings();
        base.OnModelLoaded(template, clips, modelPath);
        if (Form is not { } form)
            return;

        // The body would shine through its own clothes.
        mBodyEquip?.RemoveObstacleMat();
        LoadBloodstainMat();
        LoadPart(form.HeadPath, NetEquipmentSlot.head);
        LoadPart(form.ModelPath, NetEquipmentSlot.torso);
        LoadPart(form.LegPath, NetEquipmentSlot.leg);
        LoadPart(form.FeetPath, NetEquipmentSlot.feet);
        LoadPart(form.GetBagModelPath(), NetEquipmentSlot.extraBag);
        LoadPart(form.WeaponPath, NetEquipmentSlot.weapon);
    }

    public override void Show(bool bShow, bool bCollider)
    {
        base.Show(bShow, bCollider);
        mBagpack?.Show(bShow);
        weapon?.Show(bShow);
        if (!bShow)
            RecycleModel();
    }

    public override void RecycleModel()
    {
        DropThings();
        base.RecycleModel();
    }

    public void LoadPart(string path, int slot)
    {
        if (string.IsNullOrWhiteSpace(path))
            return;

        var part = new BodyPartsLoadParam(slot, Form?.GetEquipItemID(slot) ?? 0);
        ResourceManager.Instance.LoadInstance(new ChangeEquipLoadReq(path, mnSceneSrl, part));
    }

    public void OnChangeEquipLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param)
    {
        if (template.Missing())
            MyLog.LogError($"OnChangeEquipLoaded模型对象初始化失败 {path}");
        else if (param is BodyPartsLoadParam part && mBodyEquip is not null && PutOn(template, path, part))
            AddBloodstainMat(template);
        else
            ResourceManager.Instance.Recycle(template);
    }

    protected override BodyEquipModel CreateBodyEquipModel(SceneObject go, string modelPath, int itemId)
    {
        var body = new PlayerBodyEquipModel(go, modelPath, DrawObstacle, 0, itemId);
        body.SetHairColor(Form?.HairColor ?? Color.White);
        body.SetBodyColor(Form?.BodyColor ?? Color.White);
        return body;
    }

    protected override void OnAwake() => UpdateManager.Instance.UpdateEvt += OnPosMarkerUpdate;

    /// <summary>Nobody has to look at what he was, once he has taken his things back: it sinks like the others.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (isLeft)
        {
            UpdateCorpse();
        }
        else if (!IsAlive && hadThings && IsEmptied)
        {
            isLeft = true;
            DropThings();
            LieAnew();
        }
        else
        {
            hadThings |= !IsAlive && !IsEmptied;
        }
    }

    protected override void OnObjDestroy()
    {
        if (UpdateManager.HasInstance)
            UpdateManager.Instance.UpdateEvt -= OnPosMarkerUpdate;
        base.OnObjDestroy();
        DropThings();
        mPosMarker?.DestroySelf();
    }

    bool PutOn(SceneObject part, string path, BodyPartsLoadParam param)
    {
        if (param.ReqSlot == NetEquipmentSlot.extraBag)
            return PutOnBag(part);
        if (param.ReqSlot == NetEquipmentSlot.weapon)
            return TakeInHand(part, path);
        if (param.ReqSlot is < NetEquipmentSlot.head or > NetEquipmentSlot.feet)
            return false;

        mBodyEquip!.AttachSubModel(part, param.ReqSlot, path, param.ItemId);
        part.SetLayers(Object.Layer);
        if (mBodyEquip.IsFullyLoaded(myProperty!))
            Show(mbShow, false);
        return true;
    }

    bool PutOnBag(SceneObject part)
    {
        if (Form is not { EquipedBagpack: { } bag } form)
            return false;

        mBagpack?.DestroySelf();
        mBagpack = BagpackModel.Hang(part, this, bag, form.RoleType);
        return mBagpack is not null;
    }

    bool TakeInHand(SceneObject part, string path)
    {
        if (WeaponTR.Missing())
            return false;

        Tools.LinkToParent(part, WeaponTR.Object);
        part.SetLayers(Object.Layer);
        weapon?.DestroySelf();
        weapon = new WeaponModel(part, path, false, 0);
        return true;
    }

    void DropThings()
    {
        unstained.Clear();
        mBagpack?.DestroySelf();
        weapon?.DestroySelf();
        mBagpack = null;
        weapon = null;
    }

    void LoadBloodstainMat()
    {
        if (mBloodstainMat is not null || string.IsNullOrWhiteSpace(Form?.BloodstainPath))
            return;

        awaitsStain = true;
        ResourceManager.Instance.LoadInstance(new AssetLoadReq(Form.BloodstainPath, OnBloodstainMatLoaded));
    }

    void OnBloodstainMatLoaded(Asset? asset)
    {
        mBloodstainMat = asset as Material;
        awaitsStain = false;
        unstained.ForEach(AddBloodstainMat);
        unstained.Clear();
    }

    void AddBloodstainMat(SceneObject part)
    {
        if (awaitsStain)
            unstained.Add(part);
        else if (mBloodstainMat is null)
            MyLog.LogWarning("血渍材质球资源不存在");
        else
            part.GetAllBelow<Renderer>().ForEach(renderer => renderer.AddMaterial(mBloodstainMat));
    }

    void OnPosMarkerUpdate()
    {
        var isSought = !Tools.IsInViewport(Position) && !IsEmptied;
        if (isSought && mPosMarker is null && UIManager.Instance is { Root: { } root } ui)
        {
            var globals = LocalData.Instance.Globals;
            var color = Tools.ParseColor(globals.RoleZombieMapLevelIconColor);
            mPosMarker = PosMarker.InField(root, ui.UICamera, color, globals.RoleZombieMapLevelIconPath).Leading();
        }

        mPosMarker?.Follow(isSought ? Position : null);
    }
}
