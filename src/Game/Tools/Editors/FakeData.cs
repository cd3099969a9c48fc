using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Makes up what a server would tell, for scenes that run without one.</summary>
public static partial class FakeData
{
    const int FakeLevel = 10;
    const int FullDurability = 100;
    const int WeaponDurability = 90;
    const int StudiedDrawings = 3;
    const int NewDrawing = 10;

    [ThreadStatic] static int fakeItemSrl;

    static LocalData Tables => LocalData.Instance;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public static void SetupFakeLogin(int genderId) => Become(() => new MainPlayerInfo(genderId));

    public static void SetupFieldSceneByClass(int classId)
    {
        if (Tables.DefaultCharacters.ContainsKey(classId))
            Become(() => new EditorMainPlayerInfo(classId));
    }

    public static void SetupFieldSceneByConfig(int configId)
    {
        if (Tables.MonsterGenerator.ContainsKey(configId))
            Become(() => new EditorEtcPlayerInfo(configId, FakeLevel));
    }

    public static void SetupFieldSceneByHeroConfig(int configId)
    {
        if (Tables.HeroInfos.ContainsKey(configId))
            Become(() => new EditorHeroPlayerInfo(configId, FakeLevel));
        else
            MyLog.LogError("未找到对应的同伴");
    }

    public static void FakeChangeEquip(int itemId, long itemSrl, int itemCount)
    {
        if (Player is not { } player)
            return;

        var item = new ProtoInventoryItem
        {
            itemSrl = itemSrl,
            itemId = itemId,
            itemCount = itemCount,
            equipAttr = new() { durabilityCurrent = FullDurability },
        };
        if (Tables.Weapon.ContainsKey(itemId))
            player.WearEquip(new NetWeaponItem(item));
        else if (Tables.Equipment.ContainsKey(itemId))
            player.WearEquip(new NetEquipment(item));
        else if (Tables.Bagpack.ContainsKey(itemId))
            player.WearEquip(new NetBagpackItem(item));
        Post(CharacterMsg.MsgCode.SnycAppearance);
    }

    public static void FakeChangeSupply(int itemId, long itemSrl, int itemCount)
    {
        var item = new ProtoInventoryItem { itemSrl = itemSrl, itemId = itemId, itemCount = itemCount };
        if (Tables.Supply.ContainsKey(itemId))
            Player?.WearSupply(new NetSupplyItem(item));
        else if (Tables.Weapon.ContainsKey(itemId))
            Player?.WearSupply(new NetWeaponItem(item));
        else
            Player?.UnWearEquip(NetEquipmentSlot.supply);
    }

    public static List<ProtoDrawingInfo> FakeDrawingRecipe() =>
    [
        .. Tables.Drawing.Keys.Select((id, index) =>
            new ProtoDrawingInfo { drawingId = id, isNew = index == NewDrawing, isStudy = index < StudiedDrawings }),
    ];

    /// <summary>What can be worn comes singly.</summary>
    public static ProtoInventoryItem FakeCreateProtoInventoryItem(int itemId, int itemCount)
    {
        var item = FakeCreateProtoInventoryItem(itemId, itemCount, 0);
        if (item.equipAttr is not null)
            item.itemCount = 1;
        return item;
    }

    public static ProtoInventoryItem FakeCreateProtoInventoryItem(int itemId, int itemCount, int pageIndex) => new()
    {
        itemSrl = ++fakeItemSrl,
        itemId = itemId,
        itemCount = itemCount,
        equipLoc = (byte)pageIndex,
        equipAttr = Tables.Equipment.ContainsKey(itemId) ? new() { durabilityCurrent = FullDurability }
            : Tables.Weapon.ContainsKey(itemId) ? new() { durabilityCurrent = WeaponDurability }
            : null,
    };

    public static List<ProtoInventoryItem> FakePocketItems() => Items((1000, 14), (1005, 9), (3025, 3), (3005, 7), (3045, 5));

    public static List<ProtoInventoryItem> FakeExtraBagItems() =>
        Items((4060, 1), (4065, 1), (4070, 1), (4075, 1), (4080, 1), (4085, 1), (4090, 1));

    public static void FakePlayerData(ProtoPlayerInfo info)
    {
        info.gold = 1000;
        info.point = 10;
        info.curExp = 0;
        info.curHP = 1000;
        info.curBrain = 100;
        info.curHunger = 100;
        info.curThirsty = 100;
    }

    /// <summary>One level at most; the rest is experience of the new one.</summary>
    public static void FakePlayerLevelUp(int exp)
    {
        if (Player is not { } player)
            return;

        var level = player.Level;
        var total = player.CurExp + exp;
        if (player.mCsvLevlExp is { } row && total >= row.lExp)
        {
            level = level + 1;
            total = total - row.lExp;
        }
        Post(UIMsg.MsgCode.UpdatePlayerLevel, new PlayerLevelUp(exp, player.UpdateLvExp(level, total)));
    }

    /// <summary>Without a server, studying, making and dropping change nothing.</summary>
    public static void FakeStudyDrawingRecipe(int drawingId)
    {
    }

    public static void FakeMakeDrawingProduct(int drawingId)
    {
    }

    public static void FakeDropItem(int dropId)
    {
    }

    static List<ProtoInventoryItem> Items(params (int Id, int Count)[] items) =>
        [.. items.Select(item => FakeCreateProtoInventoryItem(item.Id, item.Count))];

    /// <summary>A new player copies his values from the one before, so that one goes first.</summary>
    static void Become(Func<MainPlayerInfo> make)
    {
        Player?.Dispose();
        NetData.Instance.MainPlayerData = null;
        NetData.Instance.MainPlayerData = make();
    }
}
