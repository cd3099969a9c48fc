/*
 * Covers the hunting half of the view. MakeHuntingBag creates the slots once at opening,
 * UpdateHuntingBag refills them at each Refresh, and ShowHuntingTime is polled to rewrite the time
 * when it changes. The buttons only send requests; the slots change when a refreshed kennel comes
 * in.
 */
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

partial class FeedDogCtrl
{
    /// <summary>Lies on the cell that the hunt will fill, with the time that is left.</summary>
    readonly SceneObject _Unknown;
    readonly Label _HuntingTimeLabel;
    readonly List<DogProductItemController> _DogProductBag = [];
    int _DisplayerHuntLeftTime = NotShown;

    void MakeHuntingBag()
    {
        var grid = _SelfTran.Find<Grid>("Hunting/BagGrid");
        var count = DogHouse.ProductItemBox?.GetMaxCount() ?? 0;
        // Runs until the template has no further CellBox. With six cells and a maximum of four,
        // the first four get slots and the last two are hidden, so a slot's place in the list
        // equals its index in the kennel.
        for (var i = 0; grid.Object.Find($"CellBox_{i + 1}") is { } cell; i++)
        {
            cell.SetActive(i < count);
            if (i >= count)
                continue;

            _DogProductBag.Add(ItemController.Make<DogProductItemController>(cell));
            _DogProductBag[i].InitItemCtrl(_DragPanel, cell, DogHouse.BuildSrl, i);
        }
        grid.Reposition();
    }

    void UpdateHuntingBag()
    {
        for (var i = 0; i < _DogProductBag.Count; i++)
            _DogProductBag[i].Refresh(DogHouse.GetDogProductItemIdx(i));
        _SelfTran.Find<Label>("Hunting/HuntingBtn/Label").Text = DogHouse.IsHunting ? "txt_Dog_Hunting" : "txt_Dog_Hunting_Finish";
        _SelfTran.Find<Sprite>("Hunting/HuntingBtn").SetGrey(DogHouse.IsHunting);
        _SelfTran.Find<Sprite>("Hunting/BtnTakeAll").SetGrey(DogHouse.IsHuntingEmpty);
        // Searched after the slots were refilled, as IsEmpty has to reflect the present contents.
        // It is null when the dog is at home or no slot is empty, and the marker is then hidden.
        var next = DogHouse.IsHunting ? _DogProductBag.Find(slot => slot.IsEmpty) : null;
        _Unknown.SetActive(next is not null);
        if (next is not null)
            _Unknown.Transform.Position = next.Transform.Position;
    }

    void ShowHuntingTime()
    {
        if (DogHouse.IsHunting && _DisplayerHuntLeftTime != DogHouse.HuntingLeftTime)
        {
            _DisplayerHuntLeftTime = DogHouse.HuntingLeftTime;
            _HuntingTimeLabel.Text = Tools.FormatTime_CN(_DisplayerHuntLeftTime);
        }
    }

    void OnHuntingClick()
    {
        // Uses the hunger last shown. This test precedes the one for hunting, so a dog at 0 gets
        // the tip even while it is out.
        if (_DisplayHunger == 0)
            ShowTip("txt_doHouse_need_food");
        else if (!DogHouse.IsHunting)
            Server?.ProtoDogHuntingStartRequest(new() { buildSrl = DogHouse.BuildSrl });
    }

    void OnTakeAllClick()
    {
        if (DogHouse.IsHuntingEmpty)
            return;
        // Refuses only when both bags are full; room in either lets the request go.
        if (NetData.Instance.MainPlayerData?.Inventory is { Pocket.Full: true, ExtraBag.Full: true })
        {
            ShowTip("txt_bag_full");
            return;
        }

        StartWait();
        Server?.ProtoTakeAllMapResItemRequest(new() { resId = DogHouse.BuildSrl, scrInventoryType = (int)InventoryTypes.DogHouse });
    }
}
