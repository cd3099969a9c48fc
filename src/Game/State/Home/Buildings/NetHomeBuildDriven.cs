using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A vehicle that is parked at home, with its luggage.</summary>
public class NetHomeBuildDriven(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    /// <summary>Its unit while it stands on a field map.</summary>
    public int UnitSrl { get; set; }

    public MapCar ItemBox { get; } = new(srl, SlotCount(model));

    public bool IsEmpty => ItemBox.Empty;

    public bool IsItemIndexDirty => ItemBox.IsDirty;

    public void InitItemBox(List<ProtoInventoryItem> inventory) => ItemBox.InitItems(inventory);

    /// <summary>Takes what has changed in the luggage.</summary>
    public virtual void ResetInfo(List<ProtoInventoryItem> inventory) => ItemBox.UpdateItems(inventory);

    public virtual ProtoSequenceInventoryRequest? CreateSequenceBuildBoxRequest() => NetHomeBuildBox.SequenceOf(ItemBox, BuildSrl);

    public void ReserveBoxLoc(int slot) => ItemBox.ResverEmptyLoc(slot);

    public T? GetBuildBoxItem<T>(long itemSrl) where T : NetItem => ItemBox.GetItem<T>(itemSrl);

    public NetItem? GetBuildBoxItemIdx(int slot) => ItemBox.GetItemByIdx(slot);

    static int SlotCount(CSVHomeBuildModel model)
    {
        if (string.IsNullOrEmpty(model.sFunctionParam))
            return 0;

        var slots = 0;
        if (model.sFunctionParam.Split(';') is not [_, var text, ..])
            MyLog.LogError($"家园车辆参数解析失败 ： {model.iBuildID}");
        else if (!Numbers.TryInt(text, out slots))
            MyLog.LogError($"家园车辆参数类型转换失败 ： {model.iBuildID}");
        return slots;
    }
}
