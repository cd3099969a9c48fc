using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A box in which the player stores things.</summary>
public class NetHomeBuildBox(long srl, CSVHomeBuildModel model, int cellId, int ori, int color) : NetHomeBuild(srl, model, cellId, ori)
{
    int namesake;

    public NetInvenBox ItemBox { get; } = new(SlotCount(model));

    /// <summary>0 for the model's own colour.</summary>
    public int BoxColor { get; private set; } = color;

    /// <summary>What the player has called it.</summary>
    public string BoxName { get; set; } = "";

    /// <summary>By which the player knows it, wherever it is named: what he has called it, or its kind and what it is mostly for.</summary>
    public string Name => BoxName != "" ? BoxName
        : FindNamesake() is not 0 and var item ? Tables.Format("txt_box_of", KindName, Tables.ItemName(item))
        : KindName;

    public bool IsEmpty => ItemBox.Empty;

    public bool IsFull => ItemBox.Full;

    public bool IsItemIndexDirty => ItemBox.IsDirty;

    public override bool Recyclable => IsEmpty && base.Recyclable;

    public void Init(List<ProtoInventoryItem> inventory) => ItemBox.InitItems(inventory);

    /// <summary>Takes what has changed.</summary>
    public void ResetInfo(List<ProtoInventoryItem> inventory) => ItemBox.UpdateItems(inventory);

    public void ClearItemBox() => ItemBox.Clear();

    public ProtoSequenceInventoryRequest CreateSequenceBuildBoxRequest(int _ = 0) => SequenceOf(ItemBox, BuildSrl);

    public void ReserveBoxLoc(int slot) => ItemBox.ResverEmptyLoc(slot);

    public T? GetBuildBoxItem<T>(long itemSrl) where T : NetItem => ItemBox.GetItem<T>(itemSrl);

    public NetItem? GetBuildBoxItemIdx(int slot) => ItemBox.GetItemByIdx(slot);

    public int GetUsableItemCount(int itemId) => ItemBox.GetUsableItemCount(itemId);

    public bool CheckBuildBoxStackIsFull() => ItemBox.CheckAllStackIsFull();

    public bool CheckHasSameItemInBag() => HasSameInBag(ItemBox);

    /// <summary>Whether the player carries more of something in a box.</summary>
    public static bool HasSameInBag(NetInvenBox box) => NetData.Instance.MainPlayerData?.Inventory is { } bags
        && box.Items.Any(item => bags.GetUsableItem(item.csvData.iItemID) is not null);

    /// <summary>What one goes out with stays with whoever fills a box: tools and weapons, food and dressings.</summary>
    public static bool IsOutfit(NetItem item) => item is NetWeaponItem or NetSupplyItem || StoryItems.OpensSomething(item.csvData.iItemID);

    public void SetBuildBoxColor(int color)
    {
        BoxColor = color;
        HomeSceneContainer.ReplaceBuildModelColor(this);
        Post(UIMsg.MsgCode.RefreshBoxColor, color);
    }

    public override void Resume(NetHomeBuild before)
    {
        base.Resume(before);
        namesake = (before as NetHomeBuildBox)?.namesake ?? 0;
    }

    public override void StartInteract()
    {
        if (!IsInOwnHome)
            return;

        PlayInteractiveSound();
        Post(UIMsg.MsgCode.OnOpenBuildBox, BuildSrl);
    }

    /// <summary>Tells the server the order of the slots in a building.</summary>
    internal static ProtoSequenceInventoryRequest SequenceOf(NetInvenBox box, long buildSrl)
    {
        var request = box.CreateSequenceRequest();
        request.inventoryType = (int)InventoryTypes.BuildBox;
        request.resId = buildSrl;
        return request;
    }

    static LocalData Tables => LocalData.Instance;

    /// <summary>Several of a kind are numbered as they were put up, since what lies in them changes, and may be the same.</summary>
    string KindName
    {
        get
        {
            var home = NetData.Instance.HomeData?.lBuilds.Contains(this) == true ? NetData.Instance.HomeData : NetData.Instance.MyHomeData;
            var alike = home?.lBuilds.FindAll(build => build.BuildID == BuildID) ?? [];
            return alike.Count < 2
                ? Tables.ItemName(BuildID)
                : Tables.Format("txt_box_number", Tables.ItemName(BuildID), alike.Count(build => build.BuildSrl <= BuildSrl));
        }
    }

    /// <summary>
    /// The item after which the box is called: what lay in it most, until there is far more of something else. 0 for an empty one.
    /// </summary>
    int FindNamesake()
    {
        const int Far = 3;
        var heaps = ItemBox.Items.GroupBy(static item => item.csvData.iItemID, static item => item.ItemCount)
            .ToDictionary(static heap => heap.Key, static heap => heap.Sum());
        if (heaps.Count == 0)
            return 0;

        var most = heaps.MaxBy(static heap => heap.Value);
        if (most.Value >= Far * heaps.GetValueOrDefault(namesake))
            namesake = most.Key;
        return namesake;
    }

    static int SlotCount(CSVHomeBuildModel model)
    {
        if (Numbers.TryInt(model.sFunctionParam, out var slots))
            return slots;

        if (model.sFunctionParam != "")
            MyLog.LogError($"家园箱子格子数解析失败 ： {model.iBuildID}");
        return LocalData.Instance.Globals.MonsterGridNum;
    }
}
