namespace Server;

/// <summary>Spans of time as the server's clock counts them. Every file of the server knows them by these names.</summary>
static class Milliseconds
{
    public const int Second = 1000;
    public const long Hour = 3600 * Second;
    public const long Day = 24 * Hour;
}
