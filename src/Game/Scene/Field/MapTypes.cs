/*
 * Numbers the kinds of map from 1 to 10 without repeats, as compile-time constants, so that each
 * can serve as a case label.
 */
namespace Zell.Scene;

/// <summary>What kind of place a map is.</summary>
public static class MapTypes
{
    public const int HomeMap = 1;
    public const int ResMap = 2;
    public const int LimitTimeMap = 3;
    public const int BattleMap = 4;
    public const int NpcHomeMap = 5;
    public const int FuncMap = 6;
    public const int FieldSyncMap = 7;
    public const int TeamMap = 8;
    public const int ClanActivity = 9;
    public const int NarrateGuide = 10;
}
