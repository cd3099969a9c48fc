namespace Stage.Story;

/// <summary>The things that the settler knows by their ids in "content/tables/items", and what the ranges of those ids hold.</summary>
static class Goods
{
    public const int Driftwood = 1000;
    public const int Stone = 1005;
    public const int Reeds = 1010;
    public const int LakeClay = 1015;
    public const int ScrapIron = 1020;
    public const int Pitch = 1035;
    public const int Hide = 1040;
    public const int Coal = 1045;
    public const int Bottle = 1070;
    public const int Ring = 1205;
    public const int Tin = 1210;
    public const int Berries = 3005;
    public const int Water = 3025;
    public const int Bandage = 3045;
    public const int Beans = 3050;
    public const int Chocolate = 3075;
    public const int Antibiotics = 3105;
    public const int FirstAidKit = 3110;

    /// <summary>What has a lower id is found, and not made.</summary>
    public const int FirstWrought = 1100;

    /// <summary>Tools and weapons begin here.</summary>
    public const int FirstTool = 2000;
    public const int FirstGun = 2100;
    public const int FirstClothes = 2500;

    /// <summary>Food and medicine.</summary>
    public const int FirstFood = 3000;

    /// <summary>Floors, walls and all else that is built.</summary>
    public const int FirstBuilding = 4001;
}
