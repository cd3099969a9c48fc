using Engine;
using NetFileUtils;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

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

    /// <summary>Keeps the choice for the next start, and lets the player type an account.</summary>
    public static void AskForAccount()
    {
        Tools.SaveLoginServer(LocalData.Instance.DefaultSvrId);
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.InnnerOpenUserInput));
    }

    static void Set(string id, string name, string address, int port)
    {
        var data = LocalData.Instance;
        data.DefaultSvrId = id;
        data.DefaultSvrName = name;
        data.LoginIP = address;
        data.LoginPort = port;
    }
}
