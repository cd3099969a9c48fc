using CSV;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A piece of clothing or armour.</summary>
public sealed class NetEquipment : NetItem, ISlotItem
{
    /// <summary>
    /// The part of its life that may be left when the server says that it is gone: the server counts hits that nobody here has seen.
    /// </summary>
    const float Uncounted = 0.05f;

    static readonly CSVEquipment noEquipment = new();

    public NetEquipment(ProtoInventoryItem data) : base(data)
    {
        EquipData = Find(data.itemId);
        if (data.equipAttr is { } state)
            CurDurability = state.durabilityCurrent / Durability.Hundredths;
        else
            MyLog.LogError("从服务器获得的装备没有耐久的，强制为1");
    }

    public NetEquipment(int itemId, int itemLocationPos) : base(itemId, itemLocationPos) => EquipData = Find(itemId);

    public CSVEquipment EquipData { get; }

    public float CurDurability { get; private set; } = 1;

    public float MaxDurability => EquipData.iDurability;

    public bool IsWornOut => MaxDurability > 0 && CurDurability <= MathF.Max(EquipData.fDefenseTimesPerDurability, Uncounted * MaxDurability);

    public int ItemID => EquipData.iEquipID;

    public int EquipPos => EquipData.iEquipPos;

    public float Defense => EquipData.iArmor;

    public float AddMaxHP => EquipData.iHP;

    public float MoveSpeed => EquipData.fMoveSpeed;

    public string ModelPath(int roleType) => EquipData.sEquipModelPath;

    /// <summary>Wears the piece down by one hit.</summary>
    public void ConsumeDurability() => CurDurability = MathF.Max(0, CurDurability - EquipData.fDefenseTimesPerDurability);

    static CSVEquipment Find(int itemId)
    {
        if (LocalData.Instance.Equipment.TryGetValue(itemId, out var row))
            return row;

        MyLog.LogError($"invalid net equipment id={itemId}");
        return noEquipment;
    }
}
