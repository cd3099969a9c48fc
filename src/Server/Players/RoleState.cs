namespace Server;

/// <summary>What everybody sees of a player: name, looks and level.</summary>
[Saved("role")]
public sealed class RoleState
{
    public string Name { get; set; } = "";

    /// <summary>The kind of survivor, a row of the table of characters.</summary>
    public int Type { get; set; }

    public int HairStyle { get; set; }

    public int HairColor { get; set; }

    public int BodyColor { get; set; }

    public int Country { get; set; }

    public int Level { get; set; } = 1;

    public int Experience { get; set; }
}
