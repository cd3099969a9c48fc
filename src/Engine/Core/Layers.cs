namespace Engine;

/// <summary>Names of the layers by which cameras, lights and rays choose objects.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int Water = 4;
    public const int UI = 5;

    /// <summary>The ground that is seen and what grows on it, which no water mirrors.</summary>
    public const int Ground = 6;

    /// <summary>What is seen only through an opening such as the mouth of a tunnel.</summary>
    public const int Beyond = 7;

    public const int View3D = 8;
    public const int Terrain = 9;
    public const int Units = 11;
    public const int Obstacles = 12;
    public const int Monster = 16;
    public const int Everything = -1;

    static readonly string[] Names =
    [
        "Default", "TransparentFX", "Ignore Raycast", "", "Water", "UI", "Ground", "Beyond",
        "3D", "Terrain", "Block", "Units", "Obstacles", "HomeGround", "HomeWall", "MapUnit",
        "Monster",
    ];

    /// <summary>The number of a layer, or -1 when there is none of that name.</summary>
    public static int Number(string name) => name.Length == 0 ? -1 : Array.IndexOf(Names, name);

    public static string Name(int number) => (uint)number < Names.Length ? Names[number] : "";

    /// <summary>A mask with one bit for each named layer.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            if (Number(name) is >= 0 and var number)
                mask |= 1 << number;
        }

        return mask;
    }

    public static bool Has(int mask, int layer) => (mask & 1 << layer) != 0;
}
