namespace Zell.GameData;

/// <summary>The client's copy of what the server knows, one field for each feature.</summary>
public sealed partial class NetData
{
    [ThreadStatic] static NetData? instance;

    public static NetData Instance => instance ??= new();

    public GlobalDate? ServerTime { get; set; }

    /// <summary>The server's milliseconds; 0 before the login.</summary>
    public long ServerNow => ServerTime?.currentTimeMillis ?? 0;
}
