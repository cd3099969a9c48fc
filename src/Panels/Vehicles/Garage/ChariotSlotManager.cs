using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows the slots of a vehicle in the layout of its kind, and no other layout.</summary>
public sealed class ChariotSlotManager : UIComponent
{
    const string LayoutPath = "UI/Chariot/ChariotSlotType";
    const int Layouts = 5;

    [UIWidget] readonly SceneObject go_root = null!;

    readonly Dictionary<int, (SceneObject Layout, List<ChariotSlot> Slots)> mSlotsDic = [];

    public void RefreshSlots(ChariotProperty vehicle)
    {
        var kind = vehicle.Data;
        if (!mSlotsDic.ContainsKey(kind.iID))
            InitSlotsType(kind.iID);
        foreach (var (id, (layout, slots)) in mSlotsDic)
        {
            layout.SetActive(id == kind.iID);
            for (var number = 1; id == kind.iID && number <= slots.Count; number++)
                slots[number - 1].RefreshData(vehicle.PartsLst.Find(part => part.position == number), number, kind.GetSolt(number));
        }
    }

    protected override void OnInit()
    {
    }

    void InitSlotsType(int id)
    {
        if (id > Layouts)
            MyLog.LogError("路径或预制体数量 与 配置表数量不对应");
        else if (UIUtiliy.Open($"{LayoutPath}{id}", go_root) is { } layout)
            mSlotsDic[id] = (layout, [.. layout.Children.Select(slot => CreateUI1<ChariotSlot>(slot))]);
    }
}
