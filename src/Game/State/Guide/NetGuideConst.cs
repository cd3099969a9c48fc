namespace Zell.GameData;

/// <summary>The numbers by which the guide's steps name things. Each group counts from 1: never mix them.</summary>
public static class NetGuideConst
{
    // Pieces of the heads-up display
    public const int DairyBtn = 1;
    public const int FriendBtn = 2;
    public const int ShelterBtn = 3;
    public const int BuildHomeBtn = 4;
    public const int AutoBtn = 5;
    public const int SkillModule = 6;
    public const int DrawingBtn = 7;
    public const int ChatModule = 8;
    public const int JoyStick = 9;
    public const int GameSetting = 10;
    public const int ShopBtn = 11;
    public const int mAchievementBtn = 12;
    public const int mActivityBtn = 13;
    public const int mArsenalBtn = 14;
    public const int HeroBtn = 15;
    public const int HeroBtn_Left = 16;
    public const int BagBtn = 17;
    public const int MiniMap = 18;

    // Kinds of steps
    public const int TriggerTOrder = 1;
    public const int TriggerTItem = 2;

    // What ends a step
    public const int CompleteMoveTo = 1;
    public const int CompleteUIActionDone = 2;
    public const int CompleteNPCMoveTo = 3;
    public const int CompleteUIDesc = 4;
    public const int CompleteTrigger = 5;
    public const int CompleteAnim = 6;
    public const int CompleteMoveTo2 = 7;

    // Functions
    public const int LockFuncBorderLeave = 1;

    // Panels for which the hand waits
    public const int MainMenuPanel = 1;
    public const int MapBoxPanel = 2;
    public const int CharacterBagPanel = 3;
    public const int DrawingPanel = 4;
    public const int HomeBuildPanel = 5;
    public const int HomeInfraCreatePopup = 6;
    public const int HomeUtilCreatePopup = 7;
    public const int HeroPanel = 8;
    public const int HeroSummonPanel = 9;
    public const int ShopPanel = 10;
    public const int MsgBoxYesNo = 11;
    public const int MapPanel = 12;
    public const int MsgBoxPhysical = 13;

    // Lists in which the hand finds an entry
    public const int UISelectTBagItem = 1;
    public const int UISelectTDrawing = 2;
    public const int UISelectTHomeBuild = 3;

    // When the hand is left out
    public const int SkipCondDrawingStudied = 1;
}
