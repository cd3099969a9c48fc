using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Makes two stacks of the chosen one.</summary>
public sealed class InventoryBtnSplit : SelectionButton
{
    readonly Sprite _BtnBg;

    public InventoryBtnSplit(SceneObject root)
    {
        _BtnBg = root.Find<Sprite>("BagWidget/BtnSplit");
        _BtnBg.Object.GetOrAdd<Button>().Clicked = OnBtnClick;
        ResetBtnState();
    }

    protected override bool CheckBtnState(Selection chosen)
    {
        _BtnBg.SetGrey(false);
        return chosen.Item.ItemCount >= 2 && (InventoryTypes)chosen.Container is not (InventoryTypes.HeroItem or InventoryTypes.CharacterEquip)
            && NetData.Instance.FarmMapResource?.GetFarmInMapBox(chosen.Click.InMapSrl) is not NpcExchangeProperty { IsUnlocked: false };
    }

    protected override void ShowGrey() => _BtnBg.SetGrey(true);

    static bool LacksRoom(Selection chosen) => chosen.IsInBags || chosen.Container == (int)InventoryTypes.EquipSupplyBag
        ? Player?.Inventory is { Pocket.Full: true, ExtraBag.Full: true }
        : chosen.Kind == InventoryTypes.BuildBox && Buildings.Find<NetHomeBuildBox>(chosen.Click.InMapSrl) is { ItemBox.Full: true };

    void OnBtnClick()
    {
        if (Chosen is not { } chosen)
            return;

        if (LacksRoom(chosen))
            ShowTip("空间不足");
        else
            Server?.ProtoTakeDownItemRequest(
                new() { itemSrl = chosen.Item.ItemSrl, inventoryType = chosen.Container, resId = chosen.Click.InMapSrl });
    }
}
