/*
 * Names the row ids that code relies on, grouped in one nested class per configuration table. Each
 * class is called like its table without the CSV prefix, so ItemAll stands for CSVItemAll. The
 * values are compile-time constants, copied into the code that uses them: after a change, an
 * assembly that refers to one must be rebuilt.
 */
namespace CSV;

/// <summary>
/// Rows that the code asks for by id, in a class for each table. The build of the content refuses tables that lack one of them, so a thing
/// that gets another number must get it here, too.
/// </summary>
public static class KnownIds
{
    /// <summary>
    /// An id counts only within its own table. All are plain ints, so the compiler accepts one from
    /// another class in its place, and a lookup would then find a different row or none.
    /// </summary>
    public static class ItemAll
    {
        public const int Copper = 5;
        public const int Driftwood = 1000;
        public const int Reeds = 1010;
        public const int EmptyBottle = 1070;
        public const int SteelPlate = 1130;
        public const int PhoneToken = 1135;
        public const int PaintPen = 1140;
        public const int LockPick = 1165;
        public const int SilverSpoon = 1200;
        public const int GoldRing = 1205;
        public const int TinOfRings = 1210;
        public const int SluiceKey = 1245;
        public const int MatronsKeys = 1252;
        public const int TruckPapers = 1302;
        public const int Oar = 2010;
        public const int DivingHelmet = 2530;
        public const int BoiledWater = 3025;
        public const int RainWater = 3030;
        public const int Bandage = 3045;
        public const int TinOfBeans = 3050;
        public const int PlumBrandy = 3080;
        public const int FirstAidKit = 3110;
    }

    /// <summary>
    /// Not strictly in order of number: Scarecrow, 4370, stands after ChurchBell, 4405. Search the
    /// whole list before adding an id.
    /// </summary>
    public static class HomeBuildModel
    {
        public const int BoardFloor = 4001;
        public const int BoardWall = 4011;
        public const int BoardDoor = 4031;
        public const int OilLamp = 4060;
        public const int WallClock = 4065;
        public const int Bookshelf = 4070;
        public const int Piano = 4075;
        public const int Geraniums = 4080;
        public const int KitchenTable = 4085;
        public const int FamilyPortrait = 4090;
        public const int Campfire = 4210;
        public const int RainBarrel = 4215;
        public const int Radio = 4231;
        public const int Car = 4248;
        public const int Bed = 4261;
        public const int SignalMast = 4275;
        public const int NoticeBoard = 4295;
        public const int Postbox = 4310;
        public const int Transmitter = 4315;
        public const int CouncilTable = 4330;
        public const int Armchair = 4385;
        public const int ChurchBell = 4405;
        public const int Scarecrow = 4370;
    }

    /// <summary>
    /// Neighbouring numbers form no range: Mayor is 121 and Ferryman 122, but TownClerk is 159, so
    /// compare with each by name.
    /// </summary>
    public static class MonsterGenerator
    {
        public const int Mayor = 121;
        public const int TownClerk = 159;
        public const int Ferryman = 122;
    }

    public static class SkillMain
    {
        public const int Address = 2440;
    }

    public static class BuffConfig
    {
        public const int Breather = 115;
    }

    public static class GameGuide
    {
        public const int PassengersRise = 1003;

        /// <summary>What is said when the Ferryman has put down his oar.</summary>
        public const int LastWords = 2901;
    }

    /// <summary>
    /// These run from 90 to 21000 with wide gaps: use them as keys, not as positions in the list of
    /// rows.
    /// </summary>
    public static class MapConfig
    {
        public const int Home = 90;
        public const int Hut = 411;
        public const int LakeBed = 5000;
        public const int Ferry = 21000;
    }
}
