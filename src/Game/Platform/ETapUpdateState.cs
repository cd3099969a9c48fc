namespace SDK;

/// <summary>How far the app store's own check for updates has come.</summary>
public enum ETapUpdateState
{
    None = 0,
    GetVersion = 1,
    GetVersionFailed = 2,
    Succeed = 3,
}
