namespace Zell.Scene;

/// <summary>The units of one scene: by serial, by kind and by cell.</summary>
sealed class UnitLists
{
    public int LastSrl { get; set; }

    public Dictionary<int, IModelUnit> Units { get; } = [];

    public ICharacterUnit? MainPlayer { get; set; }

    public ICharacterUnit? Car { get; set; }

    public List<ICharacterUnit> Mobs { get; } = [];

    public List<ICharacterUnit> Players { get; } = [];

    public List<ICharacterUnit> EnemyPlayers { get; } = [];

    /// <summary>Replaced, not changed, when the player joins, since others may be walking through it.</summary>
    public List<ICharacterUnit> FriendPlayers { get; set; } = [];

    public List<ICharacterUnit> DestroyableRes { get; } = [];

    public List<ICharacterUnit> Heros { get; } = [];

    public List<ICharacterUnit> ChariotParts { get; } = [];

    public Dictionary<int, SceneQuadCell> Cells { get; } = [];

    public List<int> VisibleCells { get; } = [];

    public List<int> NextCells { get; } = [];

    /// <summary>The serials of a cell while its units are shown or hidden.</summary>
    public List<int> Walked { get; } = [];

    public void Forget(ICharacterUnit unit)
    {
        MainPlayer = MainPlayer == unit ? null : MainPlayer;
        Car = Car == unit ? null : Car;
        foreach (var kind in (ReadOnlySpan<List<ICharacterUnit>>)[Mobs, Players, EnemyPlayers, FriendPlayers, DestroyableRes, Heros, ChariotParts])
            kind.Remove(unit);
    }
}
