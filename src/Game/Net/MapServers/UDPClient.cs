/*
 * Connects to a map server over LiteNetLib and carries messages both ways. Start opens the link,
 * and OnUpdate drives it from then on: it polls for events, whose handlers change Status, tell the
 * owner and pass payloads to the stub, then it reports hits and empties the send queue.
 * SendMessage may be called before the connection stands, because messages wait in the queue until
 * then. Hits gather in SkillAttackedFrame through SendAttackChecks and go out together at a
 * limited rate.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using LiteNetLib;
using LiteNetLib.Utils;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

/// <summary>The owner of a link to a map server.</summary>
public interface UdpClientCallback
{
    void OnUdpConnected();

    /// <summary>
    /// Comes from OnUpdate, after a lost link, a failed attempt or a Close.
    /// </summary>
    void OnUdpDisconnected();
}

/// <summary>
/// A link to a map server. Each message carries its key, its length and its scrambled payload. A closed link is not used again.
/// </summary>
public sealed class UDPClient : IUdpMsgSender
{
    const int KeyMultiplier = 1103515245;
    const int KeyAddend = 12345;
    const float UnknownSignalTime = 0.46f;

    readonly string svrCode;
    readonly UdpClientCallback mCallback;
    readonly NetManager mClient;
    readonly Queue<OutMsg> mqOutMsg = [];
    readonly UdpOutPacket mOutBuff = new();
    readonly SSInPacket mInBuff = new();
    readonly UdpStubs mStub = new();
    NetPeer? server;
    int mSendKey;
    /// <summary>
    /// Frame of the last hit that wore the weapon down, -1 before the first.
    /// </summary>
    int mRecentAtkFrameCnt = -1;

    /// <param name="svrCode">What the server wants to hear from its clients.</param>
    /// <param name="cb">Told of each connect and disconnect.</param>
    public UDPClient(string svrCode, UdpClientCallback cb)
    {
        this.svrCode = svrCode;
        mCallback = cb;
        var listener = new EventBasedNetListener();
        listener.PeerConnectedEvent += _ => OnConnected();
        listener.PeerDisconnectedEvent += (_, why) => OnDisconnected($"{why.Reason}");
        listener.NetworkReceiveEvent += (peer, data, _, _) => Receive(peer.Id, data);
        listener.NetworkErrorEvent += (_, error) => MyLog.Log($"{error}");
        mClient = new NetManager(listener) { AutoRecycle = true, NatPunchEnabled = false };
    }

    public enum State
    {
        None = 0,
        Connecting = 1,
        Connected = 2,
        Disconecting = 3,
        Disconected = 4,
    }

    public State Status { get; private set; }

    /// <summary>Seconds for the way there and back.</summary>
    public float SignalTime => Status == State.Connected ? server!.RoundTripTime / 1000f : UnknownSignalTime;

    /// <summary>The hits that are still to be reported.</summary>
    public UdpSkillAttackedFrame SkillAttackedFrame { get; } = new();

    /// <summary>
    /// True means only that the attempt has begun; the outcome comes through the callback. A
    /// manager that already runs, or can't start, gives false and leaves Status as it was.
    /// </summary>
    public bool Start(string host, int port, int cellId)
    {
        if (mClient.IsRunning || !mClient.Start())
            return false;

        var hail = new NetDataWriter();
        hail.Put(svrCode);
        hail.Put(cellId);
        server = mClient.Connect(host, port, hail);
        Status = State.Connecting;
        return true;
    }

    public void Close()
    {
        mClient.DisconnectAll("bye"u8);
        mClient.Stop();
        // The owner isn't told here but by the next OnUpdate, which finds this state.
        Status = State.Disconecting;
    }

    public void SendMessage(int proto_code, MemoryStream stream, DeliveryMethod method) =>
        SendMessage(proto_code, stream.ToArray(), method);

    public void SendMessage(int proto_code, byte[] buf, DeliveryMethod method)
    {
        mOutBuff.Reset();
        mOutBuff.EncodeINT(proto_code);
        mOutBuff.EncodeBuffer(buf);
        // Each key follows from the one before and wraps on overflow: starting from 0, the first
        // is 12345 and the second -740551042.
        mSendKey = unchecked(mSendKey * KeyMultiplier + KeyAddend);
        var payload = mOutBuff.MakeSendBuffer();
        // The buffer can be longer than the message, so Length limits each step. It is scrambled
        // in place, and Put copies it, which frees mOutBuff for the next message.
        QxPacket.Encrypt(payload, 0, payload, 0, mOutBuff.Length, mSendKey);
        var message = new NetDataWriter();
        message.Put(mSendKey);
        message.Put(mOutBuff.Length);
        message.Put(payload, 0, mOutBuff.Length);
        mqOutMsg.Enqueue(new OutMsg(message, method));
    }

    public void OnUpdate()
    {
        if (Status == State.Disconecting)
        {
            Status = State.Disconected;
            mCallback.OnUdpDisconnected();
        }

        if (Status is State.None or State.Disconected)
            return;

        mClient.PollEvents();
        // A link lost while polling is stopped now, since later updates return before they get
        // here.
        if (Status == State.Disconected)
            mClient.Stop();
        // Stands before the loop, so that a report queued on this link leaves in the same update.
        ReportHits();
        while (Status == State.Connected && mqOutMsg.TryDequeue(out var next))
            server!.Send(next.Msg, Translate(next.NM));
    }

    /// <summary>Adds a hit to the next report.</summary>
    public void SendAttackChecks(
        int defNetSrl, ISceneUnit defenser, AttackProperty attackerProp, bool isEndure, Vector3 bulletCenter, SkillAttackedType at)
    {
        if (!LocalData.Instance.EvtBullets.ContainsKey(attackerProp.bulletId))
            return;

        var attacker = UdpUnitWrapper.GetNetSrl(attackerProp.ownerSrl);
        if (attacker == 0)
        {
            MyLog.LogError("SendAttackChecks atkerNetSrl == 0");
            return;
        }

        // One frame costs the weapon one use, however many it hits: three targets in the same
        // frame wear it down once.
        if (at is SkillAttackedType.IAtkPlayer or SkillAttackedType.IAtkAI && mRecentAtkFrameCnt != Time.Frame)
        {
            mRecentAtkFrameCnt = Time.Frame;
            NetworkManager.Instance.ConsumeWeaponDurability();
        }

        // Hits by the same attacker, skill and bullet share one entry until the next report. It
        // keeps the type, frame and centre of the first hit; later ones add only a defender.
        if (GetCachedAttackedInfo(attacker, attackerProp) is not { } attack)
        {
            attack = new UdpAttackedInfo { atkType = at, frameCount = Time.Frame, atkNetSrl = attacker };
            attack.skillID = attackerProp.skillId;
            attack.bulletId = attackerProp.bulletId;
            attack.bulletCenter = NetUtility.ToNetVec(bulletCenter);
            SkillAttackedFrame.atks.Add(attack);
        }

        attack.defs.Add(new UdpAttackDefenserInfo
        {
            defNetSrl = defNetSrl,
            isEndure = isEndure,
            position = NetUtility.ToNetVec(defenser.Position),
            direction = NetUtility.ToNetVec(defenser.Direction),
        });
    }

    public UdpAttackedInfo? GetCachedAttackedInfo(int atkerNetSrl, AttackProperty attackerProp) => SkillAttackedFrame.atks.Find(
        attack => (attack.atkNetSrl, attack.skillID, attack.bulletId) == (atkerNetSrl, attackerProp.skillId, attackerProp.bulletId));

    /// <summary>
    /// A method not named here goes out reliable and ordered.
    /// </summary>
    static LiteNetLib.DeliveryMethod Translate(DeliveryMethod method) => method switch
    {
        DeliveryMethod.Unreliable => LiteNetLib.DeliveryMethod.Unreliable,
        DeliveryMethod.Sequenced => LiteNetLib.DeliveryMethod.Sequenced,
        DeliveryMethod.ReliableUnordered => LiteNetLib.DeliveryMethod.ReliableUnordered,
        _ => LiteNetLib.DeliveryMethod.ReliableOrdered,
    };

    void OnConnected()
    {
        Status = State.Connected;
        mCallback.OnUdpConnected();
        MyLog.LogWarning("Connected: ");
    }

    void OnDisconnected(string reason)
    {
        Status = State.Disconected;
        mCallback.OnUdpDisconnected();
        MyLog.LogWarning($"Disconnected: {reason}");
    }

    void Receive(long sender, NetDataReader data)
    {
        if (Status != State.Connected)
        {
            MyLog.LogWarning($"unknown udp data status : {Status}");
            return;
        }

        // The length must cover at least the command number and fit in what is left: of 20 bytes
        // the two header numbers take 8, so 4 to 12 pass.
        if (!data.TryGetInt(out var key) || !data.TryGetInt(out var length) || length < sizeof(int) || length > data.AvailableBytes)
        {
            MyLog.LogError("The map server has sent a broken message");
            return;
        }

        QxPacket.Decrypt(data.RawData, data.Position, length, key);
        mInBuff.CopyFrom(data.RawData, data.Position, length);
        try
        {
            mStub.ProcessPacket(sender, mInBuff);
        }
        catch (Exception error)
        {
            // Goes back to the start, where the command number stands, to name it in the log. The
            // catch keeps one failing message from ending the poll.
            mInBuff.SetOffset(0);
            MyLog.LogError($"{(UDPCMD)mInBuff.DecodeINT()} failed: {error}");
        }
    }

    void ReportHits()
    {
        // The time of the last report is shared with the hits for the battle server, so both keep
        // one interval: after a report at 10.00, one at 10.04 waits and one at 10.06 goes.
        if (SkillAttackedFrame.atks.Count == 0 || Time.Real - NetUtility._LastAttackCheckSent <= NetUtility._MinAtkCheckInterval)
            return;

        NetworkManager.Instance.UdpProxy?.UdpSkillAttackedFrame(SkillAttackedFrame, DeliveryMethod.ReliableOrdered);
        SkillAttackedFrame.atks.Clear();
        NetUtility._LastAttackCheckSent = Time.Real;
    }

    readonly record struct OutMsg(NetDataWriter Msg, DeliveryMethod NM);
}
