using Zell.Character;

namespace CSV;

partial class CSVCarInfo
{
    /// <summary>Slot position to the kind of slot.</summary>
    public readonly Dictionary<int, int> mSoltDic = [];

    public readonly List<(int, int)> mDefaultPartLst = [];

    /// <summary>Slot position to the blueprint, and how many of it, that unlock the slot.</summary>
    public readonly Dictionary<int, (int, int)> mUnlockSolt = [];

    public override void PrePostDeserialize(TableSet tables)
    {
        ParseSolt();
        ParseDefault();
        ParseUnLockSolt();
    }

    public int GetSolt(int id) => mSoltDic.GetValueOrDefault(id);

    public List<(int, int)> GetDefaultPart() => mDefaultPartLst;

    public (int, int) GetSoltUnLockBlueprint(int soltIndex) => mUnlockSolt.GetValueOrDefault(soltIndex);

    void ParseSolt()
    {
        foreach (var entry in Entries(sSlotNum, 2))
            mSoltDic[entry[0]] = entry[1];
    }

    void ParseDefault()
    {
        mDefaultPartLst.Clear();
        foreach (var entry in Entries(sDefaultAccessories, 2))
            mDefaultPartLst.Add((entry[0], entry[1]));
    }

    void ParseUnLockSolt()
    {
        mUnlockSolt.Clear();
        foreach (var entry in Entries(sSlotUnlockBlueprint, 3))
            mUnlockSolt[entry[0]] = (entry[1], entry[2]);
    }

    /// <summary>The entries up to the first one with another number of pieces.</summary>
    static IEnumerable<int[]> Entries(string text, int pieces) => text.Split(';')
        .Select(entry => entry.Split(','))
        .TakeWhile(entry => entry.Length == pieces)
        .Select(entry => entry.Select(Numbers.ToInt).ToArray());
}
