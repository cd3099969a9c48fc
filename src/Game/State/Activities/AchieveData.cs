/*
 * Joins the player's progress on an achievement with its table row, and derives goal, completion,
 * reward and description. The constructor parses the row before it applies the count, because
 * completion is measured against the parsed goal. Later counts enter through RecieveCompleteNum,
 * while GetAchievementDesc builds its text from the stored goal. A missing row or an unreadable
 * goal leaves mDestNum at 0, and such an achievement never completes.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Utils;
using static Zell.GameData.NetAchievementData;

namespace Zell.GameData;

/// <summary>One level of an achievement: its goal, how far the player is, and its reward.</summary>
public sealed class AchieveData
{
    public AchieveData(PbAchieveInfo info)
    {
        mAchieveId = info.achieveId;
        mCSVAchieve = Tables.Achievements.GetValueOrDefault(mAchieveId);
        if (mCSVAchieve is null)
        {
            MyLog.LogWarning($"AchieveData not Contains id:{mAchieveId}");
        }
        else
        {
            ReadGoal(mCSVAchieve);
            ReadGift(mCSVAchieve);
        }

        // Must follow ReadGoal, or the count would be compared with a goal of 0. IsReceive comes
        // last, since this call would clear a value set earlier if the goal is not reached.
        RecieveCompleteNum(info.completeNum);
        IsReceive = info.isReceive == 1;
    }

    public int mAchieveId { get; }

    public CSVAchievement? mCSVAchieve { get; }

    public int mCompleteNum { get; private set; }

    public bool IsComplete { get; private set; }

    public bool IsReceive { get; set; }

    /// <summary>The item, point or monster that counts, and how many of it.</summary>
    public int mDestId { get; private set; }

    public int mDestNum { get; private set; }

    public int mGiftId { get; private set; }

    public int mGiftNum { get; private set; }

    /// <summary>This is the last level of its type.</summary>
    public bool IsFinish => mCSVAchieve is { iParamIdNext: 0 };

    /// <summary>
    /// Goal divided by progress, so it falls towards 1 as the goal nears: 10 with 4 done gives 2.5.
    /// Being float division, a count of 0 gives infinity, or NaN if the goal is 0 too, and does not
    /// throw.
    /// </summary>
    public float WillCompleteNum => (float)mDestNum / mCompleteNum;

    static LocalData Tables => LocalData.Instance;

    public void RecieveCompleteNum(int completeNum)
    {
        mCompleteNum = completeNum;
        IsComplete = mDestNum > 0 && completeNum >= mDestNum;
        // Can only clear the mark: with a goal of 10, a count that drops from 10 to 9 takes back
        // both completion and receipt.
        IsReceive &= IsComplete;
    }

    public string GetAchievementDesc()
    {
        switch (mCSVAchieve?.iBaseType)
        {
            case null:
                return "";
            case Achieve_BaseType_DrawingMake or Achieve_BaseType_ProductMake:
                return Describe("txt_Achievement_Make", Tables.ItemAll.GetValueOrDefault(mDestId)?.sItemName);
            case Achieve_BaseType_Collect:
                return Describe("txt_Achievement_Collect", Tables.MapCollectPoint.GetValueOrDefault(mDestId)?.sCollectName);
            case Achieve_BaseType_Kill:
                return Describe("txt_Achievement_KillMonster", Tables.MonsterGenerator.GetValueOrDefault(mDestId)?.sName);
            // Types whose goal is a bare number need no target name; a type that KeyOf does not
            // know falls through to the warning.
            case { } type when KeyOf(type) is { } key:
                return Tables.Format(key, mCSVAchieve.iCurrentLevel, mDestNum);
            default:
                MyLog.LogWarning("Achievement表中有不存在的成就类型");
                return "";
        }
    }

    static string? KeyOf(int baseType) => baseType switch
    {
        Achieve_BaseType_Level => "txt_Achievement_Level",
        Achieve_BaseType_ZombieTide => "txt_Achievement_ResinTide",
        Achieve_BaseType_Contribution => "txt_Achievement_Contribution",
        Achieve_BaseType_killPlayer => "txt_Achievement_KillPlayer",
        Achieve_BaseType_SneakAttack => "txt_Achievement_DestroyProperty",
        Achieve_BaseType_Defense => "txt_Achievement_Defense",
        _ => null,
    };

    /// <summary>
    /// Gives an empty text when the id was not read or its table has no such row. The row itself is
    /// not null here, as the caller has already matched its type.
    /// </summary>
    string Describe(string key, string? target) => mDestId < 1 || target is null
        ? ""
        : Tables.Format(key, mCSVAchieve!.iCurrentLevel, Tables.LanguageParseData.GetStringFromNowLanguage(target), mDestNum);

    void ReadGoal(CSVAchievement row)
    {
        // These types name a target: "1001:1002#5" gives id 1001 and count 5, as only the first id
        // before the colon is kept. Other types hold just the count, and mDestId stays 0.
        if (row.iBaseType is Achieve_BaseType_DrawingMake or Achieve_BaseType_Collect or Achieve_BaseType_Kill
            or Achieve_BaseType_ProductMake)
            (mDestId, mDestNum) = ReadPair(row.sParamValue, "Achievement表中的ParamValue转换数据时出错:", targets => targets.Split(':')[0]);
        else if (Numbers.TryInt(row.sParamValue, out var count))
            mDestNum = count;
        else
            MyLog.LogWarning($"Achievement表中的ParamValue转换为数量时出错:{row.iID}");
    }

    void ReadGift(CSVAchievement row) => (mGiftId, mGiftNum) = ReadPair(row.sGift, "Achievement表中的gift转换数据时出错:", item => item);

    /// <summary>Reads "id#count". Of a text that is wrong, what stands before the mistake is kept.</summary>
    (int Id, int Count) ReadPair(string text, string warning, Func<string, string> idOf)
    {
        // Declared outside the condition so that an id already read survives a bad count: "7#x"
        // gives (7, 0). Without exactly one "#" nothing is parsed and the result is (0, 0).
        var id = 0;
        if (text.Split('#') is [var first, var second] && Numbers.TryInt(idOf(first), out id) && Numbers.TryInt(second, out var count))
            return (id, count);

        MyLog.LogWarning($"{warning}{mAchieveId}");
        return (id, 0);
    }
}
