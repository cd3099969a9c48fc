using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The slots of one container in the cells "CellBox_1", "CellBox_2" and so on of a grid. One of all slots on screen is chosen.
/// </summary>
/// <param name="grid">The object with the cells.</param>
/// <param name="refresh">The message that says that the container has changed.</param>
/// <param name="used">The one that names a stack of which something was used.</param>
/// <param name="split">The one that names a stack that was split.</param>
public abstract class SlotGrid<TSlot>(SceneObject grid, UIMsg.MsgCode refresh, UIMsg.MsgCode used, UIMsg.MsgCode split) : INUICtrlMsg
    where TSlot : ItemController, new()
{
    readonly List<TSlot> slots = [];

    public IReadOnlyList<TSlot> Slots => slots;

    public abstract NetItem? GetItem(int index);

    public virtual void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == refresh)
            Refresh();
        else if (msg.Code == used)
            ChooseAgain(Find(msg), 1);
        else if (msg.Code == split && Find(msg) is { } rest)
            ChooseAgain(rest, 2);
        else if (msg.Code is UIMsg.MsgCode.OnItemClickEffect or UIMsg.MsgCode.OnInventoryBtnReset)
            Deselect(slots, msg);
    }

    public void OnUpdate()
    {
    }

    /// <summary>Takes the frame from all slots but the one that a message names.</summary>
    internal static void Deselect(IEnumerable<TSlot> slots, UIMsg msg)
    {
        foreach (var slot in slots.Where(slot => slot.ItemSrl != (msg.Data as UIItemClickData)?.ItemSrl))
            slot.UnClickItem();
    }

    /// <summary>Lets the buttons act on what is left of a stack, or on nothing when it is too little.</summary>
    internal static void ChooseAgain(TSlot? slot, int least)
    {
        if (slot?.ItemCount >= least)
            slot.OnItemClick();
        else
            Post(UIMsg.MsgCode.OnInventoryBtnReset);
    }

    /// <summary>Puts new slots into the first cells and shows the others locked.</summary>
    /// <param name="cells">How many cells the grid has.</param>
    /// <param name="usable">How many the container has.</param>
    /// <param name="setUp">Prepares a slot for its cell and number.</param>
    protected void Build(int cells, int usable, Action<TSlot, SceneObject, int> setUp)
    {
        foreach (var slot in slots)
            slot.Object.DestroyNow();
        slots.Clear();
        for (var i = 0; i < cells; i++)
        {
            if (grid.Find($"CellBox_{i + 1}") is not { } cell)
            {
                Log.Error($"{grid.Name} has {i} cells in place of {cells}");
                break;
            }

            cell.GetOrAdd<Sprite>().Image = i < usable ? PathDef.TexGroup.bagUnLockBg : PathDef.TexGroup.bagLockBg;
            if (i >= usable)
                continue;

            slots.Add(ItemController.Make<TSlot>(cell));
            slots[i].Grid = grid;
            setUp(slots[i], cell, i);
        }

        Refresh();
    }

    /// <summary>The guide finds an item by the name of its slot.</summary>
    protected virtual void Refresh()
    {
        for (var i = 0; i < slots.Count; i++)
        {
            var slot = slots[i];
            slot.Refresh(GetItem(i));
            slot.Object.Name = slot.IsEmpty ? "goodsItem" : slot.ItemId.ToString(CultureInfo.InvariantCulture);
        }
    }

    TSlot? Find(UIMsg msg) => slots.Find(slot => slot.ItemSrl == (long)msg.Data!);
}
