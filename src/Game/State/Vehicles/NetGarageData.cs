using CSV;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The garage and the vehicles in it.</summary>
public sealed partial class NetGarageData(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    readonly List<int> mUnlockCar = [];

    /// <summary>The places that are bought and empty.</summary>
    readonly List<int> mUnlockPos = [];

    readonly Dictionary<int, ChariotProperty?> mChariotDicWithPos = [];
    readonly Dictionary<int, ChariotProperty> mChariotDicWithId = [];

    /// <summary>The player's own garage, wherever he is: his vehicle goes with him.</summary>
    public static NetGarageData? Own => NetData.Instance.MyHomeData?.GetBuilding<NetGarageData>();

    /// <summary>The kind of the vehicle in use; 0 for none.</summary>
    public int CurCarId { get; private set; }

    /// <summary>The vehicle in use.</summary>
    public ChariotProperty? Current => mChariotDicWithId.GetValueOrDefault(CurCarId);

    /// <summary>Takes the whole garage.</summary>
    /// <param name="info">The server's record.</param>
    /// <param name="isOwn">Its vehicle in use is the one that the player drives.</param>
    public void Refresh(ProtoHomeGarageFunction? info, bool isOwn)
    {
        if (info is null)
            return;

        mUnlockCar.Clear();
        mUnlockPos.Clear();
        CurCarId = info.defaultCarId;
        mUnlockCar.AddRange(info.unlockIds);
        info.cars.ForEach(Park);
        if (isOwn)
            NetData.Instance.MainPlayerData?.RefreshMyCar(Current?.ProtoData);
    }

    /// <summary>Takes what a guest sees of it. Answers false when that is what he has seen already.</summary>
    public bool Follow(ProtoHomeGarageFunction seen)
    {
        if (seen.defaultCarId == CurCarId && PartsOf(seen.cars.FirstOrDefault()?.car).SequenceEqual(PartsOf(Current?.ProtoData)))
            return false;

        Refresh(seen, isOwn: false);
        return true;

        static IEnumerable<int> PartsOf(ProtoHomeCar? car) => car?.parts.Select(static part => part.itemId) ?? [];
    }

    public override void StartInteract()
    {
        if (IsInOwnHome)
            Post(UIMsg.MsgCode.OnOpenChariotPanel);
    }

    public List<int> GetUnlockButUnbuildChariot() => mUnlockCar.FindAll(id => !mChariotDicWithId.ContainsKey(id));

    public IReadOnlyList<int> GetUnlockChariotPos() => mUnlockPos;

    public IReadOnlyDictionary<int, ChariotProperty> GetAllChariotWithId() => mChariotDicWithId;

    /// <summary>All places that are bought, the empty ones with null.</summary>
    public IReadOnlyDictionary<int, ChariotProperty?> GetAllChariotWithPos() => mChariotDicWithPos;

    public ChariotProperty? GetWithPos(int position) => mChariotDicWithPos.GetValueOrDefault(position);

    /// <summary>A new vehicle of each kind that isn't built.</summary>
    public List<ChariotProperty> GetUnbuildChariot() =>
        [.. LocalData.Instance.CarInfos.Keys.Where(id => !mChariotDicWithId.ContainsKey(id)).Select(Unbuilt)];

    /// <summary>A vehicle of every kind, built or not.</summary>
    public Dictionary<int, ChariotProperty> GetAllFakeChariot() =>
        mChariotDicWithId.Values.Concat(GetUnbuildChariot()).ToDictionary(vehicle => vehicle.Data.iID);

    /// <summary>The parts of a kind that the player carries.</summary>
    public static List<NetItem> GetPartByType(int slotType) =>
        NetData.Instance.MainPlayerData?.Inventory?.GetItemOnPlayerByType((int)ItemTypes.ChariotPart)
            .FindAll(item => IsPart(item, slotType)) ?? [];

    /// <summary>The parts of a kind in the player's bags, in the boxes of his home and in the luggage of his vehicle.</summary>
    public static List<ChatiotPartItemData> GetPartByType1(int slotType)
    {
        var bags = NetData.Instance.MainPlayerData?.Inventory;
        var boxes = NetData.Instance.MyHomeData?.lBuilds.OfType<NetHomeBuildBox>() ?? [];
        return
        [
            .. ParsePartData(slotType, bags?.Pocket.Items, InventoryTypes.CharacterPocket, 0),
            .. ParsePartData(slotType, bags?.ExtraBag.Items, InventoryTypes.CharacterExtraBag, 0),
            .. boxes.SelectMany(box => ParsePartData(slotType, box.ItemBox.Items, InventoryTypes.BuildBox, box.BuildSrl)),
            .. ParsePartData(slotType, Own?.GetCurChariotBag()?.Items, InventoryTypes.ChariotBag, 0),
        ];
    }

    public static List<ChatiotPartItemData> ParsePartData(int slotType, IEnumerable<NetItem>? items, InventoryTypes kind, long srcSrl) =>
        [.. (items ?? []).Where(item => IsPart(item, slotType)).Select(item => new ChatiotPartItemData(item, kind, srcSrl))];

    /// <summary>Null without a vehicle in use.</summary>
    public NetInvenBox? GetCurChariotBag() => Current?.ItemBox;

    public NetItem? GetChariotItemIdx(int slot) => GetCurChariotBag()?.GetItemByIdx(slot);

    /// <summary>How many cells of the luggage can be used.</summary>
    public int GetChariotBagContent() => Current?.Cells ?? 0;

    static bool IsPart(NetItem item, int slotType) => (ItemTypes)item.csvData.iItemType == ItemTypes.ChariotPart
        && LocalData.Instance.CarParts.GetValueOrDefault(item.csvData.iItemID)?.iAccType == slotType;

    static ChariotProperty Unbuilt(int id)
    {
        var vehicle = new ChariotProperty();
        vehicle.Refresh(id);
        return vehicle;
    }

    void Park(ProtoHomeCarPosition place)
    {
        mChariotDicWithPos.TryAdd(place.carPositon, null);
        if (place.car is not { } car)
        {
            mUnlockPos.Add(place.carPositon);
            return;
        }

        var vehicle = mChariotDicWithPos[place.carPositon] ??= ReferencePool.Acquire<ChariotProperty>();
        vehicle.Refresh(car);
        mChariotDicWithId[car.id] = vehicle;
        mUnlockPos.Remove(place.carPositon);
    }
}
