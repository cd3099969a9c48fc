using System.Net;
using System.Net.Sockets;
using Engine;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.Network;

/// <summary>One link to a game server: it connects, exchanges packets, and turns every failure into one close.</summary>
public class CSClientSocket : IPacketSender
{
    const int PacketsPerFrame = 10;
    const int UsualFrameRate = 60;

    /// <summary>Seconds for the whole way from the first call to the server's first bytes.</summary>
    const double ConnectWindow = 15;

    /// <summary>Seconds in which the client may still close a link by itself after the server has hung up.</summary>
    const double HungUpWindow = 2;

    const double SendInterval = 0.0005;

    readonly List<IStub> m_lStub = [];
    readonly CSVerifyPacket mVerifyPacket = new();
    readonly byte[] verifyBytes = new byte[QxPacket.s_nVerifyDataLen];
    readonly PacketReader m_lInPacket = new();
    readonly PacketWriter m_lOutPacket = new();
    ClientState m_eSockState;
    IWire? m_sock;
    IClientSocketCallback? mCallback;
    double mNextSentableTime;
    double closesAt;

    /// <summary>The link was open once, and what is sent now arrives nowhere.</summary>
    public bool HasEnded =>
        m_eSockState == ClientState.ClientState_ConnectSuccess && m_sock is null or { State: WireState.Ended or WireState.Failed };

    public void SetCallback(IClientSocketCallback callback) => mCallback = callback;

    public ClientState GetSocketState() => m_eSockState;

    public void AddStub(IStub stub) => m_lStub.Add(stub);

    public void RemoveStub(IStub stub) => m_lStub.Remove(stub);

    public void ClearStubs() => m_lStub.Clear();

    /// <summary>Begins to connect; the address is looked up beside the game.</summary>
    public void Start(string sAddr, int nPort)
    {
        m_sock?.Dispose();
        m_sock = null;
        ClearContext();
        if (string.IsNullOrWhiteSpace(sAddr) || nPort is <= IPEndPoint.MinPort or > IPEndPoint.MaxPort)
        {
            mCallback?.OnConnectError();
            return;
        }

        m_sock = World.Current.Get<Wires>().Connect(sAddr, nPort);
        closesAt = Time.Real + ConnectWindow;
        m_eSockState = ClientState.ClientState_Started;
    }

    /// <summary>Begins to connect to an address that is known already.</summary>
    public void ConnectServer(AddressFamily family, IPEndPoint endpoint) =>
        Start($"{(family == AddressFamily.InterNetworkV6 ? endpoint.Address.MapToIPv6() : endpoint.Address)}", endpoint.Port);

    public void ClearContext()
    {
        m_eSockState = ClientState.ClientState_None;
        m_lStub.Clear();
        mVerifyPacket.Reset();
        m_lInPacket.Clear();
        m_lOutPacket.Clear();
        mNextSentableTime = 0;
        closesAt = double.MaxValue;
    }

    /// <summary>Queues a packet; one leaves in each frame.</summary>
    public virtual void Send(int protocol_code, MemoryStream dataStream)
    {
        PacketTap.Current.Passed?.Invoke(protocol_code, dataStream);
        PacketTap.Current.Sent?.Invoke(protocol_code);
        m_lOutPacket.Add(protocol_code, dataStream);
    }

    /// <summary>Hands all that is queued to the wire at once, as far as it takes it.</summary>
    public void Flush()
    {
        if (m_sock is not { State: WireState.Open } wire)
            return;

        while (!m_lOutPacket.IsEmpty)
            m_lOutPacket.CutNext();
        m_lOutPacket.Flush(wire);
    }

    /// <summary>Reports the close, but only once.</summary>
    public void Close(int errorCode)
    {
        m_sock?.Dispose();
        m_sock = null;
        var callback = mCallback;
        mCallback = null;
        callback?.OnClose(errorCode);
    }

    /// <summary>Moves the link on by one frame.</summary>
    public virtual void Update()
    {
        if (m_sock is null)
            return;

        try
        {
            if (m_eSockState != ClientState.ClientState_ConnectSuccess)
                Open(m_sock);
            if (m_eSockState == ClientState.ClientState_ConnectSuccess && m_sock is { } wire)
                Exchange(wire);
        }
        catch (ProtocolException error)
        {
            MyLog.LogError(error.Message);
            if (error.Code != CSVerifyPacket.BadVerifyPacket)
                OnErrorPacketBroken(error.Code);
            Close(error.Code);
        }

        CloseIfLost();
    }

