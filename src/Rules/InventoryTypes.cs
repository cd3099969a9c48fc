namespace Zell.GameData;

/// <summary>The kinds of containers, as requests and answers number them.</summary>
public enum InventoryTypes
{
    CharacterEquip = 0,
    CharacterPocket = 1,
    CharacterExtraBag = 2,
    MapBox = 3,
    BuildBox = 4,
    HomeProduct = 5,
    EquipSupplyBag = 6,
    Car = 7,
    DogHouse = 8,
    RobBuildBox = 9,
    Bike = 10,
    ChariotBag = 11,
    HeroItem = 12,
}
