namespace Zell.GameData;

/// <summary>The kinds of things that the server places on a map.</summary>
public static class MapResourceType
{
    public const int Monster = 1;
    public const int Collect = 2;
    public const int NpcPlayer = 3;
    public const int FriendNpc = 4;
    public const int ExchangeNpc = 5;
    public const int HomeZombie = 6;
    public const int PlayerZombie = 7;
    public const int DropItem = 8;
    public const int Box = 9;
}
