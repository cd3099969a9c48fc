namespace Zell.GameData;

partial class NetGuideConst
{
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
}
