using Zell.Character;

namespace CSV;

partial class CSVSpawnMonster
{
    /// <summary>The monsters that come, and how many of each. What isn't two whole numbers is left out.</summary>
    public IEnumerable<(int Id, int Count)> Monsters()
    {
        foreach (var pair in sMonsterIDAndNum.Split(';'))
        {
            if (pair.Split('#') is [var first, var second] && Numbers.TryInt(first, out var id) && Numbers.TryInt(second, out var count))
                yield return (id, count);
        }
    }
}
