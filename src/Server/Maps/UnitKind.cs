using Game.ServerCore.pb;

namespace Server;

/// <summary>The kinds of things on a map, as the table of placed things numbers them.</summary>
static class UnitKind
{
    public const int Monster = 1;
    public const int Point = 2;
    public const int Stranger = 3;
    public const int Friend = 4;
    public const int Trader = 5;
    public const int WaveZombie = 6;

    /// <summary>A player who died here and still walks about.</summary>
    public const int PlayerZombie = 7;
    public const int Drop = 8;
    public const int Chest = 9;

    /// <summary>Whether something fights, and not merely stands or lies there.</summary>
    public static bool IsFighter(int kind) => kind is Monster or Stranger or WaveZombie or PlayerZombie;

    public static bool IsLivingStranger(ProtoMapResource unit) => unit is { resType: Stranger, isDone: false };
}
