using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The slots for what somebody asks for, and once he has it, those of his goods.</summary>
public sealed class OldManBagCtrl(SceneObject root, SceneObject dragPanel, long inMapSrl) : INUICtrlMsg
{
    readonly SceneObject _ExchangeBoxGrid = root.Find("Grid1")!;
    readonly SceneObject _OutputBoxGrid = root.Find("Grid")!;
    readonly List<MapBoxItemController> _BoxBag = [];
    readonly List<(int Id, int Count)> _lUnlockItems = [];

    public NpcExchangeProperty? Trader => Map?.GetFarmInMapBox(inMapSrl) as NpcExchangeProperty;

    public bool Unlockable => !Lacking.Any();

    /// <summary>What he asks for, or has got.</summary>
    public IEnumerable<(int Id, int Count)> Price => _lUnlockItems;

    /// <summary>What he still asks for, and the player doesn't have on him.</summary>
    public IEnumerable<(int Id, int Count)> Lacking =>
        from need in _lUnlockItems
        let rest = need.Count - (Trader?.GetItemById(need.Id).Sum(item => item.ItemCount) ?? 0) - CountAtHand(need.Id)
        where rest > 0
        select (need.Id, rest);

    static NetFarmMapResource? Map => NetData.Instance.FarmMapResource;

    public void ResetContent()
    {
        if (Trader is not { CollectData: { } row } trader)
            return;

        InnerParseItem(row.sNPCExchangeNeeds);
        _ExchangeBoxGrid.SetActive(!trader.IsUnlocked);
        _OutputBoxGrid.SetActive(trader.IsUnlocked);
        ResetBox(trader, trader.IsUnlocked ? _OutputBoxGrid : _ExchangeBoxGrid);
    }

    /// <summary>Tells the server the order of the items, if it doesn't know it.</summary>
    public void SendItemPosRequest()
    {
        if (Map?.IsItemIndexDirty(inMapSrl) == true && Map.CreateSequenceMapBoxRequest(inMapSrl) is { } request)
            NetworkManager.Instance.MapProxy?.ProtoSequenceInventoryRequest(request);
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.OnItemClickEffect:
                SlotGrid<MapBoxItemController>.Deselect(_BoxBag, msg);
                break;
            case UIMsg.MsgCode.RefreshBoxBag:
                UpdateBoxBag();
                break;
            case UIMsg.MsgCode.UseMapBoxItemTips:
                SlotGrid<MapBoxItemController>.ChooseAgain(SlotOf(msg), 1);
                break;
            case UIMsg.MsgCode.CheckSplitMapBoxItem when SlotOf(msg) is { } rest:
                SlotGrid<MapBoxItemController>.ChooseAgain(rest, 2);
                break;
        }
    }

    public void OnUpdate()
    {
    }

    static int CountAtHand(int itemId) => NetData.Instance.MainPlayerData?.CountAtHand(itemId) ?? 0;

    MapBoxItemController? SlotOf(UIMsg msg) => _BoxBag.Find(slot => slot.ItemSrl == (long)msg.Data!);

    void InnerParseItem(string itemStr)
    {
        _lUnlockItems.Clear();
        _lUnlockItems.AddRange(ClanBuildings.ParseItems(itemStr).Select(item => (item.itemId, item.itemCount)));
    }

    /// <summary>While he asks, there is a slot for each wish and no other: an empty one could never be filled.</summary>
    void ResetBox(NpcExchangeProperty box, SceneObject grid)
    {
        _BoxBag.ForEach(slot => slot.Object.DestroyNow());
        _BoxBag.Clear();
        var count = box.IsUnlocked ? box.GetMaxCount() : Math.Min(box.GetMaxCount(), _lUnlockItems.Count);
        for (var i = 0; grid.Find($"NPCtaskItem{i + 1}") is { } cell; i++)
        {
            cell.SetActive(i < count);
            if (i >= count)
                continue;

            var slot = box.IsUnlocked
                ? ItemController.Make<MapBoxItemController>(cell, PathDef.CharacterBag.BigGoodItem)
                : ItemController.Make<UnlockableItemController>(cell, PathDef.CharacterBag.BigGoodItem);
            slot.InitItemCtrl(dragPanel, cell, i);
            slot.InMapSrl = inMapSrl;
            _BoxBag.Add(slot);
        }

        grid.Get<Grid>()?.Reposition();
        UpdateBoxBag();
    }

    /// <summary>
    /// What has been given is shown in the slot that asks for it, wherever it lies in the box, and what he would take from the player's bags
    /// counts.
    /// </summary>
    void UpdateBoxBag()
    {
        for (var i = 0; i < _BoxBag.Count && Trader is { } box; i++)
        {
            if (_BoxBag[i] is not UnlockableItemController wish)
            {
                _BoxBag[i].Refresh(box.GetItemByIdx(i));
                continue;
            }

            var (id, count) = _lUnlockItems[i];
            if (box.GetItemById(id) is [var given, ..])
                wish.InitItem(given, count, CountAtHand(id));
            else
                wish.InitItem(LocalData.Instance.ItemAll.GetValueOrDefault(id), count, CountAtHand(id));
        }
    }
}
