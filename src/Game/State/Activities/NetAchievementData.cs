/*
 * Keeps one AchieveData per achievement type in two collections, a dictionary for lookup by type
 * and a public list for showing and sorting. The constructor fills both from the server's list.
 * After that, CompleteAchieve feeds progress into an entry, and RecieveAchieveAward swaps it for
 * the next level or marks the last one as received. The red sign follows from the list's entries.
 */
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>What the player has achieved: of each type, the level that he is working on.</summary>
public sealed class NetAchievementData
{
    public const int Achieve_BaseType_Level = 1;
    public const int Achieve_BaseType_DrawingMake = 2;
    public const int Achieve_BaseType_Collect = 3;
    public const int Achieve_BaseType_Kill = 4;
    public const int Achieve_BaseType_ZombieTide = 5;
    public const int Achieve_BaseType_Contribution = 6;
    public const int Achieve_BaseType_killPlayer = 7;
    public const int Achieve_BaseType_SneakAttack = 8;
    public const int Achieve_BaseType_Defense = 9;
    public const int Achieve_BaseType_ProductMake = 10;

    readonly Dictionary<int, AchieveData> _AchieveDict = [];

    public NetAchievementData(List<PbAchieveInfo> list)
    {
        foreach (var info in list)
        {
            // The first entry of a type wins. Adding a second would replace the one in the
            // dictionary but leave both in the list.
            if (_AchieveDict.ContainsKey(info.achieveType))
                MyLog.LogError($"NetAchievementData mAchieveDatas has exist key:{info.achieveType}");
            else
                Add(info);
        }

        RefreshRedSign();
    }

    public List<AchieveData> mAchieveList { get; } = [];

    /// <summary>A reward waits.</summary>
    public bool ShowAchieveRedSign { get; set; }

    /// <summary>The nearest to its goal comes first, and last levels come last.</summary>
    public static int SortAchieve(AchieveData a, AchieveData b) => Rank(a).CompareTo(Rank(b));

    public AchieveData? GetAchieveByType(int type) => _AchieveDict.GetValueOrDefault(type);

    public void CompleteAchieve(int achieveType, int completeNum)
    {
        if (GetAchieveByType(achieveType) is not { } achievement)
            return;

        achievement.RecieveCompleteNum(completeNum);
        // Progress can only light the sign here, since another type's waiting reward must not be
        // put out.
        ShowAchieveRedSign |= achievement is { IsComplete: true, IsReceive: false };
    }

    public void RecieveAchieveAward(int achieveType, int completeNum)
    {
        if (GetAchieveByType(achieveType) is not { } achievement)
            return;

        // A next id other than 0 means that a further level exists. The old entry must leave the
        // list first, because Add replaces only the dictionary's entry. The new level goes to the
        // list's end and starts from completeNum.
        if (achievement is { IsComplete: true, mCSVAchieve.iParamIdNext: not 0 and var next })
        {
            mAchieveList.Remove(achievement);
            Add(new PbAchieveInfo { achieveType = achieveType, achieveId = next, completeNum = completeNum });
        }
        else if (achievement.IsComplete)
        {
            // The last level stays in the list, and marking it received keeps it from lighting the
            // sign again.
            achievement.IsReceive = true;
        }

        RefreshRedSign();
    }

    /// <summary>Nothing of nothing is no number; it counts as far from its goal.</summary>
    static (bool IsLast, float Way) Rank(AchieveData achievement) => achievement.IsFinish
        ? (true, 0)
        : (false, float.IsNaN(achievement.WillCompleteNum) ? float.PositiveInfinity : achievement.WillCompleteNum);

    void Add(PbAchieveInfo info) => mAchieveList.Add(_AchieveDict[info.achieveType] = new AchieveData(info));

    void RefreshRedSign() => ShowAchieveRedSign = mAchieveList.Exists(achievement => achievement is { IsComplete: true, IsReceive: false });
}

partial class NetData
{
    /// <summary>Null before the player has entered a map.</summary>
    public NetAchievementData? NetAchieveData { get; set; }
}
