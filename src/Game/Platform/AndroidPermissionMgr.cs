using Engine;
using Zell.Utils;

namespace SDK;

/// <summary>Asks the player of a phone for permissions, one after the other.</summary>
public static class AndroidPermissionMgr
{
    [ThreadStatic] static Queue<string>? needed;

    static Queue<string> _NeedCheckPermissions => needed ??= new();

    public static bool WaitPermisson => _NeedCheckPermissions.Count > 0;

    public static void InitPermission()
    {
        _NeedCheckPermissions.Clear();
        _NeedCheckPermissions.Enqueue("android.permission.INTERNET");
        _NeedCheckPermissions.Enqueue("android.permission.ACCESS_WIFI_STATE");
        _NeedCheckPermissions.Enqueue("android.permission.ACCESS_NETWORK_STATE");
    }

    /// <summary>Asks for the next permission, unless the player has given it.</summary>
    public static void CheckPermissions()
    {
        if (_NeedCheckPermissions.TryDequeue(out var permission))
            CheckPermission(permission);
        else
            MyLog.LogError("No permission is left to ask for");
    }

    public static void CheckPermission(string permission)
    {
        var permissions = World.Current.Get<Permissions>();
        if (!permissions.Has(permission))
            permissions.Ask(permission);
    }
}
