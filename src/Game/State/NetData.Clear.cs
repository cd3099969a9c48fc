using System.Reflection;

namespace Zell.GameData;

partial class NetData
{
    static readonly PropertyInfo[] PlayersOwn =
        [.. typeof(NetData).GetProperties().Where(property => property.IsDefined(typeof(PlayersOwnAttribute)))];

    /// <summary>Drops the state of the player who was logged in, and ends what still listens or runs.</summary>
    public void ClearAllCache()
    {
        foreach (var property in PlayersOwn)
        {
            (property.GetValue(this) as IDisposable)?.Dispose();
            property.SetValue(this, null);
        }

        ClansManager.Clear();
    }
}
