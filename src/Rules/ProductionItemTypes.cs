namespace Zell.GameData;

/// <summary>The kinds of cells within a building, as requests number them.</summary>
public enum ProductionItemTypes
{
    None = 0,
    NeedItem = 1,
    FuelItem = 2,
    ProductItem = 3,
    GasItem = 4,
    LuggageItem = 5,
    DogFood = 6,
    DogProductItem = 7,
    DogRecycleItem = 8,
}