    /// <summary>The wire was used while it had no connection; the close follows.</summary>
    protected virtual void OnErrorDisconnect()
    {
    }

    protected virtual void OnErrorPacketBroken(int err)
    {
    }

    /// <summary>A message has come, and is handled next.</summary>
    protected virtual void OnReceived(int id)
    {
    }

    void Open(IWire wire)
    {
        if (m_eSockState == ClientState.ClientState_Started && wire.State == WireState.Open)
            m_eSockState = ClientState.ClientState_Connected;
        if (m_eSockState == ClientState.ClientState_Connected)
            OnPeekVerifyPacket(wire);
        if (m_eSockState != ClientState.ClientState_Verified)
            return;

        m_eSockState = ClientState.ClientState_ConnectSuccess;
        closesAt = double.MaxValue;
        mCallback?.OnConnectSuccess();
    }

    /// <summary>Asks for no more than the verify packet, so that the first frame stays whole.</summary>
    void OnPeekVerifyPacket(IWire wire)
    {
        mVerifyPacket.AppendBuffer(verifyBytes, wire.Read(verifyBytes.AsSpan(0, mVerifyPacket.Missing)));
        if (mVerifyPacket.IsDone)
            OnVerify();
    }

    void OnVerify()
    {
        mVerifyPacket.ReadSeeds(out int sendSeed, out int receiveSeed);
        m_lOutPacket.SetKey(sendSeed);
        m_lInPacket.SetKey(receiveSeed);
        m_eSockState = ClientState.ClientState_Verified;
    }

    /// <summary>A handler may close this link or connect it anew, after which the old wire counts no more.</summary>
    void Exchange(IWire wire)
    {
        OnPollRead(wire);
        if (m_sock == wire)
            OnPollWrite(wire);
    }

    void OnPollRead(IWire wire)
    {
        m_lInPacket.Read(wire);

        // A slow machine takes as many a second as a fast one, else it falls behind the server more and more.
        var most = PacketsPerFrame * MathF.Max(1, MathF.Round(Time.Delta * UsualFrameRate));
        for (var i = 0; i < most && m_sock == wire; i++)
            PeekOnePacket();
    }

    void PeekOnePacket()
    {
        if (m_lInPacket.Take() is not { } packet)
            return;

        if (packet.GetDataLen() is > 0 and < sizeof(int))
            throw new ProtocolException("A packet has no room for its id", CSInPacket.PacketErr_Invalid_DataLen);

        Show(packet);
        for (var i = 0; i < m_lStub.Count && packet.GetDataLen() > 0; i++)
            Offer(packet, m_lStub[i]);
        m_lInPacket.GiveBack(packet);
    }

    void Offer(CSInPacket packet, IStub stub)
    {
        var start = packet.Offset;
        try
        {
            stub.ProcessPacket(packet);
        }
        catch (Exception error)
        {
            packet.SetOffset(start);
            Log.Error($"{MessageCatalog.NameOf(packet.DecodeINT())} was not handled", error);
        }

        packet.SetOffset(start);
    }

    void Show(CSInPacket packet)
    {
        if (packet.GetDataLen() == 0)
            return;

        var start = packet.Offset;
        var id = packet.DecodeINT();
        OnReceived(id);
        PacketTap.Current.Received?.Invoke(id);
        PacketTap.Current.Passed?.Invoke(id, packet.DecodeToStream());
        packet.SetOffset(start);
    }

    void OnPollWrite(IWire wire)
    {
        if (!m_lOutPacket.IsEmpty && Time.Real > mNextSentableTime)
        {
            m_lOutPacket.CutNext();
            mNextSentableTime = Time.Real + SendInterval;
        }

        m_lOutPacket.Flush(wire);
    }

    void CloseIfLost()
    {
        if (m_sock is not { } wire)
            return;

        if (wire.State == WireState.Ended && m_lInPacket.IsEmpty)
            closesAt = Math.Min(closesAt, Time.Real + HungUpWindow);
        if (wire is { State: WireState.Failed, Error: LinkErrors.NotConnected })
            OnErrorDisconnect();
        if (wire.State == WireState.Failed)
            Close(m_eSockState == ClientState.ClientState_Started ? LinkErrors.ConnectFailed : wire.Error);
        else if (Time.Real > closesAt)
            Close(wire.State == WireState.Ended ? LinkErrors.HungUp : LinkErrors.TimedOut);
    }
}
