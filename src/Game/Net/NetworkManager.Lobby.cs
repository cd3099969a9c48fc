using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Network;

partial class NetworkManager
{
    readonly ProtoLobbyPingRequest mLobbyPingReq = new();
    LobbySocket? mLoginClient;

    /// <summary>Sends requests to the lobby server.</summary>
    public LobbySender? LoginProxy { get; private set; }

    /// <summary>The lobby server was called since the last <see cref="Initialize"/>; another login would only mix the two up.</summary>
    public bool IsLobbyCalled => mLoginClient is { } link && link.GetSocketState() != ClientState.ClientState_None;

    /// <summary>Opens the link to the lobby server, once after each <see cref="Initialize"/>.</summary>
    public void ConnectLogin(string sIp, int iPort)
    {
        if (mLoginClient is not { } link || link.GetSocketState() != ClientState.ClientState_None)
            return;

        link.Start(sIp, iPort);
        link.AddStub(new UserLoginStub());
    }

    void InitLoginClient()
    {
        mLoginClient = new LobbySocket(this);
        mLoginClient.SetCallback(new LoginSocketCallback(this));
        LoginProxy = new LobbySender(mLoginClient);
        mLobbyPingReq.pingCode = 0;
    }

    /// <summary>Answers false when the link turned out broken; the others then wait for the next frame.</summary>
    bool UpdateLoginClient()
    {
        mLoginClient?.Update();
        if (mLoginClient is not { } link)
            return true;

        if (link.NeedPing)
        {
            mLobbyPingReq.pingCode++;
            LoginProxy!.ProtoLobbyPingRequest(mLobbyPingReq);
            link.PostPingSent();
        }

        SignalTime = link.SignalTime;
        if (!link.TakeBroken())
            return true;

        MyLog.Log("Lobby Client Heartbeat Overtimed !");
        OnLoginClose(LinkErrors.TimedOut);
        return false;
    }

    void OnLoginConnectSuccess() =>
        LoginProxy!.ProtoVersionConfirmRequest(new ProtoVersionConfirmRequest { curProtocolVer = LocalData.CurProtocolVer });

    /// <summary>
    /// A player on a map can do without this link until he needs it or its heartbeat gives it up. One who waits for an answer can't, nor
    /// can one on the way there.
    /// </summary>
    void OnLoginClose(int errorCode)
    {
        var isOnMap = mMapClient?.GetSocketState() == ClientState.ClientState_ConnectSuccess;
        var canWait = isOnMap && mLoginClient is not { OwesAnswer: true };
        if (errorCode == LinkErrors.ClosedByClient || errorCode == LinkErrors.HungUp && canWait)
            return;

        LogClose("OnLoginClose", errorCode);
        ReconnectServer(errorCode);
    }

    sealed class LoginSocketCallback(NetworkManager owner) : IClientSocketCallback
    {
        public void OnConnectSuccess() => owner.OnLoginConnectSuccess();

        public void OnConnectError() => owner.ReconnectServer(LinkErrors.ConnectFailed);

        public void OnClose(int errorCode) => owner.OnLoginClose(errorCode);
    }
}
