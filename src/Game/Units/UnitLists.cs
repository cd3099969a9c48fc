namespace Zell.Scene;

/// <summary>The units of one scene: by serial, by kind and by cell.</summary>
sealed class UnitLists
{
    public int mnSceneSrlGen { get; set; }

    public Dictionary<int, IModelUnit> mDictUnits { get; } = [];

    public ICharacterUnit? mMainPlayer { get; set; }

    public ICharacterUnit? mCarUnit { get; set; }

    public List<ICharacterUnit> mAllMobs { get; } = [];

    public List<ICharacterUnit> mAllPlayers { get; } = [];

    public List<ICharacterUnit> mEnemyPlayers { get; } = [];

    /// <summary>Replaced, not changed, when the player joins, since others may be walking through it.</summary>
    public List<ICharacterUnit> mFriendPlayers { get; set; } = [];

    public List<ICharacterUnit> mDestroyableRes { get; } = [];

    public List<ICharacterUnit> mAllHeros { get; } = [];

    public List<ICharacterUnit> mChariotParts { get; } = [];

    public Dictionary<int, SceneQuadCell> mQuadCells { get; } = [];

    public List<int> mCurVisibleCells { get; } = [];

    public List<int> mlTemp { get; } = [];

    /// <summary>The serials of a cell while its units are shown or hidden.</summary>
    public List<int> lSrls { get; } = [];

    public void Forget(ICharacterUnit unit)
    {
        mMainPlayer = mMainPlayer == unit ? null : mMainPlayer;
        mCarUnit = mCarUnit == unit ? null : mCarUnit;
        foreach (var kind in (ReadOnlySpan<List<ICharacterUnit>>)[mAllMobs, mAllPlayers, mEnemyPlayers, mFriendPlayers, mDestroyableRes,
            mAllHeros, mChariotParts])
            kind.Remove(unit);
    }
}
