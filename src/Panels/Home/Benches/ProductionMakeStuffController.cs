/*
 * Builds the material slots of one bench, and a fuel slot with its flame only where the model
 * needs fuel, and redraws them from the bench's state. The constructor picks the layout and binds
 * the slots; afterwards the update methods read whatever object Bench holds at that moment.
 * ShowFire stores the burning time it has drawn, and OnUpdateBurning compares with that to skip
 * calls in which nothing has changed.
 */
using Engine;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The slots for a bench's materials, and for the fuel of one that burns some.</summary>
public sealed class ProductionMakeStuffController
{
    readonly ProductNeedItemController[] _NeedItemCtrlArray;
    readonly FuelItemController? _FuelItemCtrl;
    readonly SceneObject? _FuelTips;
    readonly Sprite? _FireFill;
    int _CurBurningTime;

    public ProductionMakeStuffController(SceneObject parent, NetHomeBuildProduction production, SceneObject dragPanel)
    {
        Bench = production;

        // There are layouts for one, two and four materials.
        var needsFuel = production.ModelData.iNeedFuel > 0;
        var cells = production.NeedItemCount switch { <= 1 => 1, 2 => 2, _ => 4 };
        // Fuel is the lowest bit and the cells lie above it: one, two and four cells give 2, 4 and
        // 8, or 3, 5 and 9 with fuel. Three materials take the layout for four, and InitNeedItem
        // hides the last cell.
        var sizeIndex = (needsFuel ? 1 : 0) + 2 * cells;
        var layout = UIUtiliy.Make(PathDef.BuildProduction.allPath[sizeIndex], parent);
        _NeedItemCtrlArray = new ProductNeedItemController[cells];
        InitNeedItem(layout, dragPanel, sizeIndex);

        // Without fuel the fuel fields stay null, which the later methods test for.
        if (!needsFuel)
            return;

        var grate = layout.Find("FuelItem")!;
        _FuelTips = grate.Find("Tips");
        _FireFill = layout.Find<Sprite>("FireEffect/FireForce");
        _FuelItemCtrl = ItemController.Make<FuelItemController>(grate);
        _FuelItemCtrl.InitItemCtrl(dragPanel, grate, sizeIndex);
        _FuelItemCtrl.BuildSrl = production.BuildSrl;
    }

    /// <summary>A new link brings a new object for the same bench.</summary>
    public NetHomeBuildProduction Bench { get; set; }

    public void InitFuelItem(NetItem? item)
    {
        _FuelItemCtrl?.Refresh(item);
        ShowFire();
    }

    /// <summary>Answers how many pieces the materials allow after the one in work.</summary>
    public int UpdateNeedItem()
    {
        var box = Bench.NeedItemBox;
        for (var i = 0; i < _NeedItemCtrlArray.Length; i++)
            _NeedItemCtrlArray[i].Refresh(box?.GetItemByIdx(i));
        if (box?.Items.Any(item => item.EquipLoc >= _NeedItemCtrlArray.Length) == true)
            MyLog.LogError("UpdateNeedItem 制作台需要的道具与格子数有出入，无法正确显示道具");
        if (Bench is not { Producting: true, CurRecipe: { } recipe } || box is not { Empty: false }
            || box.Items.Count != Bench.NeedItemCount)
            return 0;

        // The scarcest material decides: 7 of one that needs 2 and 5 of one that needs 1 give 3
        // pieces, so 2 after the one in work. An item that the recipe doesn't use counts as 0.
        var pieces = box.Items.Min(item => recipe.GetNeedItemCount(item.csvData.iItemID) is > 0 and var need ? item.ItemCount / need : 0);
        return Math.Max(0, pieces - 1);
    }

    /// <summary>Asks the server once when the fire has gone out.</summary>
    public void OnUpdateBurning()
    {
        if (_FireFill is null || Bench.CurBurningCD == _CurBurningTime)
            return;

        ShowFire();
        // ShowFire has just stored the 0, so the next call returns early and the request isn't
        // repeated.
        if (_CurBurningTime == 0 && !Bench.Producting)
            NetworkManager.Instance.MapProxy?.ProtoHomeMakingFucntionInfoRequest(new() { buildSrl = Bench.BuildSrl });
    }

    /// <summary>Takes the frame from all slots but the one with that item.</summary>
    public void UnClickItem(long itemSrl)
    {
        foreach (var slot in _NeedItemCtrlArray.Append<ItemController?>(_FuelItemCtrl).Where(slot => slot?.ItemSrl != itemSrl))
            slot?.UnClickItem();
    }

    void ShowFire()
    {
        _CurBurningTime = Bench.CurBurningCD;
        // A warm bench without work shows a full flame; otherwise the fill is the share of time
        // left, 30 of 120 giving 0.25. Max prevents a division by zero.
        _FireFill?.Fill = Bench is { Producting: false, IsWarm: true } ? 1 : (float)_CurBurningTime / Math.Max(1, Bench.MaxBurningCD);
        _FuelTips?.SetActive(
            (_CurBurningTime < 1 || Bench.IsShortOfFuel) && Bench is { FuelItem: not { ItemCount: > 0 }, NeedItemBox.Empty: false });
    }

    void InitNeedItem(SceneObject layout, SceneObject dragPanel, int sizeIndex)
    {
        for (var i = 0; i < _NeedItemCtrlArray.Length; i++)
        {
            var cell = layout.Find($"ProductionNeedItem{i + 1}")!;
            var slot = _NeedItemCtrlArray[i] = ItemController.Make<ProductNeedItemController>(cell);
            slot.InitItemCtrl(dragPanel, cell, i, sizeIndex);
            slot.BuildSrl = Bench.BuildSrl;
            cell.SetActive(i < Bench.NeedItemCount);
        }
    }
}
