using Engine;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.Messages;
using Zell.Network;

namespace Zell.GameData;

/// <summary>Where the login stands: the place in the queue, and the way back after a lost connection.</summary>
public sealed partial class NetLoginInfo(string? acc)
{
    /// <summary>The highest count at which one more reconnect is tried.</summary>
    public const int MaxTryCount = 5;

    /// <summary>The setting that holds what was typed at the last login.</summary>
    public const string AccountKey = "AccountInfo";

    const double ReconnectDelay = 2;
    const double TicketInterval = 8;

    double mfReconnectTime = double.MinValue;
    double mfLastTicketUpdateTime = double.MinValue;

    public enum State
    {
        /// <summary>The login was sent; a lost connection can be taken up again.</summary>
        None = 0,

        /// <summary>A first login is on its way.</summary>
        Normal = 1,

        /// <summary>A reconnect is about to begin.</summary>
        ReconnectLogin = 2,

        /// <summary>A reconnect is on its way.</summary>
        WaitReconnected = 3,
    }

    public State CurState { get; set; } = State.Normal;

    /// <summary>How many reconnects have begun since the player last arrived in the game.</summary>
    public int TryCount { get; set; }

    public string? AccName { get; set; } = acc;

    /// <summary>The place in the server's queue.</summary>
    public ProtoLoginTicketResponse? Ticket { get; set; }

    public bool IsCanReconnected => CurState is State.None or State.WaitReconnected;

    public void SetAccName(string accName) => AccName = accName;

    /// <summary>The next time the player finds the name by which he is called in the field where he has typed his account.</summary>
    public void KeepName(string name)
    {
        if (string.IsNullOrEmpty(AccName) || Settings.Current.GetText(AccountKey) != AccName)
            return;

        Settings.Current.Set(AccountKey, name);
        Settings.Current.Save();
    }

    public void SetTicketInfo(ProtoLoginTicketResponse proto)
    {
        Ticket = proto;
        mfLastTicketUpdateTime = Time.Real;
    }

    public void SetTicketInfo(ProtoLoginTicketUpdateResponse ret)
    {
        if (Ticket is null)
            return;

        Ticket.position = ret.position;
        Ticket.headPosition = ret.headPosition;
        Ticket.endPosition = ret.endPosition;
        Ticket.serverFull = ret.serverFull;
        mfLastTicketUpdateTime = Time.Real;
    }

    public void ClearTicketInfo() => Ticket = null;

    public void ClearContext()
    {
        Ticket = null;
        AccName = null;
        CurState = State.None;
    }

    /// <summary>Connects anew after a moment. The lobby server will hand out a new ticket.</summary>
    public void StartReconnect()
    {
        CurState = State.ReconnectLogin;
        TryCount++;
        mfReconnectTime = Time.Real + ReconnectDelay;
        Ticket = null;
        NetworkManager.Instance.IsReturning = true;
        NetworkManager.Instance.Initialize();
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.ShowMapReconnecting, true));
    }

    /// <summary>Begins anew after the player asked for it.</summary>
    public void RestReConnect()
    {
        TryCount = 0;
        StartReconnect();
    }

    public void OnUpdate()
    {
        if (Ticket is { serverFull: false })
        {
            if (Time.Real - mfLastTicketUpdateTime > TicketInterval && NetworkManager.Instance.IsInitialized
                && CurState != State.WaitReconnected)
                LoginTicketUpdate();
        }
        else if (CurState == State.ReconnectLogin && Time.Real >= mfReconnectTime)
        {
            CurState = State.WaitReconnected;
            mfReconnectTime = double.MinValue;
            NetworkManager.Instance.ConnectLogin(LocalData.Instance.LoginIP, LocalData.Instance.LoginPort);
        }
    }

    /// <summary>Asks how far the queue has moved.</summary>
    public void LoginTicketUpdate()
    {
        if (Ticket is null)
            return;

        mfLastTicketUpdateTime = Time.Real;
        NetworkManager.Instance.LoginProxy?.ProtoLoginTicketUpdateRequest(new ProtoLoginTicketUpdateRequest
        {
            position = Ticket.position,
            ticket = Ticket.ticket,
        });
    }
}
