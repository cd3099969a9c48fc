/*
 * Sets up a small game for the tests of state: five items, one role and a message bus that reports
 * back to this object. The constructor fills the shared tables, so a test makes a StateWorld
 * before it adds rows or builds objects that read them. Items and Player then turn short text or
 * nothing at all into the records a server would send, and Posted shows which messages the code
 * under test gave out.
 */
using CSV;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.State;

/// <summary>A game that knows a few items and one role, and notes what it posts.</summary>
sealed class StateWorld : IWyxHandleMessage<UIMsg>, IWyxHandleMessage<CharacterMsg>, IDisposable
{
    public const int Stone = 1;
    public const int Bread = 2;
    public const int Axe = 3;
    public const int Helmet = 4;
    public const int Rucksack = 5;
    public const int Role = 1;

    public StateWorld()
    {
        // The bus is shared by the whole game, so a new one is put in place before subscribing;
        // World is already made by then, as property initialisers run before this body.
        WyxGameService.messageBus = new WyxBasicMessageBus();
        WyxGameService.messageBus.Subscribe<UIMsg>(this);
        WyxGameService.messageBus.Subscribe<CharacterMsg>(this);
        var tables = Tables;
        // The numbers are id, type and the most that fit in one stack. The rows below use the same
        // ids to add what each kind of item needs.
        foreach (var (id, type, most) in new[] { (Stone, 1, 20), (Bread, 10, 5), (Axe, 5, 1), (Helmet, 4, 1), (Rucksack, 13, 1) })
            tables.ItemAll[id] = new() { iItemID = id, iItemType = type, iMaxCount = most, sItemName = $"item {id}" };
        tables.Supply[Bread] = new() { iSupplyID = Bread };
        tables.Weapon[Axe] = new(new CSVWeapon { iWeaponID = Axe, iDurability = 10, iPerDurability = 1, sListLifeSkillId = ["1#7"] });
        tables.Equipment[Helmet] = new() { iEquipID = Helmet, iEquipPos = 2, iArmor = 4, sEquipModelPath = "Model/helmet" };
        tables.Bagpack[Rucksack] = new(new CSVBagpack { iBagpackID = Rucksack, iAddGrid = 2 });
        tables.DefaultCharacters[Role] = new() { iRoleType = Role, iMaxHP = 100, iMaxStamina = 50, iNearDeathTime = 30 };
        tables.StringTable["txt_collect_weapon_destroy"] = "{0} is broken";
        tables.Globals.PocketMaxGridNum = 3;
    }

    public static LocalData Tables => LocalData.Instance;

    public TestWorld World { get; } = new();

    /// <summary>The codes of all messages.</summary>
    public List<Enum> Posted { get; } = [];

    /// <summary>Reads stacks like "7:1*5@0": serial 7, item 1, five of them, slot 0.</summary>
    public static List<ProtoInventoryItem> Items(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Item)];

    public static ProtoInventoryItem Item(string text)
    {
        // The signs only part the numbers and their order alone decides the meaning, so all four
        // must be there; a missing one throws.
        var numbers = text.Split(':', '*', '@').Select(int.Parse).ToArray();
        return new ProtoInventoryItem
        {
            itemSrl = numbers[0],
            itemId = numbers[1],
            itemCount = numbers[2],
            equipLoc = numbers[3],
            equipAttr = new ProtoEquipAttribute { durabilityCurrent = 1000 },
        };
    }

    /// <summary>Makes the main player as the server would.</summary>
    public static MainPlayerInfo Player(ProtoPlayerInfo? record = null, ProtoPlayerMapState? map = null)
    {
        record ??= new ProtoPlayerInfo { roleId = Role, curHP = 100, playerLevel = 1 };
        // Gaps are filled in the record itself, so a caller that passes one finds it changed.
        record.playerName ??= "Edda";
        record.roleEquips ??= new ProtoRoleEquip();
        // The former player is cleared first, so that the constructor cannot find him while it
        // runs.
        NetData.Instance.MainPlayerData = null;
        var player = NetData.Instance.MainPlayerData =
            new MainPlayerInfo(record, map ?? new ProtoPlayerMapState { toMapId = 90, state = 2 });
        player.Inventory = new NetInventory([], []);
        return player;
    }

    public void Handle(UIMsg message) => Posted.Add(message.Code);

    public void Handle(CharacterMsg message) => Posted.Add(message.Code);

    public void Dispose() => World.Dispose();
}
