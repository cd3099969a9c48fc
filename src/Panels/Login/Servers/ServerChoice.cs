using Engine;
using NetFileUtils;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Writes down which server the player goes to.</summary>
static class ServerChoice
{
    /// <summary>Takes a server, and any of the ways into it.</summary>
    public static void Take(GameServerInfo server)
    {
        var proxy = server.lProxys[World.Current.Random.Range(0, server.lProxys.Count)];
        Set($"{server.ServerID}", server.ServerName, proxy.IP, proxy.Port);
    }

    public static void Clear() => Set("", "", "", 0);

    static void Set(string id, string name, string address, int port)
    {
        var data = LocalData.Instance;
        data.DefaultSvrId = id;
        data.DefaultSvrName = name;
        data.LoginIP = address;
        data.LoginPort = port;
    }
}
