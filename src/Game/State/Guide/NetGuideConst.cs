namespace Zell.GameData;

/// <summary>The numbers by which the guide's steps name things.</summary>
public static partial class NetGuideConst
{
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
}
