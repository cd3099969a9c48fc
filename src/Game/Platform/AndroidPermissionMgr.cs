namespace SDK;

/// <summary>Asks the player of a phone for permissions, one after the other.</summary>
public static partial class AndroidPermissionMgr
{
    public static bool WaitPermisson() => false;

    public static void CheckPermissions()
    {
    }
}
