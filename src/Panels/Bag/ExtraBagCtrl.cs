using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>The slots of the player's extra bag: as many as his backpack gives.</summary>
public class ExtraBagCtrl(SceneObject root, SceneObject dragPanel) : SlotGrid<ExtraBagItemController>(
    root.Find("BagWidget/ExtraBagGrid")!,
    UIMsg.MsgCode.RefreshExtraBag, UIMsg.MsgCode.UseExtraBagItemTips, UIMsg.MsgCode.CheckSplitExtraBagItem)
{
    /// <summary>So far the middle of the cells that are lacking moves down with each row that the bag has, and aside with each cell.</summary>
    const float HalfCell = 33.6f;

    const int RowLength = 6;

    /// <summary>The hint is no wider than this, and has a margin on both sides; so much ground is free between two cells.</summary>
    const float HintWidth = 330, Margin = 8, Gap = 4;

    readonly Vector3? hintPlace = root.Find("BagWidget/NoBag")?.Transform.LocalPosition;
    (int Index, long Box) beside;

    protected static NetInventory? Bags => NetData.Instance.MainPlayerData?.Inventory;

    static int Usable => NetData.Instance.MainPlayerData?.GetExtraBagGridCount() ?? 0;

    /// <param name="openIndex">Beside what the bag is shown, such as <see cref="ItemController.MapBoxOpen"/>.</param>
    /// <param name="inMapSrl">The serial of that box or building.</param>
    public void OpenSelf(int openIndex, long inMapSrl)
    {
        beside = (openIndex, inMapSrl);
        RefreshLockState();
    }

    public override NetItem? GetItem(int index) => Bags?.GetExtraBagItemIdx(index);

    public void UpdateExtraBag() => Refresh();

    /// <summary>Opens as many cells as the backpack has that is worn now.</summary>
    public void RefreshLockState()
    {
        ExplainLack();
        Build(LocalData.Instance.Globals.ExtraBagMaxGridNum, Usable, (slot, cell, index) =>
            slot.InitItemCtrl(dragPanel, cell, beside.Index, index, beside.Box));
    }

    /// <summary>Tells the server the order of the items, if it doesn't know it.</summary>
    public void SendItemPosRequest()
    {
        if (Bags is { IsExtraBagDirty: true } bags)
            NetworkManager.Instance.MapProxy?.ProtoSequenceInventoryRequest(bags.CreateSequenceExtraBagRequest());
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg is { Code: UIMsg.MsgCode.OnWearEquip or UIMsg.MsgCode.OnUnWearEquip, Data: WornAt.ExtraBag })
            RefreshLockState();
        else if (msg.Code is UIMsg.MsgCode.RefreshPocket or UIMsg.MsgCode.RefreshExtraBag or UIMsg.MsgCode.RefreshBoxBag)
            ExplainLack();
    }

    /// <summary>Says how a player comes by a bag, or by a larger one, in the middle of the cells that he lacks.</summary>
    void ExplainLack()
    {
        if (root.Find("BagWidget/NoBag") is not { } hint || hintPlace is not { } place || NetData.Instance.MainPlayerData is not { } player)
            return;

        var way = WayToBagBeside() ?? (Usable > 0 ? LargerBag.WayFor(player, beside.Index == ItemController.CharacterEquipOpen) : WayToStored() ?? LocalData.Instance.GetString(WayToBag()));
        hint.SetActive(way is not null);
        hint.Find<Button>("").Clicked = ShowBlueprint;

        // In rows that are lacking whole or, without any, beside the cells of the last one.
        var rows = (Usable + RowLength - 1) / RowLength;
        var isInLast = rows * RowLength >= LocalData.Instance.Globals.ExtraBagMaxGridNum;
        var lacking = rows * RowLength - Usable;
        var width = isInLast ? MathF.Min(HintWidth, lacking * 2 * HalfCell - Gap) : HintWidth;
        hint.Find<Widget>("").Width = width;
        var label = hint.Find<Label>("Label");
        label.Width = width - 2 * Margin;
        label.Text = way ?? "";
        hint.Transform.LocalPosition =
            place + new Vector3(isInLast ? Usable % RowLength : 0, isInLast ? 1 - rows : -rows, 0) * HalfCell;
    }

    static void ShowBlueprint()
    {
        if (NetData.Instance.MainPlayerData is not { IsNarrateGuide: false } player || LargerBag.FindBlueprint(player) is not { } blueprint)
            return;

        Post(UIMsg.MsgCode.OnOpenDrawing);
        Post(UIMsg.MsgCode.FocusDrawing, blueprint.iDrawingID);
    }

    /// <summary>Nobody has to make what lies before him: his old bag, if he has come back for his things.</summary>
    string? WayToBagBeside()
    {
        NetInvenBox? box = beside.Index switch
        {
            ItemController.MapBoxOpen => NetData.Instance.FarmMapResource?.GetFarmInMapBox(beside.Box),
            ItemController.BuildBoxOpen => Buildings.Find<NetHomeBuildBox>(beside.Box)?.ItemBox,
            _ => null,
        };
        var most = box?.Items.OfType<NetBagpackItem>().Select(bag => bag.BagpackData.Raw.iAddGrid).DefaultIfEmpty().Max() ?? 0;
        return most > Usable ? LocalData.Instance.Format("txt_bag_beside", most) : null;
    }

    /// <summary>Nor what lies in his crates at home.</summary>
    static string? WayToStored() => Stores.Stacks.OfType<NetBagpackItem>().MaxBy(static bag => bag.BagpackData.Raw.iAddGrid) is { } stored
        ? LocalData.Instance.Format("txt_bag_none_stored", Stores.List([stored.csvData.iItemID]))
        : null;

    /// <summary>Nothing is made on the ferry, and nothing without a pocket for the reeds.</summary>
    static string WayToBag()
    {
        if (Bags?.Pocket.Items.Any(item => item is NetBagpackItem) == true)
            return "txt_bag_unworn";
        if (NetData.Instance.MainPlayerData is { IsNarrateGuide: true })
            return "txt_bag_none_aboard";

        return Bags?.Pocket.CanAddItem(KnownIds.ItemAll.Reeds) == false ? "txt_bag_none_full" : "txt_bag_none";
    }
}
