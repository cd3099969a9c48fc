using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

partial class CharacterPlayer
{
    const int BattleLayer = 1;
    const int MaskedLayer = 2;

    /// <summary>Seconds after which the body takes the pose of a new weapon.</summary>
    const float LinkDelay = 0.05f;

    static readonly int[] clothes = [NetEquipmentSlot.head, NetEquipmentSlot.torso, NetEquipmentSlot.leg, NetEquipmentSlot.feet];

    /// <summary>The newest load of each place that hasn't arrived yet.</summary>
    readonly Dictionary<int, BodyPartsLoadParam> mPartLoadingReqs = [];

    BagpackModel? mBagpack;

    /// <summary>The first clothes are being asked for, and some may arrive at once.</summary>
    bool isDressing;

    double linkTime = double.MaxValue;

    /// <summary>Something to wear is still on its way.</summary>
    public bool IsBeingDressed => mPartLoadingReqs.Count > 0;

    PlayerBodyEquipModel? PlayerBody => mBodyEquip as PlayerBodyEquipModel;

    /// <summary>The character stays hidden until everything that it wears has arrived or proved missing.</summary>
    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        mPartLoadingReqs.Clear();
        isDressing = true;
        LoadClothes();
        isDressing = false;
        if (mPartLoadingReqs.Count == 0)
            ShowDressed();
        else
            Object.SetActive(false);
    }

    /// <summary>Asks for something to wear. An older request for the same place no longer counts.</summary>
    public void LoadPart(string path, int slot, int itemId)
    {
        if (path == "")
            return;

        var param = mPartLoadingReqs[slot] = new BodyPartsLoadParam(slot, itemId != 0 ? itemId : playerProperty?.GetEquipItemId(slot) ?? 0);
        ResourceManager.Instance.LoadInstance(new ChangeEquipLoadReq(path, mnSceneSrl, param));
    }

    /// <summary>Takes something to wear; null when it can't be loaded.</summary>
    public virtual void OnChangeEquipLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param)
    {
        if (param is not BodyPartsLoadParam part || !mPartLoadingReqs.TryGetValue(part.ReqSlot, out var newest) || newest != part)
        {
            ResourceManager.Instance.Recycle(template);
            return;
        }

        mPartLoadingReqs.Remove(part.ReqSlot);
        if (template.Missing())
            MyLog.LogWarning($"\"{path}\" can't be worn");
        else if (part.ReqSlot == NetEquipmentSlot.extraBag)
            PutOnBag(template);
        else
            Wear(template, path, part);
        if (mPartLoadingReqs.Count == 0 && !isDressing)
            ShowDressed();
    }

    /// <summary>Takes something into the hand. A weapon that was changed or put away meanwhile comes too late.</summary>
    public virtual void OnWeaponLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param)
    {
        var isLate = param is WeaponInfo weapon && weapon.Raw != playerProperty?.EquipedWeapon?.Raw;
        if (isLate || template.Missing() || WeaponTR.Missing() || mWeaponEquip is null)
        {
            ResourceManager.Instance.Recycle(template);
            return;
        }

        Tools.LinkToParent(template, WeaponTR.Object);
        template.SetLayers(Object.Layer);
        template.GetOrAdd<WeaponClearance>().Owner = this;
        mWeaponEquip.OnWeaponLoaded(template, path, 0, param);
        if (param is WeaponInfo)
            OnWeaponChanged();
    }

    /// <summary>Dresses the character as its property says. Answers whether anything had to change.</summary>
    public virtual bool SnycAppearance()
    {
        if (playerProperty is not { } property || PlayerBody is not { } body)
            return false;

        body.SetHairColor(property.HairColor);
        body.SetBodyColor(property.BodyColor);
        var isChanged = false;
        foreach (var slot in clothes)
            isChanged |= SetLoadPart(body, slot, PathOf(property, slot));
        SyncBeard(body, property.BeardPath);
        isChanged |= SnycWeapon(property.EquipedWeapon);
        isChanged |= SnycBag(property);

        // A keepsake shows by its effect alone.
        mbSnycEquipEffects |= !isChanged;
        return isChanged;
    }

    /// <summary>Asks for everything that the character wears and holds.</summary>
    protected virtual void LoadClothes()
    {
        if (playerProperty is not { } property)
            return;

        LoadPart(property.ClothePath, NetEquipmentSlot.torso, 0);
        LoadPart(property.HeadPath, NetEquipmentSlot.head, 0);
        LoadPart(property.BeardPath, PlayerBodyEquipModel.Beard, 0);
        LoadPart(property.LegPath, NetEquipmentSlot.leg, 0);
        LoadPart(property.FeetPath, NetEquipmentSlot.feet, 0);
        if (property.EquipedWeapon is { } weapon)
            LoadWeapon(weapon);
        if (property.EquipedBagpack is { } bag)
            LoadPart(bag.GetModelPath(property.RoleType), NetEquipmentSlot.extraBag, 0);
        foreach (var id in (property as HeroProperty)?.Data?.iListEquipID ?? [])
        {
            if (LocalData.Instance.Equipment.TryGetValue(id, out var row))
                LoadPart(row.sEquipModelPath, row.iEquipPos, row.iEquipID);
        }
    }

    /// <summary>Runs when the character wears everything that could be loaded.</summary>
    protected virtual void OnCharacterFullyLoaded() => mbSnycEquipEffects = true;

    protected virtual void OnWeaponChanged()
    {
        if (!IsAlive)
            return;

        SkillMgr?.OnWeaponChanged();
        if (AnimController is BaseAnimController animation)
            animation.SetLayerMask(playerProperty?.EquipedWeapon is { Raw.iMask: > 0 } ? MaskedLayer : BattleLayer);
        linkTime = Time.Now + LinkDelay;
    }

    protected override BodyEquipModel CreateBodyEquipModel(SceneObject go, string modelPath, int itemId) =>
        MakeBody(go, modelPath, itemId, DrawObstacle);

    protected PlayerBodyEquipModel MakeBody(SceneObject go, string modelPath, int itemId, bool drawObstacle)
    {
        var body = new PlayerBodyEquipModel(go, modelPath, drawObstacle, 0, itemId, playerProperty?.RoleType ?? LocalData.RoleType_Boy);
        body.SetHairColor(playerProperty?.HairColor ?? Color.White);
        body.SetBodyColor(playerProperty?.BodyColor ?? Color.White);
        return body;
    }

    protected override void FixModelOffset(SceneObject go) => go.Transform.LocalPosition = new(0, playerProperty?.ModelYOffset ?? 0, 0);

    static string PathOf(PlayerProperty property, int slot) => slot switch
    {
        NetEquipmentSlot.head => property.HeadPath,
        NetEquipmentSlot.torso => property.ClothePath,
        NetEquipmentSlot.leg => property.LegPath,
        _ => property.FeetPath,
    };

    bool SetLoadPart(PlayerBodyEquipModel body, int slot, string path)
    {
        var isShown = path == body.GetPath(slot);
        if (isShown || path == "")
            CancelPart(slot);
        if (isShown)
            return false;

        if (path == "")
            body.RemoveSubItem(slot);
        else
            LoadPart(path, slot, 0);
        return true;
    }

    /// <summary>Without a hat the beard is a part of the hair.</summary>
    void SyncBeard(PlayerBodyEquipModel body, string path)
    {
        if (path != "" || body.Wears(PlayerBodyEquipModel.Beard))
            SetLoadPart(body, PlayerBodyEquipModel.Beard, path);
        else
            CancelPart(PlayerBodyEquipModel.Beard);
    }

    /// <summary>What is on its way to a place is no longer wanted there.</summary>
    void CancelPart(int slot)
    {
        if (mPartLoadingReqs.Remove(slot) && mPartLoadingReqs.Count == 0)
            ShowDressed();
    }

    bool SnycWeapon(WeaponInfo? weapon)
    {
        if (mWeaponEquip is null || weapon == mWeaponEquip.WeaponData)
            return false;

        if (weapon is not null)
        {
            LoadWeapon(weapon);
            return true;
        }

        mWeaponEquip.Disarm();
        OnWeaponChanged();
        return true;
    }

    bool SnycBag(PlayerProperty property)
    {
        if (property.EquipedBagpack is not { } bag)
        {
            CancelPart(NetEquipmentSlot.extraBag);
            mBagpack?.DestroySelf();
            mBagpack = null;
            return false;
        }

        var path = bag.GetModelPath(property.RoleType);
        if (mBagpack?.ResPath == path)
        {
            CancelPart(NetEquipmentSlot.extraBag);
            return false;
        }

        LoadPart(path, NetEquipmentSlot.extraBag, 0);
        return true;
    }

    void LoadWeapon(WeaponInfo weapon) =>
        ResourceManager.Instance.LoadInstance(new WeaponLoadReq(weapon.Raw.sWeaponModelPath, "", mnSceneSrl, weapon));

    void ShowDressed()
    {
        if (mbActiveView)
            Object.SetActive(true);
        mBodyEquip?.Show(mbShow);
        if (mbShow)
            AnimController?.OnEnable();
        OnCharacterFullyLoaded();
    }

    void Wear(SceneObject part, string path, BodyPartsLoadParam param)
    {
        mBodyEquip?.AttachSubModel(part, param.ReqSlot, path, param.ItemId);
        part.SetLayers(Object.Layer);
    }

    void PutOnBag(SceneObject part)
    {
        if (playerProperty is not { EquipedBagpack: { } bag } property)
        {
            ResourceManager.Instance.Recycle(part);
            return;
        }

        mBagpack?.DestroySelf();
        mBagpack = BagpackModel.Hang(part, this, bag, property.RoleType);
        if (mBagpack is null)
            ResourceManager.Instance.Recycle(part);
        else if (DrawObstacle)
            mBagpack.AttachObstacleMat(PathDef.CharacterObstacleMat);
    }

    /// <summary>Takes the pose of a new weapon.</summary>
    protected void LinkTo()
    {
        if (Time.Now < linkTime)
            return;

        linkTime = double.MaxValue;
        AnimController?.ResetState();
    }
}
