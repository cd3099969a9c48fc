/*
 * Sends the login once there is a connection and a queue ticket, either with the platform's token
 * or by account name. OnLoginConnectSuccess checks name, ticket and state, LoginNormal picks the
 * way, and both ways sign the ticket and end in AwaitAnswer. That shows the wait and, unless this
 * is a reconnect, clears the name, ticket and state that the whole class shares.
 */
using Engine;
using Game.ServerCore.pb;
using SDK;
using Wyx.Services;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

partial class NetLoginInfo
{
    /// <summary>The name of the last login by account, for a connection that is lost before the server has answered.</summary>
    string? lastAccName;

    /// <summary>It is the player's turn to log in.</summary>
    public void OnLoginConnectSuccess()
    {
        // A first login clears AccName as soon as it is sent, so a reconnect takes the name back
        // from lastAccName. A name that is still set wins.
        if (CurState == State.WaitReconnected)
            AccName ??= lastAccName;
        if (AccName is null)
            MyLog.LogError("OnLoginConnectSuccess 账号名为空");
        else if (Ticket is null)
            MyLog.LogError("OnLoginConnectSuccess 排队数据为空");
        else if (CurState is State.Normal or State.WaitReconnected)
            LoginNormal();
    }

    public void LoginNormal()
    {
        if (!GameDefine.LoginSDK)
        {
            LoginByAccDirectly();
            return;
        }

        var platform = SdkMgr.Instance;
        // Without a token or a push id no request goes out: the platform's login is started over,
        // and the return comes before AwaitAnswer could clear the name and the ticket.
        if (string.IsNullOrWhiteSpace(platform.UserToken) || string.IsNullOrWhiteSpace(platform.PushRegisterId))
        {
            platform.Logout();
            platform.Sdk?.Login();
            MyLog.Log("login Token out of time, call login again");
            return;
        }

        NetworkManager.Instance.LoginProxy?.ProtoSDKLoginRequest(MakeSdkLogin(platform));
        AwaitAnswer();
        MyLog.Log("SDK ProtoLoginRequest Sent!");
    }

    public void LoginByAccDirectly()
    {
        var ticket = Ticket?.ticket ?? "";
        var (key, signature) = OwnKey.Sign(ticket);
        NetworkManager.Instance.LoginProxy?.ProtoLoginRequest(new ProtoLoginRequest
        {
            accName = AccName ?? "",
            ticket = ticket,
            position = Ticket?.position ?? 0,
            reconnect = CurState == State.WaitReconnected,
            key = key,
            signature = signature,
        });
        // Comes after the request is built, since it may null AccName and Ticket and change
        // CurState, all of which the request reads.
        AwaitAnswer();
    }

    /// <summary>Tells the server on what the player plays. The machine is known by a random id, not by its hardware.</summary>
    public void GetDeviceModel(ref ProtoSDKLoginRequest req)
    {
        var device = Device.Current;
        var platform = SdkMgr.Instance;
        Add(req, 1, device.Id);
        Add(req, 3, device.Model);
        Add(req, 5, device.SystemText);
        Add(req, 6, platform.GetLoginPlatform());
        // Without an SDK the entry is still sent, with an empty value.
        Add(req, 2, platform.Sdk?.GetMac() ?? "");
        Add(req, 4, platform.Sdk?.GetNetwork() ?? "");
        Add(req, 13, platform.ChannelId);
    }

    static void Add(ProtoSDKLoginRequest request, int type, string value) =>
        request.infos.Add(new PBIntStringValue { type = type, value = value });

    ProtoSDKLoginRequest MakeSdkLogin(SdkMgr platform)
    {
        var ticket = Ticket?.ticket ?? "";
        // The signature covers the very string that is sent as the ticket, so both are taken from
        // the same local.
        var (key, signature) = OwnKey.Sign(ticket);
        var request = new ProtoSDKLoginRequest
        {
            token = platform.UserToken!,
            serverId = Numbers.IntOrZero(LocalData.Instance.DefaultSvrId),
            ticket = ticket,
            position = Ticket?.position ?? 0,
            uid = platform.PushRegisterId!,
            platformId = platform.GetPlatformId(),
            reconnect = CurState == State.WaitReconnected,
            key = key,
            signature = signature,
        };
        GetDeviceModel(ref request);
        return request;
    }

    /// <summary>A reconnect keeps everything until the server has answered, so that it can be tried again.</summary>
    void AwaitAnswer()
    {
        WyxGameService.messageBus.Post(UIMsg.NetWait_START);
        lastAccName = AccName;
        // ClearContext also sets State.None, from which IsCanReconnected allows a reconnect if the
        // connection is lost now.
        if (CurState != State.WaitReconnected)
            ClearContext();
    }
}
