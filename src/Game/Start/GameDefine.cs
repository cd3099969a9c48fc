namespace Zell;

/// <summary>How this build of the client behaves.</summary>
public static class GameDefine
{
    [ThreadStatic] static bool asksRealServers;

    /// <summary>The player logs in through the platform.</summary>
    [field: ThreadStatic] public static bool LoginSDK { get; set; }

    /// <summary>A test server tells the game servers and the notices.</summary>
    public static bool TestReqServerMode
    {
        get => !asksRealServers;
        set => asksRealServers = !value;
    }

    [field: ThreadStatic] public static bool IsBlockedPay { get; set; }

    [field: ThreadStatic] public static bool IsLocal { get; set; }

    [field: ThreadStatic] public static bool IsTestGame { get; set; }

    [field: ThreadStatic] public static bool IsQudao { get; set; }

    [field: ThreadStatic] public static bool IsIOSTrial { get; set; }

    [field: ThreadStatic] public static bool IsTapTapEventActive { get; set; }
}
