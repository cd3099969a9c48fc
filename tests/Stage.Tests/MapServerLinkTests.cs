using System.Diagnostics;
using Game.ServerCore.pb;
using LiteNetLib;
using LiteNetLib.Utils;
using Stage.Driving;
using Zell.GameData;
using Zell.Network;

namespace Stage.Tests;

/// <summary>The link to a map server, which the game never opens by itself, against a real peer on this machine.</summary>
public sealed class MapServerLinkTests : IDisposable
{
    readonly GameDriver game = new();
    readonly NetManager peer;
    readonly List<int> heard = [];
    string greeting = "";

    public MapServerLinkTests()
    {
        var listener = new EventBasedNetListener();
        listener.ConnectionRequestEvent += request =>
        {
            greeting = request.Data.GetString();
            request.Accept();
        };
        listener.NetworkReceiveEvent += (_, data, _, _) =>
        {
            var key = data.GetInt();
            var length = data.GetInt();
            var payload = data.GetRemainingBytes();
            QxPacket.Decrypt(payload, 0, length, key);
            heard.Add(BitConverter.ToInt32(payload));
        };
        peer = new NetManager(listener);
        peer.Start(System.Net.IPAddress.Loopback, System.Net.IPAddress.IPv6Loopback, 0);
        game.Enter();
        Network.mCurUdpMapInfo = new ProtoUDPMapInfo { gip = "127.0.0.1", gport = peer.LocalPort, identifier = "valley", mapId = 90 };
        Network.OnGamePause(true);
        Network.OnGamePause(false);
        Connect();
    }

    static NetworkManager Network => NetworkManager.Instance;

    public void Dispose()
    {
        Network.CloseUdpClient();
        peer.Stop();
        game.Dispose();
    }

    [GameFact]
    public void It_enters_hears_rests_through_a_pause_and_closes()
    {
        Assert.Equal(("valley", 20302, 10001), (greeting, heard[0], heard[1]));
        Send(20001, new UdpPlayerEnterResponse { netSrl = 7 });
        Until(() => NetData.Instance.MainPlayerData!.NetSrl == 7);

        Network.OnGamePause(true);
        Network.OnGamePause(false);
        Assert.Equal(GameRunningState.Resume, Network.mRunningState);
        Connect();

        Network.CloseUdpClient();
        Until(() => peer.ConnectedPeersCount == 0);
        Assert.Equal((GameRunningState.None, null), (Network.mRunningState, Network.UdpProxy));
    }

    [GameFact]
    public void Cards_and_markers_come_and_go_with_the_members()
    {
        var team = NetData.Instance.NetTeamDataInfo = new NetTeamData(1);
        Send(20312, new UdpMapTeamInfoNoti
        {
            members = { Member(2, "[ff0000]Ben", 100), Member(3, "txt_All", 0) },
            pos = { new() { playerId = 2, pos = new() { x = 90_000 } }, new() { playerId = 3, pos = new() { x = -90_000 } } },
        });
        Until(() => Count("TeamMemberShortItemPre") == 2 && Count("MapPosMarker") == 2);
        Assert.NotNull(game.Seen("TeamMemberShortItemPre/\"40/100\""));
        Assert.Contains("_All", game.TextOf("TeamMemberShortItemPre#2/CharacterNameValue"), StringComparison.Ordinal);

        team.ResetTeamData(new ProtoTeam());
        Send(20312, new UdpMapTeamInfoNoti { members = { Member(2, "Ben", 100) } });
        Until(() => Count("TeamMemberShortItemPre") == 1);
        game.Run(0.1);
        Assert.InRange(Count("MapPosMarker"), 0, 1);

        static int Count(string path) => NodePath.Find(path).Count();

        static UdpMapTeamInfo Member(int id, string name, int most) =>
            new() { playerId = id, netSrl = id, name = name, roleId = 1, level = 14, curHp = Math.Min(40, most), maxHp = most };
    }

    void Connect()
    {
        heard.Clear();
        Until(() => Network.mRunningState == GameRunningState.Normal && heard.Count == 2 && peer.ConnectedPeersCount == 1);
        game.World.Expect("Connected");
    }

    void Send<T>(int id, T message) where T : ProtoMessage
    {
        const int Key = 77;
        byte[] payload = [.. BitConverter.GetBytes(id), .. MessageCodec.Encode(message)];
        QxPacket.Encrypt(payload, 0, payload, 0, payload.Length, Key);
        var data = new NetDataWriter();
        data.Put(Key);
        data.Put(payload.Length);
        data.Put(payload);
        peer.SendToAll(data, LiteNetLib.DeliveryMethod.ReliableOrdered);
    }

    /// <summary>The wire is real, so real time passes; the game's hardly does.</summary>
    void Until(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Yield())
        {
            Assert.True(watch.Elapsed.TotalSeconds < TestWorld.Patience, "Waited in vain");
            peer.PollEvents();
            game.Frame(0.0001f);
        }
    }
}
