using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// A slot: shows one item, and lets it be chosen, dragged and sent away with a double click. It is disabled while there is nothing to drag.
/// What a drop does stands in <see cref="DropRules"/>.
/// </summary>
public abstract partial class ItemController : DragItem
{
    /// <summary>A drop counts only on an object with this tag.</summary>
    public const string ItemTag = "characterItem";

    // Beside what the player's bags are shown.
    public const int CharacterEquipOpen = 0;
    public const int MapBoxOpen = 1;
    public const int BuildBoxOpen = 2;
    public const int BuildProductOpen = 3;
    public const int BuildCarOpen = 4;
    public const int HeroItemOpen = 5;
    public const int ChariotBagOpen = 6;

    // What may be pressed without closing the tooltip.
    public const string ItemTips_Drawing = "StuffItem";
    public const string ItemTips_SelectRole = "unlockRoleItem";
    public const string ItemTips_Brain = "BrainBar";
    public const string ItemTips_Hunger = "HungerBar";
    public const string ItemTips_Thirsty = "ThirstyBar";
    public const string ItemTips_Weak = "WeakBg";
    public const string ItemTips_RobProtecting = "RobProetctingBg";
    public const string ItemTips_DiaryReward = "DiaryRewardIcon";
    public const string ItemTips_Hero_Skill = "HeroSkillIcon(Clone)";
    public const string ItemTips_Hero_Describe = "des";

    const int NotWorn = -1;

    SceneObject _DragPanel = null!;
    SceneObject _ParentTrans = null!;
    Label _ItemName = null!;
    Sprite _ItemBorder = null!;
    Sprite glow = null!;
    SceneObject _ItemDurabilityBar = null!;
    Sprite _ItemDurabilityBg = null!;
    Sprite _ItemDurability = null!;

    /// <summary>What the player wears is better, or worse; null for a slot that doesn't tell.</summary>
    SceneObject? worse, better;
    int shownCount;
    bool isDragged;

    /// <summary>Null when the slot is empty or shows only the picture of an item.</summary>
    public NetItem? ItemData { get; private set; }

    public int ItemId { get; private set; }

    /// <summary>0 when there is no <see cref="ItemData"/>.</summary>
    public long ItemSrl { get; private set; }

    public int ItemType { get; private set; }

    /// <summary>The number of the cell in its container, from 0.</summary>
    public int ItemIndex { get; protected set; }

    /// <summary>Where the slot's item is worn; 0 for a slot that isn't on the body.</summary>
    public int ItemEquipPos { get; protected set; }

    public int ItemCount => ItemData?.ItemCount ?? 0;

    public bool IsEmpty => ItemSrl < 1;

    public bool IsSelected => _ItemBorder.Object.ActiveSelf;

    public virtual bool IsFull => ItemData is { } item && item.ItemCount >= item.csvData.iMaxCount;

    protected Sprite _ItemIcon { get; private set; } = null!;

    protected Label _ItemNumber { get; private set; } = null!;

    /// <summary>The object with the slots among which the player looks about; null for a slot that stands alone.</summary>
    internal SceneObject? Grid { get; set; }

    /// <summary>A finger opens the tooltip by a long press; otherwise by a click. The mouse only has to point.</summary>
    protected bool _UseItemTips { get; set; } = true;

    /// <summary>The panel in which the slot lies, with whatever is shown beside it.</summary>
    private protected SceneObject Panel => _DragPanel.Parent!;

    /// <summary>Whether a click chooses the slot.</summary>
    protected virtual bool IsSelectable => true;

    protected virtual bool ShowsName => true;

    /// <summary>The sign over what is to be thrown away or given with others; null for none.</summary>
    public string? Mark
    {
        get;
        set
        {
            field = value;
            Object.Find("Marked")?.SetActive(value is not null);
            if (value is not null)
                Object.Find<Sprite>("Marked/Sign").Image = value;
        }
    }

    /// <summary>What tells the panel of a click, besides the message that every slot sends.</summary>
    protected virtual UIMsg.MsgCode? ClickCode => null;

    /// <summary>The box or building that a click names.</summary>
    protected virtual long ClickedBox => Place.Box;

    /// <summary>A new slot in the middle of a cell. It wants its <c>InitItemCtrl</c> next.</summary>
    public static T Make<T>(SceneObject cell, string template = PathDef.CharacterBag.GoodsItem)
        where T : ItemController, new()
    {
        var slot = UIUtiliy.Make(template, cell);
        Tools.LinkToParent(slot, cell);
        return slot.Add<T>();
    }

