using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>The kinds of parts, and of the slots that take them.</summary>
public enum EPartType
{
    None,
    SmallEngine,
    MediumEngine,
    BigEngine,
    Wheel,
    Armour,
    SideArmour,
    SmallWeapon,
    MediumWeapon,
    BigWeapon,
    Box,
    FunctionPart,
    Ram,
}

/// <summary>Ties the model of a part that is being loaded to its slot.</summary>
public sealed record PartsLoadParam(int ReqSlot, int PartId);

/// <summary>Marks where a wheel's model goes.</summary>
[Element("WheelPoint")]
public sealed class WheelPoint : Component;

/// <summary>A vehicle's body, which loads the models of its parts. The last one asked for a slot is mounted.</summary>
public abstract class FittedChariot : CharacterCombat, IEquippedUnit
{
    readonly Dictionary<int, PartsLoadParam> mPartLoadingReqs = [];

    public ChariotProperty Property { get; private set; } = new();

    /// <summary>What the slots hang under, each named by its number.</summary>
    public SceneObject? SlotRoot => mGo is { IsDestroyed: false, ChildCount: > 0 } ? mGo[0] : null;

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        Property = (ChariotProperty)p;
        Property.LinkUnit(mnSceneSrl);
    }

    /// <summary>A vehicle is there however far the player is.</summary>
    public override void OnInOutActiveView(bool bInView)
    {
    }

    /// <summary>The body goes back to its pool bare.</summary>
    public override void DestroySelf()
    {
        foreach (var slot in Property.Data.mSoltDic.Keys)
            UnLoadPart(slot);
        base.DestroySelf();
    }

    /// <summary>A locked or empty slot shows nothing.</summary>
    public void LoadPart(ProtoHomeCarPart record)
    {
        if (record is { isLock: true, itemId: not 0 })
            LoadPart(record.position, record.itemId);
        else
            UnLoadPart(record.position);
    }

    public void LoadPart(int position, int partId)
    {
        var slot = SlotRow(position);
        if (slot is null)
            MyLog.Log($"战车配件加载失败 {partId}");
        if (slot is not { iIsSlotSwitch: 1 })
            return;
        if (!LocalData.Instance.CarParts.TryGetValue(partId, out var row))
        {
            MyLog.LogError($"找不到汽车配件  -{partId}");
            return;
        }

        var param = mPartLoadingReqs[position] = new PartsLoadParam(position, partId);
        ResourceManager.Instance.LoadInstance(new ChangeEquipLoadReq(row.sAccModelPath, mnSceneSrl, param));
    }

    public virtual void UnLoadPart(int slot) => mPartLoadingReqs.Remove(slot);

    public void OnChangeEquipLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param)
    {
        if (param is not PartsLoadParam part || mPartLoadingReqs.GetValueOrDefault(part.ReqSlot) != part)
        {
            ResourceManager.Instance.Recycle(template);
            return;
        }

        mPartLoadingReqs.Remove(part.ReqSlot);
        if (template is null)
            return;

        UnLoadPart(part.ReqSlot);
        BindBone(part, template);
    }

    /// <summary>Mounts a part's model on its empty slot.</summary>
    protected abstract void BindBone(PartsLoadParam param, SceneObject model);

    CSVCarSolt? SlotRow(int position) => LocalData.Instance.CarSolts.GetValueOrDefault(Property.Data.GetSolt(position));
}
