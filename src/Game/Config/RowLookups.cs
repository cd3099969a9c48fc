using CSV;
using Engine;

namespace Zell.GameData;

/// <summary>What rows know with the help of other tables, of the clock or of chance.</summary>
public static class RowLookups
{
    /// <summary>Says how often something can be bought; null when that isn't limited.</summary>
    public static string? GetPurchaseStr(this CSVCompound goods) => goods.iLimitedType switch
    {
        1 => LocalData.Instance.GetString("txt_store_limited_1"),
        2 => LocalData.Instance.GetString("txt_store_limited_2"),
        _ => null,
    };

    /// <summary>The angle of one bullet of a volley fired now.</summary>
    public static float GetRangeAngle(this CSVEvtBullet bullet, int index) =>
        bullet.GetRangeAngle(index, (float)Time.Now, World.Current.Random.Range);

    /// <summary>A spawn event of the map, drawn by weight; 0 when there is none.</summary>
    public static int GetTriggerID(this CSVMapCopy copy) => copy.TriggerAt(World.Current.Random.Range(0, copy.mTotalWeight));

    /// <summary>Whether the first bullet of a skill is meant for friends.</summary>
    public static bool CheckFriendSkill(this CSVSkill skill) =>
        skill.iListBullets is [var first, ..]
        && LocalData.Instance.EvtBullets.TryGetValue(first, out var bullet)
        && bullet.iBulletType is 1 or 5;
}