    /// <param name="dragPanel">What the slot lies in while it is dragged.</param>
    /// <param name="parentGo">Its cell.</param>
    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo)
    {
        _DragPanel = dragPanel;
        _ParentTrans = parentGo;
        _ItemName = Object.Find<Label>("ItemName");
        _ItemIcon = Object.Find<Sprite>("ItemIcon");
        _ItemBorder = Object.Find<Sprite>("Border");
        glow = Object.Find<Sprite>("Glow");
        _ItemNumber = Object.Find<Label>("ItemNumber");
        _ItemDurabilityBar = Object.Find("DurabilityBar")!;
        _ItemDurabilityBg = _ItemDurabilityBar.Find<Sprite>("bg");
        _ItemDurability = _ItemDurabilityBar.Find<Sprite>("DForce");
        worse = Object.Find("Worse");
        better = Object.Find("Better");

        var button = Object.GetOrAdd<Button>();
        button.Clicked = OnBtnClick;
        button.DoubleClicked = OnBtnDoubleClick;
        button.RightClicked = OnBtnRightClick;
        button.LongPressed = OnLongPressed;
        button.Hovered = OnHovered;
        button.Rested = OnRested;
        button.Pressed = _ => Tooltip.HideCurrent();
        Enabled = false;
    }

    public virtual void InitItem(NetItem? data)
    {
        if (data is not { ItemCount: > 0 })
        {
            Empty();
            DefaultItemIcon();
            return;
        }

        if (data.ItemSrl != ItemSrl)
            Empty();
        UnClickItem();
        var row = data.csvData;
        ItemData = data;
        ItemId = row.iItemID;
        ItemSrl = data.ItemSrl;
        ItemType = row.iItemType;
        shownCount = data.ItemCount;
        _ItemIcon.Image = row.sIconPath;
        _ItemIcon.Alpha = 1;
        _ItemNumber.Text = ItemCell.CountText(data.ItemCount);
        _ItemName.Text = row.sItemName;
        ShowDurability();
        Enabled = true;
    }

    /// <summary>Follows the container. A stack that is still there stays chosen.</summary>
    public void Refresh(NetItem? data)
    {
        if (data == ItemData && shownCount == (data?.ItemCount ?? 0))
        {
            ShowDurability();
            return;
        }

        var stays = IsSelected && data?.ItemSrl == ItemSrl;
        InitItem(data);
        if (stays && !IsEmpty)
            ClickEffect();
    }

    public virtual void DefaultItemIcon() => _ItemIcon.Image = "";

    /// <summary>While the mouse is there, the note beside the cell has the name for its headline. No note lies across the name either.</summary>
    public void DisplayItemName() => _ItemName.Object.SetActive(ShowsName && !isPointedAt && !Tooltip.IsShown);

    public void ChangeDurablilityColor(float percent)
    {
        _ItemDurability.Color =
            percent <= LocalData.EquipDurableDamage_Warning ? LocalData.EquipDurabilityRed : LocalData.EquipDurabilityOrange;
        _ItemDurability.Fill = percent;
    }

    public void SendClickMsg()
    {
        if (!IsSelectable)
            return;

        ClickEffect();
        var click = new UIItemClickData(ItemSrl, Transform.Position, ItemEquipPos > 0 ? ItemEquipPos : NotWorn, ClickedBox);
        if (ClickCode is { } code)
            Post(code, click);
        Post(UIMsg.MsgCode.OnItemClickEffect, click);
    }

    public void UnClickItem()
    {
        _ItemBorder.Object.SetActive(false);
        _ItemName.Object.SetActive(false);
    }

    /// <summary>Chooses the slot as a click would.</summary>
    public void OnItemClick() => OnBtnClick();

    public virtual void DoubleClickEquipItem()
    {
    }

    public void DropRelease(ItemController surfaceItemCtrl) => DropRules.Apply(this, surfaceItemCtrl);

    /// <summary>Shows the picture of an item that nobody owns. Such a slot takes drops and tells about its item.</summary>
    protected void ShowPicture(int itemId, string missing)
    {
        Empty();
        ItemId = itemId;
        if (LocalData.Instance.ItemAll.TryGetValue(itemId, out var row))
            _ItemIcon.Image = row.sIconPath;
        else
            MyLog.LogError($"{missing}{itemId}");
    }

    /// <summary>Shows a kind of item, which can be dragged although there is none of it.</summary>
    protected void ShowKind(CSV.CSVItemAll row)
    {
        ShowPicture(row.iItemID, "");
        ItemType = row.iItemType;
        _ItemName.Text = row.sItemName;
        Enabled = true;
    }

    protected void ForgetItem() => ItemId = 0;

    /// <summary>Fits the slot to a cell of another size.</summary>
    protected void ChangeSize(float border, float touch, float? bar = null, float barY = 0)
    {
        _ItemBorder.Size = new Vector2(border);
        glow.Size = new Vector2(touch - 4);
        _ItemIcon.Size = new Vector2(MathF.Round(touch * 0.8f));
        _ItemNumber.Transform.LocalPosition = new Vector3((touch - _ItemNumber.Width) / 2 - 7, 5 - touch / 2, 0);
        Object.GetOrAdd<Sprite>().Size = new Vector2(touch);
        if (bar is not { } width)
            return;

        _ItemDurabilityBg.Size = new Vector2(width, 6);
        _ItemDurability.Size = new Vector2(width - 2, 4);
        _ItemDurabilityBar.Transform.LocalPosition = new Vector3(0, barY, 0);
    }

    /// <summary>Also ends a drag: the item under the pointer is gone, and so is what was told about it.</summary>
    void Empty()
    {
        if (glow.Object.ActiveSelf)
            Tooltip.HideCurrent();
        glow.Object.SetActive(false);
        Enabled = false;
        UnClickItem();
        ItemData = null;
        ItemId = 0;
        ItemSrl = 0;
        ItemType = 0;
        shownCount = 0;
        _ItemNumber.Text = "";
        _ItemName.Text = "";
        _ItemDurabilityBar.SetActive(false);
        worse?.SetActive(false);
        better?.SetActive(false);
        Mark = null;
    }

    void ShowDurability()
    {
        // A medal never wears out.
        var worn = ItemData is NetEquipment { MaxDurability: > 0 } or NetWeaponItem ? (ISlotItem)ItemData : null;
        _ItemDurabilityBar.SetActive(worn is not null && !isDragged);
        if (worn is not null)
            ChangeDurablilityColor(worn.CurDurability / worn.MaxDurability);
        worse?.SetActive(!isDragged && NetData.Instance.MainPlayerData?.WearsBetter(ItemData) == true);
        better?.SetActive(!isDragged && NetData.Instance.MainPlayerData?.IsBetter(ItemData) == true);
    }

    void ClickEffect()
    {
        _ItemBorder.Object.SetActive(true);
        DisplayItemName();
    }
}
